// What the home page plays and opens when the player arrives. Its routines run on the lobby, which stays
// active when the page doesn't.
#include "analytics/AnalyticsHelper.h"
#include "events/league/PopupOpenTopLeague.h"
#include "events/league/TopLeagueHelper.h"
#include "framework/core/controllers/QelAppController.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/controls/TouchUtil.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/ScreenCover.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "lobby/home/PageAdventureManager.h"
#include "lobby/home/SideHomeUI.h"
#include "lobby/home/StageButton.h"
#include "lobby/rewards/ChestStarView.h"
#include "lobby/scene/LobbyScene.h"
#include "lobby/stage/start/PopupGameStart.h"
#include "platform/ui/Button.h"
#include "platform/ui/Pointers.h"
#include "puzzle/model/state/IGDataResult.h"
#include "server/model/ServerModel.h"
#include "server/statics/story/Episode.h"
#include "server/statics/story/EpisodeComment.h"
#include "server/statics/story/EpisodeCutscene.h"
#include "shell/features/LobbyFeature.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/story/feed/PopupSnsEpisode.h"
#include "tutorial/story/feed/SnsAlarmAnim.h"

namespace game
{
using platform::Ref;
using platform::Routine;
using QELCommon::Hash;
using namespace ServerStatics;

namespace
{
constexpr float UNTIL_FEATURES_KNOW = 0.1f; // that the player is here, and have queued their popups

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

// What was meant with a tap that the covered page did not hear. Whatever is new on the screen comes first.
void PassOn(platform::Vec2 tap)
{
    const platform::Object* hit = platform::Pointers::FindAt(tap);
    auto* button = hit ? hit->GetInParents<platform::Button>() : nullptr;
    if (button && button->GetObject().IsInside(LobbyScene::Instance()->GetObject()) &&
        !SnsAlarmAnim::IsPlaying())
        button->Click();
}

// For popups after which the page may have to show another picture: it looks once they have closed.
QelPopup::Closed UpdatingEpisode(PageAdventureManager& home)
{
    return [page = Ref(&home)](const HashtablePtr&)
    {
        if (page)
            page->UpdateEpisode();
    };
}
}

// ---- Animations

void PageAdventureManager::HearEarlyTap()
{
    if (TouchUtil::WasPressed())
        _earlyTap = TouchUtil::GetTouch0()->RawTouch.position;
}

Routine PageAdventureManager::Co_InLobbyAnimaions()
{
    LobbyScene& lobby = *LobbyScene::Instance();
    const std::optional<platform::Vec2> earlyTap = std::exchange(_earlyTap, std::nullopt);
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
    if (earlyTap)
    {
        co_await platform::Seconds(UNTIL_FEATURES_KNOW);
        Skip(*earlyTap);
    }
    while (!_isAnimSkip && !_animList.empty())
    {
        Routine next = std::move(_animList.front());
        _animList.pop_front();
        co_await std::move(next);
    }
    if (!std::exchange(_isAnimSkip, true))
        lobby.StartRoutine(LobbyAnimComplete());
}

void PageAdventureManager::OnLobbyAnimSkip()
{
    if (const auto touch = TouchUtil::GetTouch0())
        Skip(touch->RawTouch.position);
}

// Also the last animation can be skipped, and none twice.
void PageAdventureManager::Skip(platform::Vec2 tap)
{
    if (IsTutorialDue() || std::exchange(_isAnimSkip, true))
        return;
    LobbyScene& lobby = *LobbyScene::Instance();
    lobby.SkipLobbyAnimations();
    chestStar->SkipAnim();
    for (Routine& animation : std::exchange(_animList, {}))
        lobby.StartRoutine(std::move(animation));
    lobby.StartRoutine(LobbyAnimComplete());
    PassOn(tap);
}

// ---- What follows them

// The icons add their popups to the list when they hear of the arrival. Where nothing moves, that is later.
Routine PageAdventureManager::LobbyAnimComplete()
{
    // The coins of the clear fly once the page is free: behind the feed's letter nobody would see them.
    const ScreenCover cover(ScreenCover::UNSEEN);
    while (LobbyScene::Instance()->IsProgressChange() || QelAppController::Instance().HasNews())
        co_await platform::NextFrame();
    ShowWhatIsNew();
    while (SnsAlarmAnim::IsPlaying() && PopupManager::Instance().hasNoPopup())
        co_await platform::NextFrame();
    SimpleLoading::Hide(true);
}

void PageAdventureManager::ShowWhatIsNew()
{
    const bool hasFeedAlarm = CheckFeedAlarm();
    if (IGData::Result::ResultType == "clear" && Episode::CheckUpdate())
        return;
    if (ShowLeagueOpening())
        return;
    if (const HashtablePtr news = hasFeedAlarm ? NewEpisodeInFeed() : RewardInFeed())
        AnnounceFeed(news, hasFeedAlarm);
    else
        UpdateEpisode();
}

bool PageAdventureManager::CheckFeedAlarm() const
{
    constexpr int FEED_OPENS_AT = 3;
    const auto episode = Episode::GetEpisodeByStage(CurrentStage());
    if (episode && episode->episode_num > _curEpicNum)
        return true;
    if (CurrentStage() != FEED_OPENS_AT) // a scene that broke off is still due
        return EpisodeCutscene::CheckCutsceneCondition(CurrentStage(), ECutsceneType::None);
    AnalyticsHelper::InitFunnel("ep_unlock");
    return true;
}

// Each season is announced once.
bool PageAdventureManager::ShowLeagueOpening()
{
    constexpr std::string_view KEY = "SHOW_TOP_LEAGUE_OPEN";
    const int64_t season = TopLeagueHelper::Season();
    int64_t shown = 0;
    if (TopLeagueHelper::IsEndTopLeague() ||
        (UserConfig::Instance().TryGetValue(KEY, shown) && shown == season))
        return false;
    UserConfig::Instance().SetKey(KEY, season);
    PopupManager::Instance().Show<PopupOpenTopLeague>({}, UpdatingEpisode(*this));
    return true;
}

HashtablePtr PageAdventureManager::NewEpisodeInFeed() const
{
    if (_curEpicNum == -1 || !EpisodeCutscene::CheckCutsceneCondition(CurrentStage(), ECutsceneType::None))
        return nullptr;
    return Hash(PopupSnsEpisode::KEY_OPEN_EPISODE, true);
}

HashtablePtr PageAdventureManager::RewardInFeed()
{
    const int comment = EpisodeComment::GetRewardIdByStage(CurrentStage());
    if (comment == -1)
        return nullptr;
    return Hash(PopupSnsEpisode::KEY_ENABLE_REWARD, true, PopupSnsEpisode::KEY_REWARD_SNS_ID, comment);
}

void PageAdventureManager::AnnounceFeed(const HashtablePtr& news, bool isNewEpisode)
{
    const auto openFeed = [news, closed = UpdatingEpisode(*this)]
    {
        if (!PopupManager::Instance().Has(typeid(PopupSnsEpisode)))
            PopupSnsEpisode::OpenPopup(closed, news);
    };
    SnsAlarmAnim::Show(openFeed, isNewEpisode);
}

// What waited for the tutorial may show, unless that has led him into a stage.
void PageAdventureManager::OnTutorialEnd()
{
    const LobbyScene& lobby = *LobbyScene::Instance();
    const bool isLeaving = lobby.IsProgressChange() || PopupManager::Instance().Has(typeid(PopupGameStart));
    if (!isLeaving && lobby.CurrSceneType() == EScene::LOBBY && lobby.CurrentPageType() == EPageType::HOME)
        OnShowEventPopups();
}

void PageAdventureManager::OnShowEventPopups()
{
    for (const EEventPopup popup : std::exchange(LobbyScene::Instance()->showEventPopupList, {}))
    {
        if (LobbyFeature* feature = LobbyFeature::WithPopup(popup))
            feature->OpenPopup();
    }
}
}
