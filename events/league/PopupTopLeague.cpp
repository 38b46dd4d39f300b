/*
 * Fetches a league group, lists it with a countdown and pays the season's reward. ShowSeason loads
 * the group before it opens the popup. From then on PostOpen and the passing seconds call
 * CheckReward, which offers the reward popup once; closing that leads to the claim, and a paid
 * claim to the season's note being marked as taken. The popup takes its season and reward state
 * from that note, while loadedGroup, shared by the static methods, remembers whether the model
 * holds a finished season's group.
 */
#include "events/league/PopupTopLeague.h"

#include "events/PopupEventDetail.h"
#include "events/league/LeagueTrophy.h"
#include "events/league/PopupTopLeagueReward.h"
#include "events/league/TopLeagueRankScrollView.h"
#include "framework/core/controllers/QelAppController.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/time/TimeManager.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/Global.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "platform/ui/UiRect.h"
#include "server/api/Server.h"
#include "server/api/calls/Leavable.h"
#include "server/api/calls/Unseen.h"
#include "server/model/ServerModel.h"
#include "server/records/events/TopLeagueRankInfo.h"
#include "server/records/events/TopLeagueUserInfo.h"
#include "shell/calls/CoverCall.h"
#include "shell/lobby/Lobby.h"
#include "shell/pages/Page.h"
#include "shell/rank/RankedPlayers.h"
#include "shell/rewards/GrantedRewards.h"

namespace game
{
using QELCommon::Hash;

FIELDS(PopupTopLeague, IMG_Trophy, ANI_Trophy, _skelTopLeague, TXT_Timer, TXT_Day, TXT_End, _scrollView,
       RTS_ScrollView, _detailSprite, SCROLL_RECT_HEIGHT, OnInfo)
TEMPLATE(PopupTopLeague, "Prefab/Popup/PopupTopLeague")

namespace
{
// The group in the model.
struct LoadedGroup
{
    int64_t finalOf = 0; // The season, if the group changes no more.
    bool hasNames = false;
};
platform::SessionGlobal<LoadedGroup> loadedGroup;
}

void PopupTopLeague::ShowSeason(int64_t season, const std::function<void()>& failed)
{
    const auto loaded = [failed](bool success)
    {
        // LoadGroup reports failure only if the group itself didn't come, so `failed` doesn't run
        // because of the names.
        if (success)
            PopupManager::Instance().Show<PopupTopLeague>();
        else if (failed)
            failed();
    };
    LoadGroup(season, request::Leavable(CoverCall(*Lobby::Instance(), loaded)));
}

void PopupTopLeague::LoadGroup(int64_t season, const request::Callback& loaded)
{
    int64_t endedSeason = 0;
    // Decided before the request leaves: a group asked for while the season still ran isn't taken
    // as final, even if the season ends before the answer arrives.
    const bool isFinal = TopLeagueHelper::IsNeedUIReward(endedSeason) && endedSeason == season;
    const auto ended = [season, isFinal, loaded](bool success)
    {
        if (!success)
            return loaded(false);
        *loadedGroup = {.finalOf = isFinal ? season : 0};
        std::vector<std::string> players;
        std::vector<std::string> guilds;
        for (const auto& member : ServerModel::Instance().top_league_rank_info_list())
        {
            players.push_back(member->user_id());
            guilds.push_back(member->family_info_id());
        }
        const auto named = [loaded, season](bool)
        {
            // While season 7 runs, finalOf is 0, and 0 == 7 leaves hasNames false, so
            // HasFinalGroup(7) says no. After the end 7 == 7 sets it.
            loadedGroup->hasNames |= loadedGroup->finalOf == season; // Else another has come meanwhile.
            loaded(true);
        };
        RankedPlayers::Load(players, guilds, named);
    };
    Server::Instance().topleague_group(loaded.HeardBy(ended), season);
}

bool PopupTopLeague::HasFinalGroup(int64_t season)
{
    return loadedGroup->finalOf == season && loadedGroup->hasNames;
}

void PopupTopLeague::OnCreated()
{
    QelPopup::OnCreated();
    // Brings the calls of OnNewSecond, on which the countdown and a reward falling due while the
    // popup is open depend.
    QelAppController::Instance().Register(*this);
}

void PopupTopLeague::PrevOpen()
{
    constexpr float LIST_WIDTH = 690;
    QelPopup::PrevOpen();
    _staticData = TopLeagueHelper::GetEnableEventData(TopLeagueHelper::EVENT_ID);
    // Has to be filled before ShowGroup, which looks up the player's reward in it by rank.
    rewardDic = ServerStatics::EventReward::GetRewardDicById(TopLeagueHelper::EVENT_ID);
    // The list takes up the page's extra height: with 550 and a gap of 100 it becomes 650 high.
    RTS_ScrollView->SetSize({LIST_WIDTH, Page::RESOLUTION_VERTICAL_GAP() + SCROLL_RECT_HEIGHT});

    ShowGroup();
    // Without a note _rewarded keeps its initial true, so a player whose season was never noted is
    // offered nothing.
    if (const auto reward = TopLeagueHelper::GetSeasonReward())
    {
        _season = reward->season;
        _rewarded = reward->isTaken;
    }
    ShowTimeLeft();
    _skelTopLeague->Play("idle", true);
    ShowLeagueTrophy(*ANI_Trophy, *IMG_Trophy);
}

void PopupTopLeague::ShowGroup()
{
    // Resetting the list also yields the player's rank. Only the first item of that rank's row is
    // kept; if there is none, a default RewardData takes its place.
    _myRank = _scrollView->Reset(*this);
    const auto row = rewardDic.Find(_myRank);
    const std::vector<RewardData> rewards = RewardData::ParseItemIDs(row ? (*row)->reward_items1 : "", true);
    _myRewardData = rewards.empty() ? RewardData() : rewards.front();
    // Remembers whether the league was already over when this list was drawn. If not, CheckReward
    // has to fetch the group again before it pays.
    _isFinal = TopLeagueHelper::IsEndTopLeague();
}

void PopupTopLeague::PostOpen()
{
    QelPopup::PostOpen();
    // Waits until the popup has opened, because the check may put another one on top.
    CheckReward();
}

// ---- The season's end

void PopupTopLeague::OnNewSecond()
{
    ShowTimeLeft();
    if (IsReady())
        CheckReward();
}

void PopupTopLeague::ShowTimeLeft()
{
    const platform::TimeSpan left =
        _staticData ? _staticData->GetLeftTimeByEndTime() : platform::TimeSpan{-1};
    // A league without a row shows the end label. With one, 0 whole seconds still show the timer.
    const bool runs = _staticData && TimeManager::WholeSeconds(left) >= 0;
    const bool isLong = runs && left.Days() >= 1;
    TXT_Timer->GetObject().SetActive(runs && !isLong);
    TXT_Day->GetObject().SetActive(isLong);
    TXT_End->GetObject().SetActive(!runs);
    if (runs)
        (isLong ? TXT_Day : TXT_Timer)->text = TimeManager::GetTimeString(left);
}

// Each popup offers the reward once. If the season has ended below it, others may have passed the player
// meanwhile.
void PopupTopLeague::CheckReward()
{
    // There are two ways to a reward: the league is over and Season still gives the noted season,
    // or the reward event is on for it. With 7 noted, a Season of 0 or 8 leaves only the second.
    const bool hasEnded = TopLeagueHelper::IsEndTopLeague() && _season == TopLeagueHelper::Season();
    if (_rewarded || (!hasEnded && !TopLeagueHelper::IsUIShowTopLeague()))
        return;
    // Set before anything is sent, because OnNewSecond comes back here and would offer the reward
    // again while the answer is under way.
    _rewarded = true;
    if (_isFinal)
        return TopLeagueReward();
    const auto ended = [this](bool success)
    {
        if (!success)
            return; // The reward waits for the next time.
        // Renews _myRank and _myRewardData, which the reward popup and the claim both use, so it
        // has to come first.
        ShowGroup();
        TopLeagueReward();
    };
    Server::Instance().topleague_group(request::Leavable(CoverCall(*this, ended)), _season);
}

void PopupTopLeague::TopLeagueReward()
{
    // The claim goes out when the reward popup closes, not when it opens.
    const auto closed = platform::WhileAlive(this, [this](const HashtablePtr&) { ClaimReward(); });
    PopupManager::Instance().Show<PopupTopLeagueReward>(
        {}, closed,
        Hash(PopupTopLeagueReward::KEY_REWARD, _myRewardData, PopupTopLeagueReward::KEY_RANK, _myRank));
}

void PopupTopLeague::ClaimReward()
{
    // A place without a reward needs no claim, but the season is still marked, so it isn't offered
    // next time.
    if (_myRewardData.name().empty())
        return SetRewardTaken();
    const auto ended = [this](bool success)
    {
        if (!success)
            return OnClaimFailed();
        // The season is marked only after a successful claim. Marked earlier, a failed claim could
        // not be offered again.
        TakeGranted();
        SetRewardTaken();
    };
    Server::Instance().topleague_reward(CoverCall(*this, ended), _season, _myRank);
}

// An earlier claim may have been paid although its answer was lost. Else the reward waits for the next time.
void PopupTopLeague::OnClaimFailed()
{
    const auto ended = [this](bool success)
    {
        // A filled `rewarded` in the fresh record shows that the claim was paid, so just the note
        // has to catch up.
        const auto record = ServerModel::Instance().top_league_user_info();
        if (success && record && !QelExtensionMethod::IsNullOrEmpty(record->rewarded()))
            SetRewardTaken();
    };
    Server::Instance().topleague(request::Unseen(CoverCall(*this, ended)), _season);
}

void PopupTopLeague::SetRewardTaken()
{
    // The answer can be ignored here: SetSeasonReward writes the taken mark on the device before
    // it asks the server.
    TopLeagueHelper::SetSeasonReward({.season = _season, .isTaken = true}, CoverCall(*this, [](bool) {}));
}

void PopupTopLeague::OnInfo()
{
    PopupManager::Instance().ShowUnlessOpen<PopupEventDetail>(
        {}, Hash(PopupEventDetail::KEY_ICON_SPRITE, _detailSprite, PopupEventDetail::KEY_EVENT_DECS,
                 ProjectExtensions::Locale("TOP_LEAGUE_DETAIL_DESC")));
}
}
