#pragma once

#include "puzzle/effects/IGBaseEffect.h"
#include "puzzle/model/records/Mission.h"

namespace game
{
// Points at what the mission still asks for.
class IGMissionNotifyEffect : public IGBaseEffect
{
public:
    platform::Routine Co_PlayEffect(RequestShowMissionNotifyEffect request);
};
}
