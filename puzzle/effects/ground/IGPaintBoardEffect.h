#pragma once

#include "puzzle/effects/obstacles/IGObstacleEffect.h"

namespace game
{
// A cell is painted. It counts at once, and joins its neighbours at the trigger.
class IGPaintBoardEffect final : public IGObstacleEffect
{
private:
    platform::Routine Co_Remove() override;
};
}
