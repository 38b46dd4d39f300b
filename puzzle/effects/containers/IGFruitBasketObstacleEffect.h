#pragma once

#include "puzzle/effects/containers/IGContainerEffect.h"

namespace game
{
// A fruit leaves its basket.
class IGFruitBasketObstacleEffect final : public IGContainerEffect
{
private:
    platform::Routine Co_Remove() override;
};
}
