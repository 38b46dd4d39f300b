#pragma once

#include "puzzle/effects/obstacles/IGObstacleEffect.h"

namespace game
{
// The wall towards the centre of a removal is hit: wood breaks, steel shakes. The effect changes the board
// itself and posts nothing.
class IGWallBoundaryEffect final : public IGObstacleEffect
{
private:
    platform::Routine Co_Remove() override;
};
}
