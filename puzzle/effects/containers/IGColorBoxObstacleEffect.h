#pragma once

#include "puzzle/effects/containers/IGContainerEffect.h"

namespace game
{
// A donut leaves its box: one of the colour that has hit it, or any.
class IGColorBoxObstacleEffect final : public IGContainerEffect
{
private:
    platform::Routine Co_Remove() override;
};
}
