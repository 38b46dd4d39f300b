#pragma once

#include "puzzle/engine/IGRuleController.h"

namespace game
{
// Draws painted cells so that they join into ways.
class IGPaintTileController : public IGRuleController
{
};
}
