#pragma once

#include "puzzle/effects/obstacles/IGObstacleEffect.h"

namespace game
{
// Bubble wrap loses a layer.
class IGIceBoardEffect final : public IGObstacleEffect
{
private:
    platform::Routine Co_Remove() override;
};
}
