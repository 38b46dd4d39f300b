// What happens each time that the player arrives: after start-up, and after every game.
#include "analytics/AnalyticsHelper.h"
#include "assets/sound/SoundManager.h"
#include "assets/webimage/UrlImageLoader.h"
#include "events/streak/WinningHelper.h"
#include "framework/core/controllers/QelAppController.h"
#include "framework/ui/popups/ScreenCover.h"
#include "lobby/home/PageAdventureManager.h"
#include "lobby/home/StageButton.h"
#include "lobby/scene/LobbyScene.h"
#include "lobby/shop/PageShop.h"
#include "platform/device/Display.h"
#include "platform/input/Input.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/ports/TutorialPort.h"
#include "shell/bars/BottomUI.h"
#include "shell/bars/GoodsTopUI.h"
#include "shell/curtain/SceneLoading.h"
#include "shell/features/LobbyFeature.h"
#include "shell/pages/HorizontalScrollSnap.h"

namespace game
{
using platform::NextFrame;
using platform::Routine;

namespace
{
// Reports a game only if it ended as "clear" or "fail"; with any other result, the arrival goes on
// at once. The outcome is settled before the frame's pause, but the stage number and the continues
// are read after it, so they have to last that long.
Routine Co_ReportLastGame()
{
    using Result = IGData::Result;
    const std::string result = Result::ResultType;
    if (result != "clear" && result != "fail")
        co_return;
    const bool isCleared = result == "clear";
    QelAppController::Instance().FinishInGame(isCleared, false);
    co_await NextFrame();
    if (isCleared)
        AnalyticsHelper::SendIngameClear(Result::StageNumber, Result::ContinueCount);
    else
        AnalyticsHelper::SendIngameFailure(Result::StageNumber);
}
}

// Co_Initialize awaits this before it turns to waiting switches. The last game is reported first,
// then the pages get their data, and only then are icons and bars brought up to date.
Routine LobbyScene::Co_LobbyEnterSchedules()
{
    SoundManager::Instance().Play("bgm_lobby", ESOUND_TYPE::BGM);
    platform::Display::Current().KeepAwake(false);
    platform::Input::SetMultiTouch(false);
    dueList.Arrive();
    co_await Co_ReportLastGame();
    co_await Co_SetUpPages();

    LobbyFeature::RefreshIcon(ESideUIType::ALL);
    BottomUI->SelectedNaviButton(CurrentPageType());
    PageOf(EPageType::SHOP).Get<PageShop>()->Refresh(); // Midnight may have brought free coins.
    // A feature that takes over gets the stage button filled, but the curtain isn't raised here,
    // nor are the lobby's animations played.
    if (std::ranges::any_of(LobbyFeature::All(), &LobbyFeature::TakesOverArrival))
        PageHome->stageButton().ShowCurrentStage();
    else
        co_await Co_OpenToPlayer();
    TopUI->CheckNewMessage();
    UrlImageLoader::Instance().DestroyTextureAll();
}

Routine LobbyScene::Co_SetUpPages()
{
    for (const Page* page : _pageHelper.Pages())
        page->GetObject().SetActive(true);
    // While this is set, LobbyRefresh doesn't wait for the player to look at a page. Otherwise the
    // fetch could wait for a page while the arrival waits for the fetch.
    _isPageLoading = true;
    _pageHelper.ForgetVisible();
    QelAppController::Instance().ReadyToEnterLobby();
    co_await Co_EventUpdateData();
    // Comes after the fetch, since new data may change what is locked.
    CheckLocks();
    co_await Co_StageDataLoad();
    while (!std::ranges::all_of(_pageHelper.Pages(), &Page::Initialized) || !ScrollSnap().Initialized())
        co_await NextFrame();

    co_await PageHome->Co_PreloadEpisode();
    // At the first arrival only; _isInitialize stays true afterwards.
    if (!_isInitialize)
    {
        PageHome->UpdateEpisode();
        PageHome->stageButton().ShowCurrentStage();
    }
    _isInitialize = true;
    _isPageLoading = false;
}

void LobbyScene::CheckLocks()
{
    // Pages first, for the bar is handed them with their locks checked.
    for (Page* page : _pageHelper.Pages())
        page->CheckPageUnLock();
    BottomUI->CheckLocks(_pageHelper.Pages());
}

// LobbyRefresh fills the stage button's data before it calls this, so the button is drawn from
// what has just come.
void LobbyScene::ShowRefreshed()
{
    CheckLocks();
    LobbyFeature::RefreshIcon(ESideUIType::ALL);
    PageHome->stageButton().ShowCurrentStage();
    PageHome->stageButton().PlayIdleStageButton(WinningHelper::GetWinCnt());
    TopUI->CheckNewMessage();
    PageOf(EPageType::SHOP).Get<PageShop>()->Refresh();
    BottomUI->checkAlarm(_pageHelper.Pages());
    dueList.AskAgain();
}

// Stops waiting for a tutorial as soon as a switch is queued: the switch can't begin before this
// returns, and the tutorial may need it to go on.
Routine LobbyScene::Co_OpenToPlayer()
{
    ScreenCover cover(ScreenCover::UNSEEN);
    const platform::RoutineHandle hiding = StartRoutine(SceneLoading::Hide());
    bool isSeen = false; // The curtain has opened a few frames before it has gone.
    while (hiding.IsRunning())
    {
        // Once true it stays true, even if IsOpening is false again in later frames.
        isSeen |= SceneLoading::IsOpening();
        if (isSeen)
            PageHome->HearEarlyTap();
        co_await NextFrame();
    }
    // Once more for the last frame, before the cover is lifted.
    PageHome->HearEarlyTap();
    cover.Lift();
    QelAppController::Instance().EnteredLobby();
    co_await Co_Beside(Co_InLobbyAnimaions());
    // A tutorial may lead into a game, whose turn comes after this.
    while (TutorialPort::Current().IsPlayingTutorial() && _nextSwitches.empty())
        co_await NextFrame();
}

Routine LobbyScene::Co_InLobbyAnimaions()
{
    // The handle is kept so that SkipLobbyAnimations can stop the home page's part.
    _homeAnim = StartRoutine(PageHome->Co_InLobbyAnimaions());
    co_await _homeAnim;
    for (Page* page : _pageHelper.Pages())
    {
        if (page != PageHome.Get())
            co_await Co_Beside(page->Co_InLobbyAnimaions());
    }
}

void LobbyScene::SkipLobbyAnimations()
{
    _homeAnim.Stop();
    // Cleared as well, or CanChangeTo would go on refusing every scene.
    _isProgressChange = false;
}
}
