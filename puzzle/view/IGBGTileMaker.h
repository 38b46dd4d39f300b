#pragma once

#include "puzzle/engine/IGRuleController.h"

namespace game
{
// Draws the ground under the cells of the shared board.
class IGBGTileMaker : public IGRuleController
{
};
}
