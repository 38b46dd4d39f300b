#pragma once

#include "framework/core/behaviours/QelUI.h"

namespace platform
{
class Label;
class Picture;
}

namespace game
{
class Effector;
struct RewardData;

// A badge on the popups before and after a stage, with what an event gives for the clear.
class SubRewardPopup final : public QelUI
{
public:
    void SetUI(const RewardData& inReward);
    void ShowAnim();
    void ShowPoints(int recommendPoints); // Without points it is hidden.

private:
    platform::Ref<platform::Picture> IMG_Item;
    platform::Ref<platform::Label> TXT_Point;
    platform::Ref<Effector> ANI_Reward;
};
}
