/*
 * Shows the star race and pays its prize. Opening reads the event's row, the rewards by rank and
 * the player's entry, then a routine either explains a new race or loads and ranks the group. A
 * tick each second writes the time left and, after the end, loads the group again and offers the
 * reward. The two meet in _meRank: 0 means that no place is known, and no claim starts until
 * RankGroup has set a higher one.
 */
#include "events/stars/PopupStarCollector.h"

#include "events/PopupEventDetail.h"
#include "events/stars/StarCollectorScrollView.h"
#include "framework/core/controllers/QelAppController.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/time/TimeManager.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "framework/ui/controls/CommonButton.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/ScreenCover.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "framework/ui/rewards/RewardData.h"
#include "platform/data/Format.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "platform/ui/UiRect.h"
#include "server/api/Server.h"
#include "server/api/calls/Leavable.h"
#include "server/api/calls/Surely.h"
#include "server/model/ServerModel.h"
#include "server/records/events/GroupStarCollectorInfo.h"
#include "server/records/events/UserStarCollectorInfo.h"
#include "shell/calls/CoverCall.h"
#include "shell/features/LobbyFeature.h"
#include "shell/pages/Page.h"
#include "shell/ports/StageButtonPort.h"
#include "shell/rewards/PopupCommonReward.h"

namespace game
{
using platform::Format;
using platform::Routine;
using ProjectExtensions::Locale;
using QELCommon::Hash;
using QelExtensionMethod::IsNullOrEmpty;
using QelExtensionMethod::ToInt;

FIELDS(PopupStarCollector, BTN_Play, IMG_OpenCover, IMG_ClsoeCover, IMG_LittleStar, IMG_ManyStar,
       IMG_BottleLight, IMG_LFlower, IMG_RFlower, OBJ_BottleParticle, _endingParticle, ANI_Character,
       IMG_RankBG, TXT_Rank, TXT_StarCnt, TXT_MainTimer, OBJ_Empty, RTS_ScrollView, RTS_Bottom, _scrollView,
       _detailSprite, SCROLL_RECT_HEIGHT, BOTTOM_RECT_HEIGHT, OnInfo, OnClickClose)
TEMPLATE(PopupStarCollector, "Prefab/Popup/PopupStartCollector/PopupStarCollector")

void PopupStarCollector::OnCreated()
{
    QelPopup::OnCreated();
    QelAppController::Instance().Register(*this);
}

void PopupStarCollector::PrevOpen()
{
    QelPopup::PrevOpen();
    BTN_Play->TextButton = Locale("TEXT_PLAY");
    BTN_Play->OnButtonClickEvent.Subscribe(*this,
                                           [this](CommonButton*)
                                           {
                                               // Set before closing, because LastClose reads it to
                                               // tell this way out from the others.
                                               _isPlay = true;
                                               Close();
                                           });
    // Null if no such event runs. OnNewSecond then returns at once, so this opening has neither
    // countdown nor claim.
    _staticData = StarCollectorHelper::GetEnableEventData();
    // Comes before RefreshView, which takes the stars from the entry read here.
    RefreshData();
    RefreshView();
    // The handle is kept so that OnNewSecond can stop this load when the race ends.
    _loading = StartRoutine(Co_LoadData());
    OnNewSecond();
}

// His prize doesn't wait for the next second: until then he could play on without it.
void PopupStarCollector::PostOpen()
{
    QelPopup::PostOpen();
    OnNewSecond();
}

// ---- What it shows of the player

void PopupStarCollector::RefreshData()
{
    rewardDic = ServerStatics::EventReward::GetRewardDicById(StarCollectorHelper::EVENT_ID);
    _meData = ServerModel::Instance().user_star_collector_info();
    // Once true it stays true. After an offer the entry may still lack the reward, and reading it
    // again must not bring a second offer.
    _isRewared = _isRewared || (_meData && !IsNullOrEmpty(_meData->rewarded()));
}

void PopupStarCollector::RefreshView()
{
    constexpr float LIST_WIDTH = 690;
    constexpr float BOTTOM_WIDTH = 720;
    // Both areas grow by the same gap. With the default heights 620 and 665, a gap of 100 makes
    // them 720 and 765.
    const float gap = Page::RESOLUTION_VERTICAL_GAP();
    RTS_ScrollView->SetSize({LIST_WIDTH, gap + SCROLL_RECT_HEIGHT});
    RTS_Bottom->SetSize({BOTTOM_WIDTH, gap + BOTTOM_RECT_HEIGHT});
    // Without an entry the player has 0 stars.
    const int stars = _meData ? ToInt(_meData->star()) : 0;
    TXT_StarCnt->text = std::to_string(stars);
    ShowBottle(stars);
}

// The bottle is closed once the player has been paid.
void PopupStarCollector::ShowBottle(int stars)
{
    constexpr int MANY = 3;
    // Asks the entry and not _isRewared, so a reward that was offered but not yet noted as paid
    // leaves the bottle open.
    const bool isClosed = _meData && !IsNullOrEmpty(_meData->rewarded());
    const bool hasMany = stars >= MANY;
    // No star shows neither picture, 1 or 2 show the little one, and 3 or more the big one with
    // its light.
    IMG_LittleStar->SetActive(stars >= 1 && !hasMany);
    IMG_ManyStar->SetActive(hasMany);
    IMG_BottleLight->SetActive(hasMany);
    OBJ_BottleParticle->SetActive(hasMany && !isClosed);
    IMG_OpenCover->SetActive(!isClosed);
    IMG_ClsoeCover->SetActive(isClosed);
    IMG_LFlower->SetActive(isClosed);
    IMG_RFlower->SetActive(isClosed);
    _endingParticle->SetActive(isClosed);
    ANI_Character->Play(isClosed ? "idle2" : "idle1", true);
}

// Passes through three stages: the race runs, the race is over and its group must be loaded anew,
// and the place in that group is known and can be paid. One call takes a single branch, so the
// call that starts the reload doesn't claim as well.
void PopupStarCollector::OnNewSecond()
{
    if (!_staticData)
        return;
    const platform::TimeSpan left = _staticData->GetLeftTimeByEndTime();
    if (left > platform::TimeSpan{})
    {
        // Marks the group as one from before the end. A popup opened after the end never sets
        // this, as its first load already brings the closing places.
        _isOutdated = true;
        const std::string time = TimeManager::GetTimeString(left);
        TXT_MainTimer->text = left.Days() < 1 ? Format("{0} {1}", time, Locale("TEXT_REMAIN")) : time;
        return;
    }
    TXT_MainTimer->text = Locale("TEXT_TERM_FINISHED");
    // A different limit from the end of the race. While it leaves at least a whole second, the
    // popup stays open so that the prize can be claimed.
    if (TimeManager::WholeSeconds(_staticData->GetLeftTime()) < 1)
    {
        if (!SimpleLoading::IsActive()) // He may just be taking his prize.
            Close();
    }
    else if (std::exchange(_isOutdated, false))
    {
        // Forgets the old place first. Otherwise the next second could claim with it before the
        // new group is there.
        _meRank = 0;
        _loading.Stop(); // It would bring a place from before the end.
        _loading = StartRoutine(Co_LoadGroup());
    }
    else if (_meData && !_isRewared && _meRank > 0 && IsReady())
        ClaimReward();
}

// ---- The group

Routine PopupStarCollector::Co_LoadData()
{
    OBJ_Empty->SetActive(false);
    const bool isFirst = StarCollectorHelper::IsPlaying() && !StarCollectorHelper::IsExplained();
    co_await (isFirst ? Co_BeginSeason() : Co_LoadGroup());
}

// Only explains: no group is loaded, so _meRank stays 0. The device notes the explanation before
// the server is asked, so a failed call doesn't repeat it here.
Routine PopupStarCollector::Co_BeginSeason()
{
    OBJ_Empty->SetActive(true);
    IMG_RankBG->SetActive(false);
    ANI_Character->GetObject().SetActive(false);
    const ScreenCover cover = ScreenCover::ForAMoment(ScreenCover::DIMMED);
    AwaitedCallbacks answer;
    StarCollectorHelper::NoteExplanation(answer.Expect());
    co_await answer.WaitForGame();
}

Routine PopupStarCollector::Co_LoadGroup()
{
    if (StarCollectorHelper::HasFinalGroup())
    {
        // A final group changes no more, so it is shown at once from the model. It is ranked again
        // below to fill in names that have just come.
        RankGroup(true);
        AwaitedCallbacks named; // They may have been lost before.
        StarCollectorHelper::LoadNames(named.Expect());
        co_await named.WaitForGame();
        co_return RankGroup(true);
    }
    const ScreenCover cover = ScreenCover::ForAMoment(ScreenCover::DIMMED);
    AwaitedCallbacks ranked;
    // Nobody needs the answer once the popup is gone or closed, so the request is awaited only
    // until then.
    const auto isAwaited = [popup = platform::Ref(this)] { return popup && !popup->isClosed(); };
    StarCollectorHelper::GetGroupData(request::Leavable(ranked.Expect()).AwaitedWhile(isAwaited));
    co_await ranked.WaitForGame();
    RankGroup(ranked.HaveSucceeded());
    OnNewSecond(); // His prize doesn't wait for the next one.
}

// A group that can't be reached now shows as it was, but has no place for him: that may have changed, and his
// prize with it.
void PopupStarCollector::RankGroup(bool isReached)
{
    // Must be replaced before the scroll view is reset, since its cells look up their player in
    // this list by index.
    groupList = StarCollectorHelper::GetSortedGroupList();
    _meRank = isReached ? StarCollectorHelper::GetMeRank() : 0;
    TXT_Rank->text = _meRank > 0 ? Format(Locale("POPUP_STAR_TOURNAMENT_RANK"), _meRank) : "-";
    _scrollView->Reset(*this, isReached);
}

// ---- The reward

// The reward is offered once: a claim that fails waits for the next opening.
void PopupStarCollector::ClaimReward()
{
    // Set before anything is sent, or the next second would offer the reward again while this
    // claim is under way.
    _isRewared = true;
    // Copies season, group and rank now, so a later refresh can't change what is claimed. The
    // caller has checked that _meData is there.
    const auto claim = [season = ToInt(_meData->season()), group = ToInt(_meData->group_id()),
                        rank = _meRank](const request::Callback& ended)
    { Server::Instance().starcollector_reward(ended, season, group, rank); };
    const auto row = rewardDic.Find(_meRank);
    // A place without a reward row has nothing to show, but its claim is still sent.
    if (!row)
        return claim(CoverCall(*this, [](bool) {}));
    const std::string& goods = (*row)->reward_items1;
    const RewardData reward(goods);
    const auto refresh = [this](const HashtablePtr&)
    {
        RefreshData();
        RefreshView();
    };
    // A refusal is no news to the player: he will be offered the reward again.
    const auto claimQuietly = [claim](const request::Callback& ended)
    { claim(request::Surely([ended](bool) { ended(true); })); };
    // The refresh afterwards closes the bottle if the entry then says paid. It uses this popup, so
    // it is tied to its life.
    PopupCommonReward::Show(
        {.reward = goods,
         .desc = Format(Locale("POPUP_STAR_COLLECTOR_REWARD"), reward.name(), reward.reward_count),
         .claim = claimQuietly},
        platform::WhileAlive(this, refresh));
}

// ---- Buttons

void PopupStarCollector::OnInfo()
{
    PopupManager::Instance().ShowUnlessOpen<PopupEventDetail>(
        {}, Hash(PopupEventDetail::KEY_ICON_SPRITE, _detailSprite, PopupEventDetail::KEY_EVENT_DECS,
                 Locale("POPUP_EVENT_DETAIL_DESC")));
}

void PopupStarCollector::OnClickClose()
{
    LobbyFeature::RefreshIcon(ESideUIType::STAR_COLLECTOR);
    Close();
}

// The stage button is pressed only after the base class has finished closing, and only if the
// player left by the play button.
void PopupStarCollector::LastClose()
{
    QelPopup::LastClose();
    if (_isPlay)
        StageButtonPort::Current().Press();
}
}
