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
    static constexpr std::string_view OFF = "OBJ_RoyalTutoItem_off"; // cleared
    static constexpr std::string_view IDLE = "OBJ_RoyalTutoItem_idle";
    static constexpr std::string_view ON = "OBJ_RoyalTutoItem_on";       // the next one
    static constexpr std::string_view CLEAR = "OBJ_RoyalTutoItem_clear"; // the stamp comes down
    static constexpr std::string_view START = "OBJ_RoyalTutoItem_start"; // becomes the next one

    void OnCreated() override;
    void SetUI(PopupTutorial& inPopup, int number, bool isClear, std::string_view inRewardIDs, bool isNext);
    void PlayAnimation(std::string_view inAniName);
    void ShowRewardPopup(); // called by its clip

private:
    void ShowReward(std::string_view inRewardIDs);

    platform::Ref<platform::Picture> IMG_BG;
    platform::Ref<platform::Picture> IMG_Icon;
    platform::Ref<platform::Picture> IMG_Icon_dim;
    platform::Ref<platform::Picture> IMG_Clear;
    platform::Ref<platform::Picture> IMG_numBG;
    platform::Ref<platform::Picture> IMG_line; // to the lesson before
    platform::Ref<platform::Label> TXT_Title;
    platform::Ref<platform::Label> TXT_Desc;
    platform::Ref<platform::Label> TXT_Coin; // how many of the reward
    platform::Ref<platform::Label> TXT_Num;
    platform::Ref<platform::Picture> IMG_Reward;
    std::vector<platform::Sprite> _bg; // cleared, the next one, a later one
    std::vector<platform::Sprite> _icon;
    std::vector<platform::Sprite> _iconDim;
    std::vector<platform::Sprite> _bgNum;    // cleared, not cleared
    std::vector<platform::Sprite> _sprItems; // 3001 to 3003, then from 4001 on

    platform::Ref<platform::Animator> _animator;
    platform::Ref<PopupTutorial> _popup;
};
}
