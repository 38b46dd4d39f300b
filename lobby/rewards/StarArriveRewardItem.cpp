/*
 * Shows one reward as a picture, a name and either a count or a time, and later sends it off to
 * the middle. SetUI keeps the reward in _data, by which ItemClose picks its animation, so SetUI
 * has to come first.
 */
#include "lobby/rewards/StarArriveRewardItem.h"

#include "framework/ui/effects/Effector.h"
#include "platform/motion/Animator.h"
#include "platform/motion/Tween.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"

namespace game
{
FIELDS(StarArriveRewardItem, TXT_ItemCount, TXT_ItemName, TXT_ItemTime, IMG_Item, ANI_Item)

void StarArriveRewardItem::OnCreated()
{
    ANI_Item->PlayAnimation("StarArriveRewardItem_open",
                            [this] { ANI_Item->PlayAnimation("StarArriveRewardItem_idle"); });
}

void StarArriveRewardItem::SetUI(const RewardData& inData)
{
    _data = inData;
    TXT_ItemCount->GetObject().SetActive(!_data.IsInfiniteItem());
    TXT_ItemTime->GetObject().SetActive(_data.IsInfiniteItem());
    TXT_ItemCount->text = platform::Format("x{0}", _data.reward_count);
    TXT_ItemTime->text = _data.limitTime();
    TXT_ItemName->text = _data.name();

    // A reward without a picture hides the whole entry, not IMG_Item alone.
    const platform::Sprite icon = _data.GetSpriteImage();
    IMG_Item->sprite = icon;
    if (!icon)
        GetObject().SetActive(false);
}

void StarArriveRewardItem::ItemClose()
{
    const bool isCoin = _data.reward_type == static_cast<int>(ERewardType::COIN);
    ANI_Item->PlayAnimation(isCoin ? "StarArriveRewardItem_close_up" : "StarArriveRewardItem_close_down");
    // The coin counter and the stage button both lie in the middle.
    const platform::Vec3 middle{-GetObject().Parent()->Position().x, 0, 0};
    // The target is local: with the parent at x = 150 it is -150, which cancels the parent's
    // offset. The duration is read after the close animation has been started.
    platform::Tween::LocalMove(GetObject(), middle, ANI_Item->GetAnimation()->LastLength())
        .SetEase(platform::Ease::IN_QUAD);
}
}
