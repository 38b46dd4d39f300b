#pragma once

#include "puzzle/effects/obstacles/IGObstacleEffect.h"

namespace game
{
// A lunch box hands out a bite, until the mission has emptied it.
class IGLunchBoxEffect final : public IGObstacleEffect
{
public:
    // False for all other kinds.
    static bool IsEmptied(const TileObject& obstacle);

private:
    platform::Routine Co_Remove() override;
};
}
