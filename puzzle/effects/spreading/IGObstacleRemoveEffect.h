#pragma once

#include "puzzle/effects/IGBaseEffect.h"

namespace game
{
// The mission is done with one type of obstacle: all of them are emptied, and most types leave the board.
// It takes them off itself; the rules hear nothing of it.
class IGObstacleRemoveEffect final : public IGBaseEffect
{
public:
    // Whoever shows one asks this first.
    static bool IsPlaying(const IGEffectController& effects, uint8_t type);

    platform::Routine Co_PlayEffect(uint8_t type);

private:
    std::vector<TileObject*> Obstacles() const;
    platform::Routine Co_Leave(std::vector<int> parents, ClipTimes emptying);

    uint8_t _type = 0;
};
}
