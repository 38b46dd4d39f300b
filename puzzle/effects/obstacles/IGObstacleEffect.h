#pragma once

#include "puzzle/effects/IGRemovalEffect.h"

namespace game
{
// What the hits on obstacles and on the ground have in common.
class IGObstacleEffect : public IGRemovalEffect
{
protected:
    // False once the mission or another hit has taken it. It must not be drawn then.
    bool IsOnBoard(const TileObject& object) const;

    // Starts the target's clip.
    ClipTimes DrawHit(const DrawData& data = {});
    // Shows the target as it will look once the rules have taken the hit.
    void ShowNextLayer();
    // Ends a hit that comes to nothing.
    void Free(TileObject& object);
    // Lasts from the start of the target's clip to the end of a burst that begins at its trigger.
    platform::Routine Co_Burst(const IGResources& resources, std::string_view clip, ClipTimes hit,
                               bool isRemoved);
};
}
