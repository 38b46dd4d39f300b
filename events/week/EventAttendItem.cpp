/*
 * Draws one day of the attendance popup: its number, its gifts and the clip for its state. SetUI
 * has to come first, because it stores the popup that Raise and OnComplete dereference. The popup
 * then chooses the state through SetIdle, PlayStart or PlayComplete. At the end of the stamp, the
 * clip calls OnComplete, which hands control back to the popup so that it offers the reward.
 */
#include "events/week/EventAttendItem.h"

#include "assets/sound/SoundManager.h"
#include "events/week/PopupEventAttend.h"
#include "framework/core/text/ProjectExtensions.h"
#include "platform/draw/Canvas.h"
#include "platform/motion/Animator.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "platform/ui/UiRect.h"
#include "server/statics/shop/EItemType.h"

namespace game
{
using platform::Object;

FIELDS(EventAttendItem, TXT_Day, OBJ_Item, _animator, _canvas, PlayStamp, OnComplete)

namespace
{
constexpr platform::Vec2 LARGE_GIFT{250, 250}; // The size before the template's scale.
constexpr platform::Vec2 USUAL_GIFT{220, 220};
}

void EventAttendItem::SetUI(PopupEventAttend& popup, int day, const std::vector<RewardData>& rewards)
{
    _popup = &popup;
    Raise(1);
    TXT_Day->text = ProjectExtensions::Locale("EVENT_ATTEND_DAY", day + 1);
    for (size_t i = 0; i < OBJ_Item.size(); ++i)
    {
        // Places without a gift are hidden: one gift in a cell with three places leaves the first
        // visible.
        OBJ_Item[i]->SetActive(i < rewards.size());
        if (i < rewards.size())
            ShowGift(*OBJ_Item[i], rewards[i]);
    }
}

void EventAttendItem::ShowGift(const Object& place, const RewardData& reward)
{
    auto& icon = *place.FindBelow("IMG_RewardItem")->Get<platform::Picture>();
    const bool isLarge = reward.reward_type == static_cast<int>(ERewardType::COIN) ||
                         reward.reward_sub == EItemType::EVENT_ATTEND_COUPON;
    icon.sprite = reward.GetSpriteImage();
    platform::UiRect::On(icon.GetObject()).SetSize(isLarge ? LARGE_GIFT : USUAL_GIFT);

    // This item is given for a time rather than in pieces, so TXT_Time takes the place of the
    // count. Both texts are set, but only one is visible.
    const bool isTime = reward.reward_sub == EItemType::INFINITE_HEART;
    auto& count = *place.FindBelow("TXT_Num")->Get<platform::Label>();
    auto& time = *place.FindBelow("TXT_Time")->Get<platform::Label>();
    count.GetObject().SetActive(!isTime);
    time.GetObject().SetActive(isTime);
    count.text = platform::Format("X{0}", reward.reward_count);
    time.text = reward.limitTime();
}

void EventAttendItem::SetIdle(int daysAhead)
{
    constexpr std::string_view REWARDED = "InviteRewardItem_idle3";
    constexpr std::string_view NEXT = "InviteRewardItem_idle2";
    constexpr std::string_view LATER = "InviteRewardItem_idle1";
    // After three gifts, day 2 gets -1 and looks rewarded, day 3 gets 0 and is next, and day 4
    // gets 1 and comes later.
    _animator->Play(daysAhead < 0 ? REWARDED : daysAhead == 0 ? NEXT : LATER);
}

void EventAttendItem::PlayStart()
{
    // One above the cells that SetUI has left at 1. The cell stays there until SetUI is called
    // again.
    Raise(2);
    _animator->Play("InviteRewardItem_Start");
}

void EventAttendItem::PlayComplete()
{
    Raise(2);
    _animator->Play("InviteRewardItem_Complete");
}

void EventAttendItem::PlayStamp()
{
    SoundManager::Instance().Play("sfx_stamp");
}

void EventAttendItem::OnComplete()
{
    _popup->OfferReward();
}

// What stands out of a cell may not be hidden by its neighbours.
void EventAttendItem::Raise(int above)
{
    // Starting from the popup's sorting each time keeps calls from adding up: with the popup at
    // order 10, Raise(2) gives 12 however often it is called.
    _canvas->sorting = _popup->canvas().sorting;
    _canvas->sorting.order += above;
}
}
