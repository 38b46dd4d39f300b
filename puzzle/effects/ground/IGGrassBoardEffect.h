#pragma once

#include "puzzle/effects/obstacles/IGObstacleEffect.h"

namespace game
{
// Grass is cut, which keeps the rest from spreading after this turn.
class IGGrassBoardEffect final : public IGObstacleEffect
{
private:
    platform::Routine Co_Remove() override;
};
}
