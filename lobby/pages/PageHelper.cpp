/*
 * Keeps the lobby's pages in step with its scroll snap. UpdatePage compares the snap with what it
 * saw last and switches pages on or off, while OnPageEvent brings the bottom bar up to date. A
 * page can also be reserved and moved to later. Initialize has to run first, since the other
 * methods use the lobby and the pages that it stores.
 */
#include "lobby/pages/PageHelper.h"

#include "framework/core/behaviours/SceneExtension.h"
#include "framework/core/text/QELCommon.h"
#include "guild/page/PageFamilyManager.h"
#include "lobby/home/PageAdventureManager.h"
#include "lobby/rank/PageRank.h"
#include "lobby/rewards/ChestStarView.h"
#include "lobby/scene/LobbyScene.h"
#include "lobby/shop/PageShop.h"
#include "shell/bars/BottomUI.h"
#include "shell/pages/HorizontalScrollSnap.h"
#include "versus/page/PageBlitz.h"

namespace game
{
using TransformExtention::SetActive;

void PageHelper::Initialize(LobbyScene& lobby)
{
    _lobby = &lobby;
    // The order has to match the snap's page indexes, as SetPageVisible compares them with places
    // in this array.
    _pageArray = {lobby.PageShop.Get(), lobby.PageBlitz.Get(), lobby.PageHome.Get(), lobby.PageFamily.Get(),
                  lobby.PageRank.Get()};
}

void PageHelper::UpdatePage()
{
    if (_lobby->IsPageLoading())
        return;
    const HorizontalScrollSnap& snap = _lobby->ScrollSnap();
    if (snap.visibleIndex() == _visibleIndex && snap.isMove() == _isMove)
        return;
    _visibleIndex = snap.visibleIndex();
    _isMove = snap.isMove();
    SetPageVisible(_visibleIndex, _isMove);
}

void PageHelper::SetPageVisible(int index, bool isMoving)
{
    // During a move the right neighbour shows as well: index 2 gives pages 2 and 3 while moving,
    // and page 2 alone at rest.
    for (int i = 0; i < PAGE_COUNT; ++i)
        SetActive(_pageArray[i], i == index || (isMoving && i == index + 1));
    // Comes after the loop, because the chest follows the state that the home page has just been
    // given.
    const PageAdventureManager& home = *_lobby->PageHome;
    SetActive(home.chestStar.Get(), home.GetObject().IsActiveSelf());
}

void PageHelper::OnPageEvent(int page, const HashtablePtr&)
{
    if (page == _prevPage)
        return;
    if (page == PageIndex(EPageType::SHOP))
        _lobby->PageShop->SetPageScene(QELCommon::Hash("KEY_SIMPLE", true, "KEY_LOCAETE", -1));
    BottomUI& bar = *_lobby->BottomUI;
    bar.SelectedNaviButton(static_cast<EPageType>(page));
    bar.checkAlarm(_pageArray);
    bar.CheckAd(_pageArray);
    _prevPage = page;
}

void PageHelper::SetReservedPage(int page)
{
    // NO_PAGE reserves the page on which the player is now, so that a later move brings him back.
    _reservedPage = page == NO_PAGE ? _lobby->ScrollSnap().CurrentPage() : page;
}

void PageHelper::MoveToReservedPage(const std::function<void()>& moved)
{
    if (_reservedPage == NO_PAGE)
        return;
    const auto arrive = [this, moved]
    {
        // Cleared before the callback, which may therefore reserve another page.
        _reservedPage = NO_PAGE;
        if (moved)
            moved();
    };
    if (_reservedPage == _lobby->ScrollSnap().CurrentPage())
        arrive();
    else
        _lobby->OnMoveScreen(static_cast<EPageType>(_reservedPage), {}, arrive);
}
}
