/*
 * Turns the pager's raw signals into the lobby's own: the page it turns to, the page it has
 * reached, and the page the player can use now. FollowPager links the two, and until it has run
 * both page streams stay silent. The lobby enters itself as the instance when created and
 * withdraws when destroyed, so static callers test for it first.
 */
#include "shell/lobby/Lobby.h"

#include "framework/core/settings/EScene.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/ScreenCover.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "platform/draw/Canvas.h"
#include "platform/draw/output/Screen.h"
#include "platform/scene/Global.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/UiRect.h"
#include "puzzle/ports/TutorialPort.h"
#include "shell/curtain/SceneLoading.h"
#include "shell/pages/HorizontalScrollSnap.h"

namespace game
{
using platform::Ref;

FIELDS(Lobby, _lobbyUI, _scrollSnap, HUDCanvas)

namespace
{
platform::Global<Ref<Lobby>> currentLobby;
}

Lobby* Lobby::Instance()
{
    return currentLobby->Get();
}

void Lobby::GoToShopPage()
{
    if (Lobby* lobby = Instance())
        lobby->OnMoveScreen(EPageType::SHOP);
    PopupManager::Instance().Clear();
}

void Lobby::OnCreated()
{
    *currentLobby = this;
}

void Lobby::OnDestroyed()
{
    *currentLobby = nullptr;
}

// ---- Pages

EPageType Lobby::CurrentPageType() const
{
    return _scrollSnap->CurrentPageType();
}

bool Lobby::IsAt(EPageType page)
{
    const Lobby* lobby = Instance();
    return lobby && lobby->CurrentPageType() == page;
}

void Lobby::FollowPager()
{
    // The next frame would be too late for a page that has just slid in.
    _scrollSnap->Scrolled.Subscribe(*this, [this](int) { _pageHelper.UpdatePage(); });
    // The pager announces its target again in each frame of an approach, and Distinct drops these
    // repeats. Pairs needs two values, so the first page sends nothing. A turn from HOME to SHOP
    // arrives as (2, 0).
    _scrollSnap->WillPageChange.Distinct().Pairs().Subscribe(*this,
                                                             [this](const std::pair<int, int>& turn)
                                                             {
                                                                 std::tie(_prevPage, _targetPage) = turn;
                                                                 _pageTurns.Send(_targetPage);
                                                             });
}

platform::Stream<int> Lobby::DidPageChanged()
{
    // After the turn (2, 0) only 0 passes. Before any turn the target is -1, so the arrival at the
    // starting page is dropped.
    return _scrollSnap->DidPageChanged.Where(
        [this](int page) { return page >= 0 && page == _targetPage && page != _prevPage; });
}

void Lobby::OnMoveScreen(EPageType page, const HashtablePtr& param, std::function<void()> moved)
{
    _scrollSnap->GoToScreen(PageIndex(page), param);
    if (moved)
        StartRoutine(Co_WaitingScrollMove(std::move(moved)));
}

platform::Routine Lobby::Co_WaitingScrollMove(std::function<void()> moved)
{
    ScreenCover cover(ScreenCover::UNSEEN);
    cover.LiftAfter(1);
    // A drag also ends the approach, so the callback may run before the page is reached.
    while (_scrollSnap->IsLerp())
        co_await platform::NextFrame();
    cover.Lift();
    if (moved)
        moved();
}

EPageType Lobby::PageInUse() const
{
    const PopupManager& popups = PopupManager::Instance();
    const bool isCovered = !popups.hasNoPopup() || popups.IsActiveXPromoPopup() ||
                           SimpleLoading::IsActive() || SceneLoading::IsActive() ||
                           TutorialPort::Current().IsPlayingTutorial();
    const bool isThere = _isInitialize && !_isProgressChange && _currSceneType == EScene::LOBBY;
    // Both tests are needed: a drag moves the content with no approach running, and an approach
    // can pass right over the place of a page in between.
    const bool rests = !_scrollSnap->isMove() && !_scrollSnap->IsLerp();
    return isThere && rests && !isCovered ? CurrentPageType() : EPageType::NONE;
}

void Lobby::SetVisibleLobby(bool visible)
{
    _lobbyUI->SetActive(visible);
    HUDCanvas->GetObject().SetActive(visible);
}

float Lobby::GetPageRatio() const
{
    // A pager 1920 units high on a screen of 2400 pixels gives 0.8.
    return platform::UiRect::On(_scrollSnap->GetObject()).Height() / platform::Screen::Size().y;
}
}
