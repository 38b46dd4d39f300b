#pragma once

#include "framework/core/behaviours/QelUI.h"

#include <functional>

namespace platform
{
class Skeleton;
}

namespace game
{
// Announces over the whole screen that there is something new in the feed. While nothing else can be seen,
// the caller opens the feed behind it. There is one at most.
class SnsAlarmAnim final : public QelUI
{
public:
    // The clip's event at which nothing else can be seen.
    static constexpr std::string_view SNS_ANIM_CHANGE_KEY = "change";

    // `isOpen` tells of a new episode, else a comment has a gift.
    static void Show(std::function<void()> callback, bool isOpen);
    static bool IsPlaying();

    void OnCreated() override;

private:
    platform::Routine Co_Play(bool isOpen);

    platform::Ref<platform::Skeleton> ANI_SnsAlarm_Open;
    platform::Ref<platform::Skeleton> ANI_SnsAlarm_Reward;
    std::function<void()> _isChangeCallback;
};
}
