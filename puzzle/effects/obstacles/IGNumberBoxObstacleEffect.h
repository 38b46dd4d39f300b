#pragma once

#include "puzzle/effects/obstacles/IGObstacleEffect.h"

namespace game
{
// A numbered box bursts at its first hit.
class IGNumberBoxObstacleEffect final : public IGObstacleEffect
{
private:
    platform::Routine Co_Remove() override;
};
}
