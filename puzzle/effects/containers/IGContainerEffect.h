#pragma once

#include "puzzle/effects/obstacles/IGObstacleEffect.h"

namespace game
{
// A hit on an obstacle that hands out one thing for the mission each time.
class IGContainerEffect : public IGObstacleEffect
{
protected:
    // It counts, and flies to the mission from there.
    void PostItem(platform::Vec2 position, uint8_t subTypeValue) const;
    // For containers whose look shows each item.
    platform::Routine Co_TakeOut(platform::Vec2 position, uint8_t subTypeValue, ClipTimes hit);
    // Called when there is nothing to take. The cell is free again, unless another hit is still under way.
    void Dismiss();
};
}
