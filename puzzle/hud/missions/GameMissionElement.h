#pragma once

#include "puzzle/hud/missions/MissionKind.h"

#include "platform/scene/Behaviour.h"

namespace platform
{
class Label;
class Picture;
}

namespace game
{
// One target of a stage in a popup: its icon, and how many are missing or a tick.
class GameMissionElement final : public platform::Behaviour
{
public:
    // With `isResult` it is shown complete.
    void SetMissionData(const MissionKind& kind, int count, bool isResult);

private:
    platform::OptionalRef<platform::Picture> IMG_Background;
    platform::Ref<platform::Picture> IMG_MissionIcon;
    platform::Ref<platform::Object> OBJ_Completed;
    platform::Ref<platform::Object> OBJ_NotCompleted;
    platform::Ref<platform::Label> TXT_MissionCount;
    bool IsShowBg = true;
};
}
