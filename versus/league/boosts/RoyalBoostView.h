#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "versus/league/boosts/RoyalBoost.h"

#include <optional>

namespace platform
{
class Animator;
class Button;
class Label;
class Picture;
class Skeleton;
}

namespace game
{
class CommonButton;

// The card of the boost for the next quick match, on the versus page, with the button that draws one. It is
// locked until the player has been through the lessons.
class RoyalBoostView final : public QelUI
{
public:
    void UpdateView(const std::optional<RoyalBoost>& boost);
    void OnFirstFrame() override;

private:
    void ShowBoost(const RoyalBoost& boost);
    void UpdateViewEmpty();
    void ShowCost();
    void OnClickDraw();

    platform::Ref<platform::Object> OBJ_Lock;
    platform::Ref<platform::Object> OBJ_Open;
    platform::Ref<platform::Picture> IMG_Bg;
    platform::Ref<platform::Skeleton> SKEL_BoostIcon;
    platform::Ref<platform::Label> TXT_BoostGrade;
    platform::Ref<platform::Label> TXT_BoostTitle;
    platform::Ref<platform::Label> TXT_BoostDesc;
    // ---- What it shows while there is no boost
    platform::Ref<platform::Picture> IMG_BoostIcon;
    platform::Ref<platform::Label> TXT_BoostDesc2;
    platform::Ref<platform::Label> TXT_Coin;
    platform::Ref<CommonButton> BTN_BoostDraw;
    platform::Ref<platform::Button> BTN_ItemHelp;
    platform::Ref<platform::Animator> _animator;

    int boostCost = 0;
};
}
