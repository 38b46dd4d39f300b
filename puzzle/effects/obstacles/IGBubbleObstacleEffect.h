#pragma once

#include "puzzle/effects/obstacles/IGObstacleEffect.h"

namespace game
{
// A bubble that stands in a block's place bursts.
class IGBubbleObstacleEffect final : public IGObstacleEffect
{
private:
    platform::Routine Co_Remove() override;
};
}
