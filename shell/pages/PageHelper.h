#pragma once

#include "framework/core/collections/Hashtable.h"
#include "shell/pages/EPageType.h"

#include <array>
#include <functional>

namespace game
{
class Lobby;
class Page;

// Keeps only those pages active that can be seen, and tells the bottom bar where the pager goes.
class PageHelper
{
public:
    using PageArray = std::array<Page*, PAGE_COUNT>; // One for each EPageType.

    // The pager and the pages are the lobby's, and live as long as it does.
    void Initialize(Lobby& lobby, const PageArray& pages);
    const PageArray& Pages() const { return _pageArray; }

    void UpdatePage(); // Called in every frame.
    void SetPageVisible(int index, bool isMoving);
    void ForgetVisible() { _visibleIndex = NO_PAGE; } // Called by code that has made other pages active.
    void OnPageEvent(int page, const HashtablePtr& param);

    // ---- A page to come back to, as after a versus game
    void SetReservedPage(int page = NO_PAGE); // Without a page it reserves the current one.
    int ReservedPage() const { return _reservedPage; }
    void MoveToReservedPage(const std::function<void()>& moved); // Does nothing without a reserved page.

    // ---- Given by the interface, not used by the game
    int VisibleIndex() const { return _visibleIndex; }
    bool IsMove() const { return _isMove; }
    int PrevPage() const { return _prevPage; } // The page of the last page event.

private:
    static constexpr int NO_PAGE = PageIndex(EPageType::NONE);

    Lobby* _lobby = nullptr;
    PageArray _pageArray{};
    int _visibleIndex = NO_PAGE;
    bool _isMove = false;
    int _reservedPage = NO_PAGE;
    int _prevPage = NO_PAGE;
};
}
