#pragma once

#include "puzzle/engine/IGRuleController.h"

namespace game
{
// What the board does by itself once a turn has been played and everything has settled: grass
// spreads unless some was removed, fish bowls open and close.
class IGAfterStableTileController : public IGRuleController
{
};
}
