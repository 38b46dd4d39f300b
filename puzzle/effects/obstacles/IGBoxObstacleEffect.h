#pragma once

#include "puzzle/effects/obstacles/IGObstacleEffect.h"

namespace game
{
// A box or a stone loses a layer. The last one lets out what the stage has put into it.
class IGBoxObstacleEffect final : public IGObstacleEffect
{
private:
    platform::Routine Co_Remove() override;
    const SpawnAssignData* ChooseContent() const;
    platform::Routine Co_Release(const SpawnAssignData& content, ClipTimes hit);
};
}
