/*
 * Tells the player what attending brings and what today's attendance adds up to for the guild. The
 * list of today's members is taken once, when the popup opens; the figures are worked out from it
 * and the member popup gets the same list, so the two agree. The lucky bag takes a detour over the
 * server and opens only after a successful answer.
 */
#include "guild/attendance/PopupFamilyAttendConfirm.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "guild/attendance/PopupFamilyMemberView.h"
#include "guild/pocket/PopupLuckybag.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "server/api/Server.h"
#include "server/api/calls/Leavable.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/statics/guild/FamilyLevel.h"
#include "shell/calls/CoverCall.h"

namespace game
{
using ProjectExtensions::Locale;

FIELDS(PopupFamilyAttendConfirm, TXT_AttendConfirm, TXT_RewardCP, TXT_RewardFamCoin, OBJ_Rewarded,
       TXT_TodayFamCount, BTN_TodayFamCount, TXT_TodayFamCoin, BTN_TodayFamCoin, BTN_Close, BTN_Confirm)
TEMPLATE(PopupFamilyAttendConfirm, "Prefab/Popup/PopupFamAttend/PopupFamilyAttendConfirm")

void PopupFamilyAttendConfirm::PrevOpen()
{
    QelPopup::PrevOpen();
    // Has to come before UpdateView, which counts these members.
    _todayAttendMembers = FamilyHelper::GetTodayAttendMembers();
    UpdateView();
}

void PopupFamilyAttendConfirm::UpdateView()
{
    using ServerStatics::FamilyLevel;
    // The record is used as it is, so the popup is for players who are in a guild.
    const int level = ServerModel::Instance().family_info()->Level();
    const int coins = FamilyLevel::GetDonationRewardByType(level, ERewardType::COIN);
    const int points = FamilyLevel::GetAttendRewardByType(level, ERewardType::CONTRIBUTION_POINT);
    const int members = static_cast<int>(_todayAttendMembers.size());
    // For one who had attended before, the text changes and OBJ_Rewarded is hidden; the reward
    // labels are filled all the same.
    const bool hadAttended = GetParam<bool>(KEY_IS_COMPLETE);
    TXT_AttendConfirm->text =
        Locale(hadAttended ? "POPUP_FAMILY_ATTEND_DESC_2" : "POPUP_FAMILY_ATTEND_DESC_1");
    OBJ_Rewarded->SetActive(!hadAttended);
    TXT_RewardCP->text = platform::Format("+{0}", points);
    TXT_RewardFamCoin->text = Locale("GUILD_ATTEND_COINS", coins);
    TXT_TodayFamCount->text = std::to_string(members);
    // Each member counts alike, at the guild's present level: 20 coins and 6 members show 120.
    TXT_TodayFamCoin->text = std::to_string(coins * members);
}

void PopupFamilyAttendConfirm::OnButtonEvent(platform::Button& button)
{
    // Confirming only closes the popup; nothing is sent to the server by it.
    if (&button == BTN_Close.Get() || &button == BTN_Confirm.Get())
        Close();
    else if (&button == BTN_TodayFamCount.Get())
        PopupManager::Instance().ShowUnlessOpen<PopupFamilyMemberView>(
            {}, QELCommon::Hash(PopupFamilyMemberView::KEY_MEMBER_DATA, _todayAttendMembers));
    else if (&button == BTN_TodayFamCoin.Get())
        OnClickLuckyBag();
}

void PopupFamilyAttendConfirm::OnClickLuckyBag()
{
    // Captures nothing of the popup, so it can run whether or not that is still open. A failure
    // opens nothing.
    const auto answered = [](bool success)
    {
        if (success)
            PopupManager::Instance().ShowUnlessOpen<PopupLuckybag>(
                {}, QELCommon::Hash(PopupLuckybag::KEY_IS_TODAY, true));
    };
    Server::Instance().luckybag(request::Leavable(CoverCall(*this, answered)));
}
}
