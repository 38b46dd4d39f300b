/*
 * Follows the pager in two ways: UpdatePage compares its state with the one applied last and
 * switches pages on or off, while OnPageEvent selects a page and refreshes the bottom bar. A
 * reserved page is kept until MoveToReservedPage has arrived there.
 */
#include "shell/pages/PageHelper.h"

#include "shell/bars/BottomUI.h"
#include "shell/lobby/Lobby.h"
#include "shell/pages/HorizontalScrollSnap.h"
#include "shell/pages/Page.h"

namespace game
{
void PageHelper::Initialize(Lobby& lobby, const PageArray& pages)
{
    _lobby = &lobby;
    _pageArray = pages;
}

void PageHelper::UpdatePage()
{
    if (_lobby->IsPageLoading())
        return;
    const HorizontalScrollSnap& snap = _lobby->ScrollSnap();
    // Both are compared, since a move can begin or end while the left page stays the same.
    if (snap.visibleIndex() == _visibleIndex && snap.isMove() == _isMove)
        return;
    _visibleIndex = snap.visibleIndex();
    _isMove = snap.isMove();
    SetPageVisible(_visibleIndex, _isMove);
}

void PageHelper::SetPageVisible(int index, bool isMoving)
{
    // Moving with index 1 shows pages 1 and 2; at rest only page 1.
    for (int i = 0; i < PAGE_COUNT; ++i)
        _pageArray[i]->SetVisible(i == index || (isMoving && i == index + 1));
}

void PageHelper::OnPageEvent(int page, const HashtablePtr&)
{
    if (page == _prevPage)
        return;
    _pageArray.at(page)->OnSelected();
    BottomUI& bar = *_lobby->BottomUI;
    bar.SelectedNaviButton(static_cast<EPageType>(page));
    bar.checkAlarm(_pageArray);
    bar.CheckAd(_pageArray);
    _prevPage = page;
}

void PageHelper::SetReservedPage(int page)
{
    _reservedPage = page == NO_PAGE ? _lobby->ScrollSnap().CurrentPage() : page;
}

void PageHelper::MoveToReservedPage(const std::function<void()>& moved)
{
    if (_reservedPage == NO_PAGE)
        return;
    const auto arrive = [this, moved]
    {
        // Cleared before the callback, so that a page reserved in there isn't lost.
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
