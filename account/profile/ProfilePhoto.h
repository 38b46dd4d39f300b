#pragma once

#include "account/profile/ProfileHelper.h"
#include "framework/core/behaviours/QelUI.h"
#include "platform/time/Task.h"

namespace game
{
class Effector;

// A player's photo in the frame that he wears. Templates nest "Prefab/Common/ProfilePhoto".
class ProfilePhoto final : public QelUI
{
public:
    void SetUI(const ProfileHelper::Profile& inProfile, bool isForcePhoto = false);

    void OnEnabled() override { PlayLine(_preNum); }
    void OnFirstFrame() override;
    void OnLateFrame() override;

private:
    // A task and no routine, since it has to go on while the object is hidden.
    static platform::Task<> Co_PlayAnimation(platform::Ref<ProfilePhoto> photo, int line);
    void PlayLine(int line);

    platform::Ref<platform::Picture> IMG_Profile;
    platform::Ref<platform::Picture> IMG_Mask;
    platform::Ref<platform::Picture> IMG_Line;
    platform::OptionalRef<Effector> ANI_Line;
    int _preNum = 0;
};
}
