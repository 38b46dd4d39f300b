#pragma once

#include "puzzle/effects/obstacles/IGObstacleEffect.h"

namespace game
{
// Ice loses a layer.
class IGIceBoardEffect final : public IGObstacleEffect
{
private:
    platform::Routine Co_Remove() override;
};
}
