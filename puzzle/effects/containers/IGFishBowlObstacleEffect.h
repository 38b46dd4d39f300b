#pragma once

#include "puzzle/effects/containers/IGContainerEffect.h"

namespace game
{
// The fish of the cell that was hit jumps out. The parent cell takes the hit for the whole bowl.
class IGFishBowlObstacleEffect final : public IGContainerEffect
{
private:
    platform::Routine Co_Remove() override;
};
}
