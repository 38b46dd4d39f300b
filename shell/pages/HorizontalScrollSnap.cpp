/*
 * Moves a row of pages sideways and brings it to rest on one of them. DistributePages lays the
 * pages out and measures where the content stands for each; moves and drags work with these
 * _positions. GoToScreen sets a target, OnFrame eases towards it, and DidPageChanged reports the
 * arrival. A drag breaks the approach off, and its end chooses a new target. WillPageChange may
 * repeat the same page many times, DidPageChanged doesn't.
 */
#include "shell/pages/HorizontalScrollSnap.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Toggle.h"
#include "platform/ui/UiRect.h"

namespace game
{
using platform::Button;
using platform::Object;
using platform::PointerEvent;
using platform::UiRect;
using platform::Vec2;

FIELDS(HorizontalScrollSnap, Pagination, NextButton, PrevButton, CellSpace, cellOffsetX, cellOffsetY,
       transitionSpeed, UseFastSwipe, FastSwipeThreshold, _fastSwipeTarget, StartingScreen, PageStep)

namespace
{
constexpr float AT_PAGE = 1; // The content has arrived when it is this close to a page's place.
}

// ---- Pages

void HorizontalScrollSnap::InitScroll(Vec2 size, int startPage, PageCallback pageMoved)
{
    if (size != Vec2{})
        UiRect::On(GetObject()).SetSize(size);
    // OnFirstFrame reads this, so a later call no longer changes the starting page.
    StartingScreen = startPage;
    _pageMoveCallback = std::move(pageMoved);
}

void HorizontalScrollSnap::OnFirstFrame()
{
    ScrollView().Moves().Subscribe(*this, [this](Vec2) { TrackVisibility(); });
    ScrollView().wheelStep = 0; // It would leave the player between two pages.
    if (PageStep == 0)
        PageStep = static_cast<int>(UiRect::On(GetObject()).Width());
    // The order matters: the layout needs PageStep, and the jump needs the positions measured by
    // the layout.
    DistributePages();
    if (NextButton)
        NextButton->Clicks().Subscribe(*this, [this](Button*) { NextScreen(); });
    if (PrevButton)
        PrevButton->Clicks().Subscribe(*this, [this](Button*) { PreviousScreen(); });

    _initialized = true;
    JumpToScreen(StartingScreen);
    // An active page has already been announced by the jump; one that is still inactive hears of
    // it here.
    if (_pageMoveCallback)
        _pageMoveCallback(StartingScreen, {});
}

void HorizontalScrollSnap::DistributePages()
{
    constexpr Vec2 LEFT{0, 0.5f};
    const Vec2 size = UiRect::On(GetObject()).Size();
    UiRect& content = scrollRect();
    _screens = content.GetObject().ChildCount();
    float x = 0;
    for (int i = 0; i < _screens; ++i)
    {
        x = static_cast<float>(i) * (static_cast<float>(PageStep) + CellSpace) + cellOffsetX;
        UiRect& page = UiRect::On(content.GetObject().Child(i));
        page.SetAnchors(LEFT);
        page.SetPivot(LEFT);
        page.SetSize(size);
        page.SetAnchoredPosition({x, cellOffsetY});
    }
    // Stretched over the viewport and widened by the last page's x: five pages with a step of 1080
    // and no spacing or offset add 4320.
    content.SetAnchors({0, 0}, {1, 1});
    content.SetOffsets({}, {x, 0});

    _positions.clear();
    for (int i = 0; i < _screens; ++i)
    {
        // The places are read back from the scroll view, so they are in ContentX's own terms. Five
        // pages ask for 0, 0.25, 0.5, 0.75 and 1; max avoids a division by zero for a single page.
        // The content is left at the last page, so callers must jump afterwards.
        ScrollView().SetPosition({static_cast<float>(i) / static_cast<float>(std::max(_screens - 1, 1)), 1});
        _positions.push_back(ContentX());
    }
}

void HorizontalScrollSnap::AddChild(Object& page)
{
    page.SetParent(&scrollRect().GetObject());
    DistributePages();
    JumpToScreen(_currentScreen);
}

Object* HorizontalScrollSnap::RemoveChild(int page)
{
    if (!HasPage(page))
        return nullptr;
    Object& removed = scrollRect().GetObject().Child(page);
    removed.SetParent(nullptr);
    DistributePages();
    // If the last page goes while it is the current one, the new last page takes its place.
    JumpToScreen(std::min(_currentScreen, _screens - 1));
    return &removed;
}

platform::ScrollView& HorizontalScrollSnap::ScrollView() const
{
    return *Get<platform::ScrollView>();
}

UiRect& HorizontalScrollSnap::scrollRect() const
{
    return *ScrollView().content;
}

void HorizontalScrollSnap::SetScrollRectEnable(bool enabled)
{
    ScrollView().SetEnabled(enabled);
}

// ---- Moves

void HorizontalScrollSnap::GoToScreen(int page, const HashtablePtr& param)
{
    if (!HasPage(page))
        return;
    _lerp = true;
    _lerp_target = _positions[page];
    // Set before the announcement, because WillPageChange sends this field and not the argument.
    _currentScreen = page;
    // The param goes out just this once, and only if the page is active now; the repeats from
    // Approach carry none.
    ChangeBulletsInfo(page, param);
}

void HorizontalScrollSnap::JumpToScreen(int page)
{
    if (!HasPage(page))
        return;
    SetContentX(_positions[page]);
    // The content is already there, but the arrival is still left to Approach in a later OnFrame,
    // so DidPageChanged doesn't come within this call.
    GoToScreen(page);
}

void HorizontalScrollSnap::OnFrame()
{
    if (_lerp)
        Approach();
    if (_fastSwipeTimer)
        ++_fastSwipeCounter;
}

// The page is announced again and again, because it may not have been active yet. Only then can it arrive,
// also where one long frame leads all the way.
void HorizontalScrollSnap::Approach()
{
    // Covers a share of the remaining way: speed 10 and a frame of 0.02 seconds take 20 percent,
    // so 1080 units shrink to 864. The cap at 1 keeps a long frame from overshooting.
    SetContentX(
        std::lerp(ContentX(), _lerp_target, std::min(transitionSpeed * platform::Time::Delta(), 1.f)));
    if (!ChangeBulletsInfo(_currentScreen) || std::abs(ContentX() - _lerp_target) > AT_PAGE)
        return;
    // Cleared before the signal, so a listener may start another move. Coming back to the page it
    // last rested on sends nothing.
    _lerp = false;
    SetContentX(_lerp_target);
    if (std::exchange(_lastScreen, _currentScreen) != _currentScreen)
        DidPageChanged.Send(_currentScreen);
}

bool HorizontalScrollSnap::ChangeBulletsInfo(int page, const HashtablePtr& param)
{
    for (int i = 0; Pagination && i < Pagination->ChildCount(); ++i)
    {
        if (auto* bullet = Pagination->Child(i).Get<platform::Toggle>())
            bullet->isOn = i == page;
    }
    const Object& content = scrollRect().GetObject();
    // False tells Approach to keep going until the page is active; the bullets are set by then.
    if (page >= content.ChildCount() || !content.Child(page).IsActiveSelf())
        return false;
    if (_pageMoveCallback)
        _pageMoveCallback(page, param);
    WillPageChange.Send(_currentScreen);
    return true;
}

// ---- Where it is

float HorizontalScrollSnap::ContentX() const
{
    return scrollRect().AnchoredPosition().x;
}

void HorizontalScrollSnap::SetContentX(float x)
{
    // Speed left over from a drag would otherwise carry the content on.
    ScrollView().SetVelocity({});
    scrollRect().SetAnchoredPosition({x, scrollRect().AnchoredPosition().y});
    TrackVisibility();
}

int HorizontalScrollSnap::NearestPage() const
{
    const auto distance = [x = ContentX()](float position) { return std::abs(position - x); };
    return static_cast<int>(std::ranges::min_element(_positions, {}, distance) - _positions.begin());
}

int HorizontalScrollSnap::CurrentScreen()
{
    // More than a read: it also replaces the page that Approach announces and reports as reached.
    return _currentScreen = NearestPage();
}

// Positions fall from the first page to the last.
void HorizontalScrollSnap::TrackVisibility()
{
    if (_positions.empty())
        return;
    // Pulling beyond either end counts as resting there; otherwise the index could become -1
    // before the first page.
    const float x = std::clamp(ContentX(), _positions.back(), _positions.front());
    const int nearest = NearestPage();
    _isMove = std::abs(x - _positions[nearest]) > AT_PAGE;
    // The left one of two pages in sight. With places 0 and -1080, x = -1000 is nearest to page 1
    // but right of its place, so page 0 is sent.
    _visibleIndex = _isMove && x > _positions[nearest] ? nearest - 1 : nearest;
    Scrolled.Send(_visibleIndex);
}

// ---- Drags. The scroll view moves the content; it stands before this on the object, and so hears first.

bool HorizontalScrollSnap::OnDragBegin(const PointerEvent&)
{
    if (!ScrollView().IsDragged())
        return false;
    _startDrag = true;
    _startPosition = ContentX();
    _fastSwipeCounter = 0;
    _fastSwipeTimer = true;
    movedFromOther = false;
    // Called for its effect: a drag may catch an approach halfway, and the nearest page then
    // becomes the current one.
    CurrentScreen();
    return true;
}

void HorizontalScrollSnap::OnDrag(const PointerEvent&)
{
    _lerp = false;
}

void HorizontalScrollSnap::OnDragEnd(const PointerEvent&)
{
    if (ScrollView().IsDragged()) // Another finger still holds it.
        return;
    _startDrag = false;
    _fastSwipeTimer = false;
    if (!ScrollView().isHorizontal || std::exchange(movedFromOther, false))
        return;

    // Positive when the content went left, towards the next page. From -1080 to -1300 the way is
    // 220: a fast swipe if that exceeds the threshold and took few enough frames, else page 1 is
    // still nearest and it slides back.
    const float way = _startPosition - ContentX();
    const bool fastSwipe = UseFastSwipe && _fastSwipeCounter <= _fastSwipeTarget &&
                           std::abs(way) > static_cast<float>(FastSwipeThreshold);
    if (!fastSwipe)
        GoToScreen(NearestPage());
    else if (way > 0)
        NextScreenCommand();
    else
        PrevScreenCommand();
}
}
