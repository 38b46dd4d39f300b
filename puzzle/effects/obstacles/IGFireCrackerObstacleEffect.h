#pragma once

#include "puzzle/effects/obstacles/IGObstacleEffect.h"

namespace game
{
// A bundle loses a cracker. The last one goes off and hits the cells around it.
class IGFireCrackerObstacleEffect final : public IGObstacleEffect
{
private:
    platform::Routine Co_Remove() override;
};
}
