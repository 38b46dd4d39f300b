#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "framework/ui/rewards/RewardData.h"
#include "platform/motion/Tween.h"
#include "shell/bars/HeldAttr.h"

namespace platform
{
class Label;
class Picture;
}

namespace game
{
class Effector;

// The tile of one reward. It pops up when it is shown.
class StarArriveRewardItem final : public QELBehaviour
{
public:
    void SetUI(const RewardData& inData);
    void ItemClose(); // Coins leave upwards, to their counter, all else downwards.

    void OnCreated() override;
    // The coins count now, even if their flight was cut short.
    void OnDestroyed() override { _flyingCoins.reset(); }

private:
    platform::Tween FlyTo(const platform::Vec3& place);

    platform::Ref<platform::Label> TXT_ItemCount;
    platform::Ref<platform::Label> TXT_ItemName;
    platform::Ref<platform::Label> TXT_ItemTime;
    platform::Ref<platform::Picture> IMG_Item;
    platform::Ref<Effector> ANI_Item;
    RewardData _data;
    std::optional<HeldAttr> _flyingCoins;
};
}
