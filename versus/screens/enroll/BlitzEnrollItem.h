/*
 * Declares a seat that keeps a copy of its user's profile and passes taps on through a callback,
 * so that it needs no knowledge of the match. Whoever makes the seat must set OnSelectAttackTarget
 * before a tap can come, as calling an empty std::function throws.
 */
#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "platform/draw/pictures/Sprite.h"
#include "realtime/channel/ProfileData.h"

#include <functional>
#include <vector>

namespace platform
{
class Button;
class Label;
class Picture;
}

namespace game
{
class Effector;
class PopupBlitzReadyEmoji;

// One seat of the waiting room.
class BlitzEnrollItem final : public QelUI
{
public:
    void SetDefault(); // Nobody sits here.
    void SetPlayer(const ProfileData& profile);
    void SetAttackTarget(bool isOn);
    void PlayAnimationCreate();
    // Empty while nobody sits here. The reference shows the next user once the seat changes hands.
    const std::string& PlayerId() const { return _profile.Id; }
    PopupBlitzReadyEmoji& Emoji() const { return *OBJ_Emoji; }

    std::function<void(const std::string& userId)> OnSelectAttackTarget; // A tap on somebody else.

    void OnCreated() override;

private:
    void OnClickAttackTarget();

    platform::Ref<platform::Label> TXT_PlayerName;
    platform::Ref<platform::Picture> IMG_Profile;
    platform::Ref<platform::Picture> IMG_Grade;
    platform::Ref<platform::Picture> IMG_Frame;
    platform::Ref<platform::Object> IMG_NameBG;
    platform::Ref<platform::Button> BTN_Profile;
    platform::Ref<Effector> _animator;
    // Whether its object is active is the seat's only record of the mark.
    platform::Ref<Effector> targetEffector;
    platform::Ref<PopupBlitzReadyEmoji> OBJ_Emoji;
    std::vector<platform::Sprite> SPR_Frame; // For others, for the player himself.
    platform::Sprite SPR_ProfileDefault;

    ProfileData _profile;
};
}
