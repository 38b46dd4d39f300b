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

    // Before its first frame. A size of zero keeps the one it has.
    void InitScroll(platform::Vec2 size, int startPage, PageCallback pageMoved);
    bool Initialized() const { return _initialized; }
    void AddChild(platform::Object& page);
    platform::Object* RemoveChild(int page); // which is then the caller's; none if there is none

    // ---- Moves. Those to a page that isn't there are ignored.
    void GoToScreen(int page, const HashtablePtr& param = {});
    void JumpToScreen(int page);
    void NextScreen() { GoToScreen(_currentScreen + 1); }
    void PreviousScreen() { GoToScreen(_currentScreen - 1); }
    // At either end, these settle on the page that is there.
    void NextScreenCommand() { GoToScreen(std::min(_currentScreen + 1, _screens - 1)); }
    void PrevScreenCommand() { GoToScreen(std::max(_currentScreen - 1, 0)); }
    void SetScrollRectEnable(bool enabled);

    // ---- Where it is
    int CurrentScreen();                               // the nearest page, which becomes the current one
    int CurrentPage() const { return _currentScreen; } // or the one that it moves to
    EPageType CurrentPageType() const { return static_cast<EPageType>(_currentScreen); }
    int ScreenCount() const { return _screens; }
    int visibleIndex() const { return _visibleIndex; } // the left one of two
    bool isMove() const { return _isMove; }            // between two pages
    bool IsLerp() const { return _lerp; }              // on its way by itself
    bool startDrag() const { return _startDrag; }
    platform::UiRect& scrollRect() const; // the content

    // The page that it moves to, in every frame of the way in which that page is active.
    platform::Subject<int> WillPageChange;
    platform::Subject<int> DidPageChanged; // and then: it has come to rest on another page
    platform::Subject<int> Scrolled;       // the visible index, before a frame in which it has moved is drawn
    bool movedFromOther = false;           // set during a drag that another control takes care of

    void OnFirstFrame() override;
    void OnFrame() override;
    bool OnDragBegin(const platform::PointerEvent& event) override;
    void OnDrag(const platform::PointerEvent& event) override;
    void OnDragEnd(const platform::PointerEvent& event) override;

private:
    void DistributePages();
    platform::ScrollView& ScrollView() const;
    bool HasPage(int page) const { return page >= 0 && page < std::ssize(_positions); }
    float ContentX() const;
    void SetContentX(float x);
    int NearestPage() const;
    void Approach();
    bool ChangeBulletsInfo(int page, const HashtablePtr& param = {}); // false if that page isn't active yet
    void TrackVisibility();

    platform::OptionalRef<platform::Object> Pagination; // a toggle for each page
    platform::OptionalRef<platform::Button> NextButton;
    platform::OptionalRef<platform::Button> PrevButton;
    float CellSpace = 0;
    float cellOffsetX = 0;
    float cellOffsetY = 0;
    float transitionSpeed = 7.5f;
    bool UseFastSwipe = true;
    int FastSwipeThreshold = 200; // the way that a fast swipe exceeds
    int _fastSwipeTarget = 30;    // and the frames that it takes at most
    int StartingScreen = 0;
    int PageStep = 0; // the width of a page; 0 is its own

    PageCallback _pageMoveCallback;
    std::vector<float> _positions; // the content's x for each page
    int _screens = 1;
    int _currentScreen = 0;
    int _lastScreen = -1; // where it came to rest last
    int _visibleIndex = 0;
    float _lerp_target = 0;
    float _startPosition = 0; // of the drag
    int _fastSwipeCounter = 0;
    bool _fastSwipeTimer = false;
    bool _lerp = false;
    bool _startDrag = true;
    bool _isMove = false;
    bool _initialized = false;
};
}
