#pragma once

#include "puzzle/effects/obstacles/IGObstacleEffect.h"

namespace game
{
// A crate of rockets loses a layer. The last one sends them to the cells that the rules have reserved.
// The rules count it for the mission when it leaves the board.
class IGRocketBoxEffect final : public IGObstacleEffect
{
private:
    platform::Routine Co_Remove() override;
    void TiltCamera();
    void LaunchRockets() const;
};
}
