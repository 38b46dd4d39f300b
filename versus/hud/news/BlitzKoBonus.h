#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "platform/draw/pictures/Sprite.h"
#include "realtime/channel/ProfileData.h"

namespace platform
{
class Label;
class Picture;
}

namespace game
{
class Effector;

// Tells whom the player has helped to knock out, and the time that it brings. It stands in the top bar.
class BlitzKoBonus final : public QelUI
{
public:
    void Show(const ProfileData& loser, float seconds);
    void Show(const std::string& loserId, int seconds); // Shows nothing for an unknown player.

private:
    void ShowBanner(const ProfileData& loser, const std::string& time);
    void Play();

    platform::Ref<platform::Object> TR_KoBonus;
    platform::Ref<platform::Picture> IMG_Profile;
    platform::Ref<platform::Label> TXT_Ko;
    platform::Ref<platform::Label> TXT_Time;
    platform::Ref<Effector> ANIM_KoBonus;
    platform::Sprite SPRITE_DefaultProfile;
};
}
