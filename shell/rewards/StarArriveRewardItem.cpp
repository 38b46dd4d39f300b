/*
 * Shows one reward as a tile and sends it away when the box closes. SetUI keeps the data, which
 * ItemClose reads again to choose the animation and the target of the flight. For coins,
 * _flyingCoins is set for the length of the flight and reset on arrival, or when the tile is
 * destroyed before that.
 */
#include "shell/rewards/StarArriveRewardItem.h"

#include "framework/ui/effects/Effector.h"
#include "platform/motion/Animator.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "platform/ui/UiRect.h"
#include "shell/bars/GoodsTopUI.h"
#include "shell/lobby/Lobby.h"
#include "shell/ports/StageButtonPort.h"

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
    // An infinite item shows its time in place of a count. Both texts are filled below, but only
    // one is visible.
    TXT_ItemCount->GetObject().SetActive(!_data.IsInfiniteItem());
    TXT_ItemTime->GetObject().SetActive(_data.IsInfiniteItem());
    TXT_ItemCount->text = platform::Format("x{0}", _data.reward_count);
    TXT_ItemTime->text = _data.limitTime();
    TXT_ItemName->text = _data.name();

    const platform::Sprite icon = _data.GetSpriteImage();
    IMG_Item->sprite = icon;
    // A reward without a picture hides its whole tile, count and name included.
    if (!icon)
        GetObject().SetActive(false);
}

void StarArriveRewardItem::ItemClose()
{
    const bool isCoin = _data.reward_type == static_cast<int>(ERewardType::COIN);
    ANI_Item->PlayAnimation(isCoin ? "StarArriveRewardItem_close_up" : "StarArriveRewardItem_close_down");
    const Lobby* lobby = Lobby::Instance();
    if (!lobby || !lobby->TopUI->IsActive()) // Coins fly to their counter once he sees it again.
        return;
    if (!isCoin)
    {
        FlyTo(StageButtonPort::Current().MotionPoint());
        return;
    }
    // The top bar may be gone when the coins land, so it is held as a Ref and checked first.
    const auto arrived = [this, counters = platform::Ref(lobby->TopUI.Get())]
    {
        _flyingCoins.reset();
        if (counters)
            counters->SetCoinBGAnimation(true);
    };
    _flyingCoins.emplace(AttrHelper::EAttrType::Cash, _data.reward_count);
    lobby->TopUI->CountCoins();
    FlyTo(lobby->TopUI->RTS_CoinRect().GetObject().WorldPosition()).OnComplete(arrived);
}

platform::Tween StarArriveRewardItem::FlyTo(const platform::Vec3& place)
{
    // The flight lasts as long as the animation played last, so ItemClose has to start the closing
    // one before it calls this.
    return platform::Tween::Move(GetObject(), place, ANI_Item->GetAnimation()->LastLength())
        .SetEase(platform::Ease::IN_BACK);
}
}
