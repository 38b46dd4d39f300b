#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "platform/draw/pictures/Sprite.h"

#include <string_view>
#include <vector>

namespace platform
{
class Animator;
class Label;
class Picture;
}

namespace game
{
class PopupTutorial;

// A lesson in the list: what it is about, what it brings, and whether the player has been through it.
class RoyalTutoItem final : public QelUI
{
public:
    static constexpr std::string_view OFF = "OBJ_RoyalTutoItem_off"; // The lesson is cleared.
    static constexpr std::string_view IDLE = "OBJ_RoyalTutoItem_idle";
    static constexpr std::string_view ON = "OBJ_RoyalTutoItem_on";       // The lesson is the next one.
    static constexpr std::string_view CLEAR = "OBJ_RoyalTutoItem_clear"; // The stamp comes down.
    static constexpr std::string_view START = "OBJ_RoyalTutoItem_start"; // The lesson becomes the next one.

    void OnCreated() override;
    void SetUI(PopupTutorial& inPopup, int number, bool isClear, std::string_view inRewardIDs, bool isNext);
    void PlayAnimation(std::string_view inAniName);
    void PlayStamp();       // Called by its clip just before the stamp lands.
    void ShowRewardPopup(); // Called by its clip.

private:
    void ShowReward(std::string_view inRewardIDs);

    platform::Ref<platform::Picture> IMG_BG;
    platform::Ref<platform::Picture> IMG_Icon;
    platform::Ref<platform::Picture> IMG_Icon_dim;
    platform::Ref<platform::Picture> IMG_Clear;
    platform::Ref<platform::Picture> IMG_numBG;
    platform::Ref<platform::Picture> IMG_line; // Leads to the lesson before.
    platform::Ref<platform::Label> TXT_Title;
    platform::Ref<platform::Label> TXT_Desc;
    platform::Ref<platform::Label> TXT_Coin; // How many of the reward there are.
    platform::Ref<platform::Label> TXT_Num;
    platform::Ref<platform::Picture> IMG_Reward;
    std::vector<platform::Sprite> _bg; // Pictures for a cleared lesson, the next one, and a later one.
    std::vector<platform::Sprite> _icon;
    std::vector<platform::Sprite> _iconDim;
    std::vector<platform::Sprite> _bgNum;    // Pictures for a cleared lesson, and for any other.
    std::vector<platform::Sprite> _sprItems; // Items 3001 to 3003, then those from 4001 on.

    platform::Ref<platform::Animator> _animator;
    platform::Ref<PopupTutorial> _popup;
};
}
