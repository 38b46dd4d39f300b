/*
 * Lets the player open the day's boxes in sets, with further sets for watched ads. Opening the
 * popup draws a set out of the undrawn rewards; a tap then has the server grant the first reward
 * of the set, stores a flag if it is the player's first item, and reveals it. A reward stays at
 * the front of the set until it is revealed, so after a failed call the next tap on a closed box
 * goes on with the same one. After the last reward FinishSet offers an ad or the way out, and a
 * watched ad leads through BeginNextSet to a new set.
 */
#include "events/attendance/PopupAttendance.h"

#include "events/attendance/AttendanceTableViewCell.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/popups/ScreenCover.h"
#include "native/reminders/PushNotificationController.h"
#include "platform/motion/Animator.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/time/PhoneTime.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/api/Server.h"
#include "server/api/calls/Leavable.h"
#include "server/model/ServerModel.h"
#include "server/records/events/AttendInfo.h"
#include "server/records/player/EUserFlag.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"
#include "shell/calls/CoverCall.h"
#include "shell/features/LobbyFeature.h"
#include "shell/rewards/GrantedRewards.h"

namespace game
{
using QelExtensionMethod::ToInt;

FIELDS(PopupAttendance, TXT_RewardCnt, OBJ_DailyItems, OBJ_Chance, ANI_Chance, IMG_BestRewardItem,
       BTN_NextTime, BTN_AD)
TEMPLATE(PopupAttendance, "Prefab/Popup/PopupAttendance/PopupAttendance")

namespace
{
constexpr std::string_view ATTENDANCE_BOX = "Prefab/Popup/PopupAttendance/AttendanceTableViewCell";
constexpr std::string_view ANIM_KEY_CHANCE_CREATE = "OBJ_Chance_create";
constexpr std::string_view ANIM_KEY_CHANCE_IDLE = "OBJ_Chance_idle";
constexpr std::string_view ANIM_KEY_CHANCE_CHECK = "OBJ_Chance_check";
constexpr float LEAVE_BUTTON_AFTER_OFFER = 2;

int PicksOfASet()
{
    return ServerStatics::Systems::GetValue(ESystem::ATTEND_REWARD_MAX, 3);
}

bool IsItem(const RewardData& reward)
{
    // An entry with a count of 0 can't become the item that the first set is sure to hold.
    return reward.IsItemReward() && reward.reward_count > 0;
}

// Reminders count from the day on which boxes open again.
void RememberNextDay()
{
    const double opens = ServerTime::Now().Midnight(1).CalendarStamp();
    // Moves the mark only forward, so finishing a second or third set on the same day writes
    // nothing new.
    if (UserConfig::Instance().GetKey(PushNotificationController::ATTEND_TIME) < opens)
        UserConfig::Instance().SetKey(PushNotificationController::ATTEND_TIME, opens);
}
}

void PopupAttendance::PrevOpen()
{
    QelPopup::PrevOpen();
    // Seeded by the clock, and before FillFirstSet, which draws and shuffles with it.
    _rReward = platform::Generator(platform::PhoneTime::Now().Utc().Millisecond());
    _advertisement = AdManager::Instance().GetAdByPlacement(AD_PLACEMENT::POPUP_ATTENDANCE);
    // Enough boxes for a day: with sets of 3 and two ads, 3 + 2 * 3 = 9.
    for (int i = 0; i < MAX_ATTEND_COUNT; ++i)
    {
        auto& box = platform::Instantiate<AttendanceTableViewCell>(ATTENDANCE_BOX, OBJ_DailyItems.Get());
        box.Box().Clicks().Subscribe(*this, [this, &box](platform::Button*) { OnBox(box); });
    }
    _reminRewardList = GetParam<std::vector<RewardData>>(KEY_REWARD);
    // Comes before FillFirstSet, which takes rewards out of the list: the picture shows the first
    // item of the whole list.
    ShowFeatured();
    FillFirstSet();
    ShowSet();
}

void PopupAttendance::PrevClose()
{
    QelPopup::PrevClose();
    _nextDelayCall.Stop();
    LobbyFeature::RefreshIcon(ESideUIType::ATTEND);
}

void PopupAttendance::OnButtonEvent(platform::Button& button)
{
    QelPopup::OnButtonEvent(button);
    if (&button == BTN_NextTime.Get())
        Close();
    else if (&button == BTN_AD.Get())
        WatchAd();
}

// ---- What the boxes hold

void PopupAttendance::ShowFeatured()
{
    const auto best = std::ranges::find_if(_reminRewardList, &RewardData::IsItemReward);
    if (best != _reminRewardList.end())
        IMG_BestRewardItem->sprite = best->GetSpriteImage();
}

// The very first set holds an item, so that the player knows what he can find.
void PopupAttendance::FillFirstSet()
{
    const auto today = ServerModel::Instance().attend_info();
    // The level counts sets from 1: level 1 means no ad yet, and level 3 means 2, at which
    // FinishSet offers no more.
    _showAdCount = today ? ToInt(today->level()) - 1 : 0;
    // Boxes opened earlier today are taken off: with 3 a set and 1 opened, 2 rewards are drawn and
    // the label reads 2/3.
    int picks = PicksOfASet() - (today ? ToInt(today->reward()) : 0);

    _knowsOfItems =
        QelExtensionMethod::ToBool(ServerModel::Instance().GetUserFlag(EUserFlag::USER_SHOW_FIRST_ATTEND));
    const auto item = std::ranges::find_if(_reminRewardList, IsItem);
    if (!_knowsOfItems && item != _reminRewardList.end() && picks > 0)
    {
        _curRewardList.push_back(*item);
        _reminRewardList.erase(item);
        --picks;
    }
    Draw(picks);
    // Without this the sure item would come out of whichever box is tapped first.
    _rReward.Shuffle(_curRewardList);
}

// The last reward is drawn only when no other is left.
void PopupAttendance::Draw(int count)
{
    for (; count > 0 && !_reminRewardList.empty(); --count)
    {
        // Rewards leave the list as they are drawn, so no entry comes twice while the popup is
        // open. With one left both bounds are 0, and that one is taken.
        const auto drawn =
            _reminRewardList.begin() + _rReward.Range(0, static_cast<int>(_reminRewardList.size()) - 1);
        _curRewardList.push_back(*drawn);
        _reminRewardList.erase(drawn);
    }
}

void PopupAttendance::ShowSet()
{
    BTN_AD->GetObject().SetActive(false);
    BTN_NextTime->GetObject().SetActive(false);
    OBJ_Chance->SetActive(true);
    ShowPicksLeft();
    // Play comes before the routine, because Co_IdleChances reads the clip last played to know
    // which one it waits for.
    ANI_Chance->Play(ANIM_KEY_CHANCE_CREATE);
    StartRoutine(Co_IdleChances());
}

// Derived from what is left, so that the list is the one record of progress: 3 a set with 2 left
// gives 1.
int PopupAttendance::OpenedOfSet() const
{
    return PicksOfASet() - static_cast<int>(_curRewardList.size());
}

void PopupAttendance::ShowPicksLeft()
{
    TXT_RewardCnt->text = platform::Format("{0}/{1}", _curRewardList.size(), PicksOfASet());
}

// ---- Opening one

void PopupAttendance::OnBox(AttendanceTableViewCell& box)
{
    // There are more boxes than picks in a set, so closed ones can still be tapped while the ad is
    // offered.
    if (_curRewardList.empty())
        return;
    if (_isGranted)
        RememberItem(box);
    else
        Grant(box);
}

void PopupAttendance::Grant(AttendanceTableViewCell& box)
{
    const auto ended = [this, &box](bool success)
    {
        // On failure the set is unchanged, and the next tap sends the same reward again.
        if (!success)
            return;
        // Set before the flag is sent: if that call fails, OnBox goes on from there instead of
        // having the reward granted twice.
        _isGranted = true;
        RememberItem(box);
    };
    Server::Instance().attendance_reward(CoverCall(*this, ended), _curRewardList.front().GetRewardString());
}

// If the server doesn't hear of it, the next tap tries only this again: the reward has been granted.
void PopupAttendance::RememberItem(AttendanceTableViewCell& box)
{
    if (_knowsOfItems || !_curRewardList.front().IsItemReward())
        return Reveal(box);
    const auto ended = [this, &box](bool success)
    {
        if (success)
            Reveal(box);
    };
    Server::Instance().userflag_update(request::Leavable(CoverCall(*this, ended)),
                                       EUserFlag::USER_SHOW_FIRST_ATTEND, "True");
}

void PopupAttendance::Reveal(AttendanceTableViewCell& box)
{
    TakeGranted();
    box.Box().takesInput = false;
    // A copy, as the erase below destroys the entry while the box still needs it. What follows the
    // erase counts this box as opened: with 3 a set, the first one plays OBJ_Chance_check1.
    const RewardData reward = _curRewardList.front();
    _curRewardList.erase(_curRewardList.begin());
    _isGranted = false;
    BTN_NextTime->GetObject().SetActive(false);
    box.Open(reward);
    ShowPicksLeft();
    ANI_Chance->Play(platform::Format("{0}{1}", ANIM_KEY_CHANCE_CHECK, OpenedOfSet()));
    StartRoutine(Co_IdleChances());
    if (_curRewardList.empty())
        FinishSet();
}

// The marks rest once their clip is over, unless another one has taken its place.
platform::Routine PopupAttendance::Co_IdleChances()
{
    const std::string clip = ANI_Chance->LastPlayed();
    co_await ANI_Chance->Finished();
    // The idle clip is one ahead of the check clip: after the first of 3 boxes it is
    // OBJ_Chance_idle2. If a quick second tap has started check2 by then, the routine of that tap
    // plays the idle.
    if (ANI_Chance->LastPlayed() == clip)
        ANI_Chance->Play(platform::Format("{0}{1}", ANIM_KEY_CHANCE_IDLE, OpenedOfSet() + 1));
}

// ---- After the last one

void PopupAttendance::FinishSet()
{
    RememberNextDay();
    if (_showAdCount >= MAX_SHOW_AD_COUNT || !_advertisement)
    {
        BTN_NextTime->GetObject().SetActive(true);
        return;
    }
    OBJ_Chance->SetActive(false);
    AdManager::Instance().SendLogByExposeAd(_advertisement);
    BTN_AD->GetObject().SetActive(true);
    const auto showLeave = platform::WhileAlive(this, [this] { BTN_NextTime->GetObject().SetActive(true); });
    // Kept so that BeginNextSet and PrevClose can stop it; otherwise the leave button would turn
    // up in the middle of a new set.
    _nextDelayCall = DelayedCall::Instance().Call(LEAVE_BUTTON_AFTER_OFFER, showLeave);
}

void PopupAttendance::WatchAd()
{
    // The cover is made together with the callback, so the screen is dimmed until the answer lifts
    // it. The popup is held as a Ref, since it may be gone by then.
    const auto watched =
        [popup = platform::Ref(this), cover = ScreenCover(ScreenCover::DIMMED)](bool earned) mutable
    {
        cover.Lift();
        AdManager::Instance().ClearRewardActionData(AD_PLACEMENT::POPUP_ATTENDANCE);
        if (!earned)
            AdManager::TellFailure();
        else if (popup)
            popup->BeginNextSet();
    };
    // By then he may have closed the popup, or watched another ad for the boxes that he opens now.
    const auto paidLate = [popup = platform::Ref(this)]
    {
        AdManager::Instance().ClearRewardActionData(AD_PLACEMENT::POPUP_ATTENDANCE);
        // With 2 rewards left, another draw of 3 would make the set 5/3, so a new one begins only
        // when the last is used up.
        if (popup && popup->_curRewardList.empty())
            popup->BeginNextSet();
        LobbyFeature::RefreshIcon(ESideUIType::ATTEND);
    };
    AdManager::Instance().WatchAdvertisement(_advertisement, watched, paidLate);
}

void PopupAttendance::BeginNextSet()
{
    ++_showAdCount;
    _nextDelayCall.Stop();
    // Draws before ShowSet, which writes the number of picks left.
    Draw(PicksOfASet());
    ShowSet();
}
}
