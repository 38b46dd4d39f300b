#pragma once

#include "puzzle/effects/IGBaseEffect.h"
#include "puzzle/model/records/Mission.h"

namespace game
{
// The turns are spent: tells the server, and offers to go on. Posts FailGame unless the player does.
class IGMissionFailEffect : public IGBaseEffect
{
public:
    platform::Routine Co_PlayEffect(RequestMissionFailEffect request);

private:
    platform::Routine Co_ShowTurnsSpent();
    static platform::Routine Co_ReportFail();
};
}
