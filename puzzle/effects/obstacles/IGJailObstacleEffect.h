#pragma once

#include "puzzle/effects/obstacles/IGObstacleEffect.h"

namespace game
{
// A cage loses a layer. The hit counts at once.
class IGJailObstacleEffect final : public IGObstacleEffect
{
private:
    platform::Routine Co_Remove() override;
};
}
