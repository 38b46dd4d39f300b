#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "framework/core/collections/Hashtable.h"
#include "platform/time/Subject.h"
#include "platform/ui/PointerHandlers.h"
#include "shell/pages/EPageType.h"

namespace platform
{
class Button;
class ScrollView;
class UiRect;
}

namespace game
{
// Makes a pager of the scroll view on its object: the children of the content lie side by side, and it
// comes to rest on one of them.
class HorizontalScrollSnap final : public QELBehaviour, public platform::DragHandler
{
public:
    using PageCallback = std::function<void(int page, const HashtablePtr& param)>;

    // Called before its first frame. A size of zero keeps the one it has.
    void InitScroll(platform::Vec2 size, int startPage, PageCallback pageMoved);
    bool Initialized() const { return _initialized; }

    // ---- Moves. Those to a page that isn't there are ignored.
    void GoToScreen(int page, const HashtablePtr& param = {});
    void JumpToScreen(int page);
    void NextScreen() { GoToScreen(_currentScreen + 1); }
    void PreviousScreen() { GoToScreen(_currentScreen - 1); }
    // At either end, these settle on the page that is there.
    void NextScreenCommand() { GoToScreen(std::min(_currentScreen + 1, _screens - 1)); }
    void PrevScreenCommand() { GoToScreen(std::max(_currentScreen - 1, 0)); }

    // ---- Where it is
    int CurrentScreen();                               // Makes the nearest page the current one.
    int CurrentPage() const { return _currentScreen; } // While it moves, the page that it moves to.
    EPageType CurrentPageType() const { return static_cast<EPageType>(_currentScreen); }
    int visibleIndex() const { return _visibleIndex; } // The left one, where two can be seen.
    bool isMove() const { return _isMove; }            // The pager is between two pages.
    bool IsLerp() const { return _lerp; }              // The pager moves to a page by itself.
    platform::UiRect& scrollRect() const;

    // The page that it moves to, in every frame of the way in which that page is active.
    platform::Subject<int> WillPageChange;
    platform::Subject<int> DidPageChanged; // Sent when the pager has come to rest on another page.
    // The visible index, sent before a frame in which it has moved is drawn.
    platform::Subject<int> Scrolled;
    bool movedFromOther = false; // Set during a drag that another control takes care of.

    void OnFirstFrame() override;
    void OnFrame() override;
    bool OnDragBegin(const platform::PointerEvent& event) override;
    void OnDrag(const platform::PointerEvent& event) override;
    void OnDragEnd(const platform::PointerEvent& event) override;

    // ---- Given by the interface, not used by the game
    void AddChild(platform::Object& page);
    // The page is the caller's from then on. None if there is no such page.
    platform::Object* RemoveChild(int page);

    void SetScrollRectEnable(bool enabled);
    int ScreenCount() const { return _screens; }
    bool startDrag() const { return _startDrag; }

private:
    void DistributePages();
    platform::ScrollView& ScrollView() const;
    bool HasPage(int page) const { return page >= 0 && page < std::ssize(_positions); }
    float ContentX() const;
    void SetContentX(float x);
    int NearestPage() const;
    void Approach();
    bool ChangeBulletsInfo(int page, const HashtablePtr& param = {}); // False if that page isn't active yet.
    void TrackVisibility();

    platform::OptionalRef<platform::Object> Pagination; // Holds a toggle for each page.
    platform::OptionalRef<platform::Button> NextButton;
    platform::OptionalRef<platform::Button> PrevButton;
    float CellSpace = 0;
    float cellOffsetX = 0;
    float cellOffsetY = 0;
    float transitionSpeed = 7.5f;
    bool UseFastSwipe = true;
    int FastSwipeThreshold = 200; // A fast swipe covers a greater distance than this.
    int _fastSwipeTarget = 30;    // A fast swipe takes no more frames than this.
    int StartingScreen = 0;
    int PageStep = 0; // The width of a page. 0 takes the width of the pager.

    PageCallback _pageMoveCallback;
    std::vector<float> _positions; // The content's x for each page.
    int _screens = 1;
    int _currentScreen = 0;
    int _lastScreen = -1; // The page on which it came to rest last.
    int _visibleIndex = 0;
    float _lerp_target = 0;
    float _startPosition = 0; // Where the drag began.
    int _fastSwipeCounter = 0;
    bool _fastSwipeTimer = false;
    bool _lerp = false;
    bool _startDrag = true;
    bool _isMove = false;
    bool _initialized = false;
};
}
