#pragma once

#include "puzzle/effects/spreading/IGSpreadingEffect.h"

namespace game
{
// A washing machine blows a bubble onto a block. All machines share the bubbles that the mission needs,
// run dry together, and leave with the last one.
class IGWashingMachineObstacleEffect final : public IGSpreadingEffect
{
private:
    platform::Routine Co_Remove() override;
    void RunDry();
};
}
