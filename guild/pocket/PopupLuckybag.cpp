/*
 * Shows a guild's bag of coins in one of two views, chosen by the KEY_IS_TODAY parameter on
 * opening. Today's view works the coins out from attendance, while the other shows the server's
 * record of the bag and lets a leader share it. Both fill the same labels and switch the same
 * buttons. ShowBag also sets _isCompleted, which selects the animation and turns on the countdown.
 * With either view the popup leaves once the server's day is no longer the day of opening.
 */
#include "guild/pocket/PopupLuckybag.h"

#include "framework/core/controllers/QelAppController.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/time/TimeManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "guild/model/FamilyHelper.h"
#include "guild/model/MemberRights.h"
#include "guild/ports/GuildPagePort.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "server/api/Server.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/records/guild/LuckyBagFamilyInfo.h"
#include "server/statics/guild/FamilyLevel.h"
#include "shell/calls/CoverCall.h"

namespace game
{
using ProjectExtensions::Locale;

FIELDS(PopupLuckybag, TXT_RemainTime, TXT_Coin, TXT_MemberInfo, TXT_LuckyBagInfo, BTN_Luckybag, BTN_ShareDim,
       BTN_OK, BTN_Close, IMG_Luckybag)
TEMPLATE(PopupLuckybag, "Prefab/Popup/DevFamily/PopupLuckybag")

void PopupLuckybag::OnCreated()
{
    QelPopup::OnCreated();
    QelAppController::Instance().Register(*this);
}

void PopupLuckybag::PrevOpen()
{
    QelPopup::PrevOpen();
    // Needed before OnNewSecond runs below, because that compares the current day with this one
    // and leaves if they differ.
    _openedAt = ServerTime::Now();
    if (GetParam<bool>(KEY_IS_TODAY))
        ShowToday();
    else
        ShowBag();
    // Stands after the branch because ShowBag is what decides _isCompleted.
    IMG_Luckybag->Play(_isCompleted ? "shared" : "idle", true);
    // Called by hand once, so that the countdown is there on opening instead of after the next
    // second.
    OnNewSecond();
}

void PopupLuckybag::ShowToday()
{
    // Today's coins can't be shared from this view, so both share buttons go and only OK stays.
    BTN_Luckybag->GetObject().SetActive(false);
    BTN_ShareDim->SetActive(false);
    BTN_OK->GetObject().SetActive(true);
    const auto guild = ServerModel::Instance().family_info();
    const int members = static_cast<int>(FamilyHelper::GetTodayAttendMembers().size());
    // The reward for one member depends on the guild's level. If 12 members have attended and the
    // level gives 5 coins each, the view shows 60.
    const int coins =
        members * ServerStatics::FamilyLevel::GetDonationRewardByType(guild->Level(), ERewardType::COIN);
    TXT_MemberInfo->text = Locale("POPUP_FAMILY_POCKET_DESC_3", members, coins);
    TXT_LuckyBagInfo->text = Locale("POPUP_FAMILY_POCKET_DESC_4");
    TXT_Coin->text = std::to_string(coins);
}

void PopupLuckybag::ShowBag()
{
    const auto bag = ServerModel::Instance().lucky_bag_family_info();
    TXT_MemberInfo->text = Locale("POPUP_FAMILY_POCKET_DESC_1", bag->count(), bag->lucky_coin());
    TXT_LuckyBagInfo->text = Locale("POPUP_FAMILY_POCKET_DESC_2");
    TXT_Coin->text = bag->lucky_coin();

    // Exactly one of three states results: a player who doesn't lead gets OK, a leader gets the
    // share button, and a leader whose bag has been shared gets the dimmed one. For a player who
    // doesn't lead, _isCompleted stays false even if the bag has been shared, so he sees the idle
    // animation and no countdown.
    const bool leads = LeadsGuild();
    _isCompleted = leads && !bag->shared().empty();
    BTN_OK->GetObject().SetActive(!leads);
    BTN_Luckybag->GetObject().SetActive(leads && !_isCompleted);
    BTN_ShareDim->SetActive(_isCompleted);
}

void PopupLuckybag::OnNewSecond()
{
    // Compares days and not the time passed, so a popup opened seconds before the change of day
    // leaves just after it. The countdown would otherwise start over for a bag that is no longer
    // the current one.
    if (!_openedAt.IsSameDay(ServerTime::Now()))
        Exit();
    else if (_isCompleted)
        TXT_RemainTime->text = TimeManager::GetTimeString(int64_t{TimeManager::GetRemainTimeTomorrow()});
}

void PopupLuckybag::OnButtonEvent(platform::Button& button)
{
    if (&button == BTN_Close.Get() || &button == BTN_OK.Get())
        Exit();
    else if (&button == BTN_Luckybag.Get())
        Share();
}

void PopupLuckybag::Share()
{
    const auto bag = ServerModel::Instance().lucky_bag_family_info();
    using QelExtensionMethod::ToInt;
    // The record's values are converted to numbers for this test. A bag without coins or with a
    // count of zero brings only a notice, and no request is sent.
    if (ToInt(bag->lucky_coin()) < 1 || ToInt(bag->count()) < 1)
        return PopupNoticeText::Toast(Locale("POPUP_FAMILY_POCKET_EMPTY"));
    const auto answered = [this](bool success)
    {
        // After a failure nothing is closed or switched here, so the popup stays open on the same
        // bag.
        if (!success)
            return;
        GuildPagePort::Current().ShowFirstTab();
        Close();
    };
    Server::Instance().luckybag_share(CoverCall(*this, answered),
                                      ServerModel::Instance().family_info()->FamilyInfoId());
}
}
