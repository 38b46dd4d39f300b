// What the home page plays and opens when the player arrives. Its routines run on the lobby, which stays
// active when the page doesn't.
#include "analytics/AnalyticsHelper.h"
#include "events/TopLeagueHelper.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupSimple.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "lobby/home/PageAdventureManager.h"
#include "lobby/home/SideHomeUI.h"
#include "lobby/home/StageButton.h"
#include "lobby/rewards/ChestStarView.h"
#include "lobby/rewards/PopupReview.h"
#include "lobby/scene/LobbyScene.h"
#include "puzzle/model/state/IGDataResult.h"
#include "server/model/ServerModel.h"
#include "server/statics/story/Episode.h"
#include "server/statics/story/EpisodeComment.h"
#include "server/statics/story/EpisodeCutscene.h"
#include "tutorial/SnsAlarmAnim.h"
#include "tutorial/TutorialManager.h"

namespace game
{
using platform::Ref;
using platform::Routine;
using namespace ServerStatics;

namespace
{
int CurrentStage()
{
    return ServerModel::Instance().currentStage();
}

bool IsTutorialDue()
{
    using enum TutorialManager::StartType;
    TutorialManager& tutorials = TutorialManager::Instance();
    return tutorials.CheckTutorial(AutoStart, CurrentStage(), false) ||
           tutorials.CheckTutorial(LobbyTutorial, CurrentStage(), false);
}

void OfferTalents()
{
    const auto turnToVersus = []
    {
        PopupManager::Instance().Clear();
        LobbyScene::Instance()->OnMoveScreen(EPageType::BLITZ);
    };
    PopupSimple::ConfirmOneButton(ProjectExtensions::Locale("UNLOCK_ABILITY_DESC"), turnToVersus, {}, {},
                                  true, "TEXT_MOVE");
}
}

// ---- Animations

Routine PageAdventureManager::Co_InLobbyAnimaions()
{
    LobbyScene& lobby = *LobbyScene::Instance();
    if (lobby.CurrentPageType() != EPageType::HOME)
        co_return;
    _isAnimSkip = false;
    SimpleLoading::Show(0, nullptr,
                        [page = Ref<PageAdventureManager>(this)]
                        {
                            if (page)
                                page->OnLobbyAnimSkip();
                        });
    _animList.clear();
    _animList.push_back(chestStar->OnLobbyAnimation());
    _animList.push_back(_sideHomeUI->Co_InLobbyAnimaion());
    _animList.push_back(_stageButton->OnLobbyAnimation());
    while (!_animList.empty())
    {
        Routine next = std::move(_animList.front());
        _animList.pop_front();
        co_await std::move(next);
        if (_isAnimSkip)
            co_return;
    }
    lobby.StartRoutine(LobbyAnimComplete());
}

void PageAdventureManager::OnLobbyAnimSkip()
{
    if (IsTutorialDue() || _animList.empty())
        return;
    LobbyScene& lobby = *LobbyScene::Instance();
    lobby.SkipLobbyAnimations();
    _isAnimSkip = true;
    chestStar->SkipAnim();
    for (Routine& animation : std::exchange(_animList, {}))
        lobby.StartRoutine(std::move(animation));
    lobby.StartRoutine(LobbyAnimComplete());
}

// ---- What follows them

Routine PageAdventureManager::LobbyAnimComplete()
{
    while (LobbyScene::Instance()->IsProgressChange())
        co_await platform::NextFrame();
    ShowWhatIsNew();
    SimpleLoading::Hide(true);
}

void PageAdventureManager::ShowWhatIsNew()
{
    const bool hasFeedAlarm = HasFeedAlarm();
    if (IGData::Result::ResultType == "clear" && Episode::CheckUpdate())
        return;
    if (ShowLeagueOpening())
        return;
    const bool isWorthTelling = hasFeedAlarm ? _curEpicNum != -1 && EpisodeCutscene::CheckCutsceneCondition(
                                                                        CurrentStage(), ECutsceneType::None)
                                             : EpisodeComment::GetRewardIdByStage(CurrentStage()) != -1;
    if (isWorthTelling)
        AnnounceFeed(hasFeedAlarm);
    else
        UpdateEpisode();
}

bool PageAdventureManager::HasFeedAlarm() const
{
    constexpr int FEED_OPENS_AT = 3;
    const auto episode = Episode::GetEpisodeByStage(CurrentStage());
    if (episode && episode->episode_num > _curEpicNum)
        return true;
    if (CurrentStage() != FEED_OPENS_AT)
        return false;
    AnalyticsHelper::InitFunnel("ep_unlock");
    return true;
}

// Once a season. The league has no popup for it yet, so its picture follows at once.
bool PageAdventureManager::ShowLeagueOpening()
{
    constexpr std::string_view KEY = "SHOW_TOP_LEAGUE_OPEN";
    const int64_t season = TopLeagueHelper::Season();
    int64_t shown = 0;
    if (TopLeagueHelper::IsEndTopLeague() ||
        (UserConfig::Instance().TryGetValue(KEY, shown) && shown == season))
        return false;
    UserConfig::Instance().SetKey(KEY, season);
    UpdateEpisode();
    return true;
}

// The feed has no popup yet that would open between the two.
void PageAdventureManager::AnnounceFeed(bool isNewEpisode)
{
    SnsAlarmAnim::Show(
        [page = Ref<PageAdventureManager>(this)]
        {
            if (page)
                page->UpdateEpisode();
        },
        isNewEpisode);
}

// The other kinds belong to events that the game doesn't have yet.
void PageAdventureManager::OnShowEventPopups()
{
    for (const EEventPopup popup : std::exchange(showEventPopupList, {}))
    {
        if (popup == EEventPopup::APP_REVIEW)
            PopupManager::Instance().Reserve<PopupReview>();
        else if (popup == EEventPopup::ROYAL_SKILL)
            OfferTalents();
    }
}
}
