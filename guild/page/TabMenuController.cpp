/*
 * Shows a member the level of his guild and his own places in two rankings, and handles the tab's
 * five buttons. UpdateUI draws from data already at hand and sends no request, so it has to run
 * again whenever that data changes. Attending is the longest path: local checks, the request, then
 * rewards, a chat line and a first refresh, and last the member list with a second refresh and the
 * popup. The lucky bag also asks the server before its popup opens, while the other three open
 * theirs at once.
 */
#include "guild/page/TabMenuController.h"

#include "account/profile/PlayersOwn.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/controls/Gauge.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "guild/attendance/PopupFamilyAttendConfirm.h"
#include "guild/chat/FamilyChatManager.h"
#include "guild/model/FamilyHelper.h"
#include "guild/model/FamilyInfoUtil.h"
#include "guild/model/MemberRights.h"
#include "guild/page/GuildLevel.h"
#include "guild/page/PopupFamilyGrade.h"
#include "guild/pocket/PopupFamPocket.h"
#include "guild/pocket/PopupLuckybag.h"
#include "guild/shop/PopupFamShop.h"
#include "native/reminders/PushNotificationController.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "server/api/Server.h"
#include "server/api/calls/Leavable.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/records/guild/FamilyMemberInfo.h"
#include "server/statics/guild/FamilyLevel.h"
#include "shell/calls/CoverCall.h"
#include "shell/rank/RankPlace.h"
#include "shell/rewards/GrantedRewards.h"

namespace game
{
using ProjectExtensions::Locale;

FIELDS(TabMenuController, BTN_Attend, BTN_Benfit, BTN_FamShop, BTN_LuckyBag, BTN_CoinGift, GaugeExp, TXT_Exp,
       TXT_CurGrade, TXT_NextGrade, TXT_RankCP, TXT_PointCP, TXT_RankStar, TXT_PointStar)

namespace
{
// The player's place in a ranking and what he has there; "-" and "0" if he isn't in it.
void ShowPlace(const FamilyHelper::Members& ranking,
               std::string (*pointsOf)(const ServerDatas::FamilyMemberInfo&), platform::Label& place,
               platform::Label& points)
{
    const std::string me = PlayersOwnId();
    // The place counts from 1, and a result that isn't above 0 means he isn't in the list.
    const int own = RankPlace::Find(ranking, [&](const auto& member) { return member->user_id() == me; });
    // Place 3 is the entry at index 2. The test on own must come first, or the index would fall
    // outside the list.
    const std::string earned = own > 0 ? pointsOf(*ranking[own - 1]) : "";
    place.text = own > 0 ? std::to_string(own) : "-";
    // A member who is in the ranking but has an empty text for his points keeps his place and
    // shows "0".
    points.text = earned.empty() ? "0" : earned;
}
}

// ---- What it shows

void TabMenuController::UpdateUI()
{
    // Without a guild the labels just keep their last texts.
    if (!PlayerHasGuild())
        return;
    ShowLevel();
    ShowPlaces();
    BTN_LuckyBag->GetObject().SetActive(LeadsGuild());
}

void TabMenuController::ShowLevel()
{
    const int level = ServerModel::Instance().family_info()->Level();
    // At the last level both labels show the same number: with a maximum of 20, level 19 gives 19
    // and 20, and level 20 gives 20 twice.
    const bool isLast = level == ServerStatics::FamilyLevel::GetMaxLevel();
    TXT_CurGrade->text = std::to_string(level);
    TXT_NextGrade->text = std::to_string(isLast ? level : level + 1);
    ShowGuildExp(*GaugeExp, *TXT_Exp);
}

void TabMenuController::ShowPlaces()
{
    using Member = ServerDatas::FamilyMemberInfo;
    // The lambdas capture nothing, which lets them pass as plain function pointers. Their stated
    // return type turns the field into a string of its own.
    ShowPlace(
        FamilyHelper::GetCpRankingList(),
        [](const Member& member) -> std::string { return member.w_contrib(); }, *TXT_RankCP, *TXT_PointCP);
    ShowPlace(
        FamilyHelper::GetClearRankingList(),
        [](const Member& member) -> std::string { return member.w_star(); }, *TXT_RankStar, *TXT_PointStar);
}

// ---- Buttons

void TabMenuController::OnButtonEvent(platform::Button& button)
{
    // Buttons are told apart by address; one that isn't among these five does nothing here.
    PopupManager& popups = PopupManager::Instance();
    if (&button == BTN_Attend.Get())
        OnClickAttend();
    else if (&button == BTN_Benfit.Get())
        popups.ShowUnlessOpen<PopupFamilyGrade>();
    else if (&button == BTN_FamShop.Get())
        popups.ShowUnlessOpen<PopupFamShop>();
    else if (&button == BTN_LuckyBag.Get())
        OnClickLuckyBag();
    else if (&button == BTN_CoinGift.Get())
        popups.ShowUnlessOpen<PopupFamPocket>();
}

void TabMenuController::OnClickLuckyBag()
{
    // The popup opens only after a successful answer; a failure opens nothing here.
    const auto answered = [](bool success)
    {
        if (success)
            PopupManager::Instance().ShowUnlessOpen<PopupLuckybag>();
    };
    Server::Instance().luckybag(request::Leavable(CoverCall(*this, answered, 0)));
}

void TabMenuController::OnClickAttend()
{
    // Three checks come before any request. Without a member record nothing happens, a player who
    // joined too recently gets a toast, and one who has already attended today sees the popup at
    // once, marked as complete, with no second request.
    if (!FamilyInfoUtil::meMemberInfo())
        return;
    if (!FamilyHelper::IsJoinedAfterOneDay())
        return PopupNoticeText::Toast(Locale("E_NOT_ATTEND_DATE"));
    if (FamilyHelper::IsMeTodayAttend())
        return PopupManager::Instance().ShowUnlessOpen<PopupFamilyAttendConfirm>(
            {}, QELCommon::Hash(PopupFamilyAttendConfirm::KEY_IS_COMPLETE, true));
    const auto answered = [this](bool success)
    {
        if (success)
            OnAttended();
    };
    FamilyInfoUtil::Attend(*ServerModel::Instance().family_info(), CoverCall(*this, answered));
}

void TabMenuController::OnAttended()
{
    // The reminder, the rewards and the chat line depend on the attendance alone, so they come
    // before the request for the members. If that one fails, they are already done and only the
    // second refresh and the popup are left out.
    PushNotificationController::OpensTomorrow(PushNotificationController::FAM_ATTEND_TIME);
    TakeGranted();
    FamilyChatManager::Instance().SendChatMessage(Locale("CHAT_MESSAGE_BUTTON_ATTEND_2"), false);
    // This draws what is at hand now; the same update runs again once the list of members has been
    // loaded.
    UpdateUI();
    const auto loaded = [this](bool success)
    {
        if (!success)
            return;
        UpdateUI();
        // The value false marks an attendance made just now, while OnClickAttend passes true for
        // one made earlier that day.
        PopupManager::Instance().ShowUnlessOpen<PopupFamilyAttendConfirm>(
            {}, QELCommon::Hash(PopupFamilyAttendConfirm::KEY_IS_COMPLETE, false));
    };
    FamilyInfoUtil::GetAllFamilyMember(*ServerModel::Instance().family_info(), CoverCall(*this, loaded));
}
}
