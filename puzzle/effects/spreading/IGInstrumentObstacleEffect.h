#pragma once

#include "puzzle/effects/spreading/IGSpreadingEffect.h"

namespace game
{
// A music box sends a note to a block.
class IGInstrumentObstacleEffect final : public IGSpreadingEffect
{
private:
    platform::Routine Co_Remove() override;
};
}
