#pragma once

#include "puzzle/effects/obstacles/IGObstacleEffect.h"

namespace game
{
// A prison loses a layer, at the pace of its burst.
class IGPrisonObstacleEffect final : public IGObstacleEffect
{
private:
    platform::Routine Co_Remove() override;
};
}
