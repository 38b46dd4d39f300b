/*
 * Shows the seven days of gifts and leads the player through claiming the one that is due.
 * PrevOpen reads needReward and day once and builds the cells. If a gift is due, LastOpen stamps
 * its cell, whose clip calls OfferReward; that opens the reward popup, and OnClaimed decides what
 * follows. Advance then starts the next cell, on the seventh day only after ShowLastGift. The
 * number of gifts taken, day, is also the index of the cell to claim, while the table of gifts is
 * searched by day + 1.
 */
#include "events/week/PopupEventAttend.h"

#include "events/EventPeriod.h"
#include "events/week/EventAttendHelper.h"
#include "events/week/EventAttendItem.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "server/api/Server.h"
#include "server/records/player/AdventureItem.h"
#include "server/statics/events/AttendRewardS2.h"
#include "server/statics/events/EEventID.h"
#include "server/statics/shop/EItemType.h"
#include "shell/rewards/PopupCommonReward.h"

namespace game
{
using ProjectExtensions::Locale;
using QELCommon::Hash;
using ServerStatics::AttendRewardS2;

FIELDS(PopupEventAttend, TXT_Date, TXT_CouponNum, BTN_Coupon, BTN_OK, IMG_Desc, OBJ_ItemList)
TEMPLATE(PopupEventAttend, "Prefab/Popup/PopupEventAttend/PopupEventAttend")

namespace
{
constexpr std::string_view ATTENDANCE_DAY = "Prefab/Popup/PopupEventAttend/EventAttendItem";
constexpr std::string_view LAST_ATTENDANCE_DAY = "Prefab/Popup/PopupEventAttend/EventAttendLastItem";

// Numbers begin with 1 here, unlike the cells. A day that the table lacks gives an empty text,
// which OfferReward takes as nothing to offer.
std::string GiftsOfDay(int number)
{
    const auto days = AttendRewardS2::GetAttendReward(EventAttendHelper::EVENT_ID);
    const auto* gifts = days.Find(number);
    return gifts ? (*gifts)->card_item_ids : "";
}
}

void PopupEventAttend::PrevOpen()
{
    QelPopup::PrevOpen();
    const EventAttendHelper::Due due = EventAttendHelper::IsNeedReward();
    needReward = due.isDue;
    day = due.day;
    IMG_Desc->SetActive(false);
    // While a gift is due, the button stays hidden until the stamp is done and OfferReward brings
    // it back.
    BTN_OK->SetActive(!needReward);
    TXT_Date->text = EventPeriod::Text(EventAttendHelper::GetEventDate());
    ShowCoupons();
    CreateCells();
}

void PopupEventAttend::CreateCells()
{
    for (int cell = 0; cell < EventAttendHelper::EndDay; ++cell)
    {
        const bool isLast = cell == EventAttendHelper::EndDay - 1;
        auto& item = platform::Instantiate<EventAttendItem>(isLast ? LAST_ATTENDANCE_DAY : ATTENDANCE_DAY,
                                                            OBJ_ItemList.Get());
        item.SetUI(*this, cell, RewardData::ParseItemIDs(GiftsOfDay(cell + 1), false));
        // With two gifts taken, cells 0 and 1 look rewarded, cell 2 is the next one and the others
        // wait.
        item.SetIdle(cell - day);
        itemList.emplace_back(&item);
    }
}

void PopupEventAttend::ShowCoupons()
{
    TXT_CouponNum->text = std::to_string(ServerDatas::AdventureItem::CountOf(EItemType::EVENT_ATTEND_COUPON));
}

void PopupEventAttend::LastOpen()
{
    QelPopup::LastOpen();
    if (!needReward)
        return;
    // IsNeedReward reports a gift as due only for a day below EndDay, so this cell exists.
    itemList.at(day)->PlayComplete();
}

void PopupEventAttend::OnButtonEvent(platform::Button& button)
{
    QelPopup::OnButtonEvent(button);
    if (&button == BTN_Coupon.Get())
        IMG_Desc->SetActive(!IMG_Desc->IsActiveSelf());
}

// ---- The reward of the day

void PopupEventAttend::OfferReward()
{
    // The clip may finish after the popup has been closed, and then nothing may be offered.
    if (isClosed())
        return;
    // Comes before the check for gifts, so that the button returns even on a day that has none.
    BTN_OK->SetActive(true);
    const int number = day + 1;
    const std::string gifts = GiftsOfDay(number);
    if (gifts.empty())
        return;
    const std::string text =
        number < EventAttendHelper::EndDay
            ? Locale("POPUP_ATTEND_REWARD", RewardData::ParseItemIDs(gifts, false).front().name())
            : Locale("POPUP_ATTEND_REWARD_1");
    const auto closed = platform::WhileAlive(this, [this](const HashtablePtr& result) { OnClaimed(result); });
    // The number is copied, because the claim runs after this method has returned, and day may
    // have moved on by then.
    const auto claim = [number](const request::Callback& ended)
    { Server::Instance().aopen_reward(ended, int{EEventID::EVENT_ATTEND}, number); };
    PopupCommonReward::Show({.reward = gifts, .desc = text, .claim = claim}, closed);
}

void PopupEventAttend::OnClaimed(const HashtablePtr& result)
{
    if (!result->IsTrue(PopupCommonReward::KEY_IS_CLAIMED))
        itemList.at(day)->SetIdle(0); // The stamp goes; the gift waits for the next opening.
    else if (day + 1 < EventAttendHelper::EndDay)
        Advance();
    else
        ShowLastGift();
}

void PopupEventAttend::ShowLastGift()
{
    const auto closed = platform::WhileAlive(this, [this](const HashtablePtr&) { Advance(); });
    // Carries no claim, since the seventh gift has been claimed by now. Advance waits until this
    // popup closes as well.
    PopupManager::Instance().Show<PopupCommonReward>(
        {}, closed,
        Hash(PopupCommonReward::KEY_DESC, Locale("POPUP_ATTEND_REWARD_2"), PopupCommonReward::KEY_REWARD,
             GiftsOfDay(EventAttendHelper::EndDay), PopupCommonReward::KEY_ATTEND_REWARD, true));
}

void PopupEventAttend::Advance()
{
    // The gift may have held coupons, so their number is read again.
    ShowCoupons();
    ++day;
    // After the seventh gift, day is 7 and equals the number of cells, so there is no next one to
    // start.
    if (day < std::ssize(itemList))
        itemList[day]->PlayStart();
}
}
