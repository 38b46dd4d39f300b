#pragma once

#include "puzzle/engine/IGRuleController.h"

namespace game
{
// Plays by itself, in test scenes.
class IGAutoPlayController : public IGRuleController
{
};
}
