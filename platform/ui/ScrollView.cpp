/*
 * Moves a content rectangle within a viewport by drag, wheel, bar or its own speed. While fingers
 * hold it, OnDrag places the content from the grip and OnLateFrame only notes the finger's speed;
 * once the last is lifted, Glide goes on with that speed or springs back from an end. OnLateFrame
 * then updates the bars and tells listeners of a new position, at most once a frame.
 */
#include "platform/ui/ScrollView.h"

#include "platform/scene/template/Fields.h"
#include "platform/time/Time.h"
#include "platform/ui/Pointers.h"
#include "platform/ui/ScrollBar.h"

namespace platform
{
FIELDS(ScrollView, isHorizontal, isVertical, hasInertia, slowing, elasticity, wheelStep, viewport, content,
       horizontalBar, verticalBar)

namespace
{
constexpr float LEAST_SPEED = 1;
constexpr float SPEED_TO_AIM = 300; // More slowly, a finger still means what it comes down on.

float Low(const Rect& area, int axis)
{
    return axis == 0 ? area.x : area.y;
}

float High(const Rect& area, int axis)
{
    return axis == 0 ? area.Right() : area.Top();
}

// The further it is pulled beyond an end, the less it follows.
float Rubber(float beyond, float view)
{
    const float way = std::abs(beyond);
    // Stays below the view's size however far the pull: in a view of 550, a pull of 1000 gives (1
    // - 1 / 2) * 550 = 275.
    return std::copysign((1 - 1 / (way * 0.55f / view + 1)) * view, beyond);
}
}

void ScrollView::OnCreated()
{
    Pointers::Current();
}

UiRect& ScrollView::Viewport() const
{
    return viewport ? *viewport : UiRect::On(GetObject());
}

Vec2 ScrollView::PartShown() const
{
    const auto part = [this](int axis)
    { return std::min(1.f, Viewport().Side(axis) / std::max(content->Side(axis), 1.f)); };
    return {part(0), part(1)};
}

Vec2 ScrollView::Position() const
{
    const Rect view = Viewport().Area();
    const Rect area = content->AreaIn(Viewport().GetObject());
    const auto share = [&](int axis, float atStart)
    {
        // With nothing hidden there is no share to divide by, so the position is then the left (0)
        // or the top (1).
        const float hidden = Along(area.Size(), axis) - Along(view.Size(), axis);
        return hidden > 0.01f ? (Low(view, axis) - Low(area, axis)) / hidden : atStart;
    };
    return {share(0, 0), share(1, 1)};
}

void ScrollView::SetPosition(Vec2 position)
{
    _velocity = {};
    const Vec2 hidden = content->AreaIn(Viewport().GetObject()).Size() - Viewport().Size();
    // The content goes against the position: with 900 hidden, going from 1 to 0.5 moves it up by
    // 450. An axis with nothing hidden stays where it is.
    const Vec2 way = (Position() - position) * Vec2{std::max(hidden.x, 0.f), std::max(hidden.y, 0.f)};
    MoveBy(way);
}

void ScrollView::MoveBy(Vec2 way)
{
    if (way != Vec2{})
        content->SetAnchoredPosition(content->AnchoredPosition() + way);
}

void ScrollView::ShiftContent(Vec2 way)
{
    MoveBy(way);
    // OnDrag places the content from _start, so without this the next drag event would undo the
    // shift.
    _start += way;
}

// A content smaller than the view lies at its left and top.
float ScrollView::Beyond(int axis) const
{
    const Rect view = Viewport().Area();
    const Rect area = content->AreaIn(Viewport().GetObject());
    const float low = Low(view, axis) - Low(area, axis);
    const float high = High(view, axis) - High(area, axis);
    if (Along(area.Size(), axis) <= Along(view.Size(), axis))
        return axis == 0 ? low : high;
    // Of a content larger than the view, only one end can lie inside it, so at most one of the two
    // terms isn't 0.
    return std::min(low, 0.f) + std::max(high, 0.f);
}

// ---- Motion

void ScrollView::OnLateFrame()
{
    const float seconds = Time::UnscaledDelta();
    if (IsDragged())
        TakeVelocity();
    else
        MoveBy({Glide(0, seconds), Glide(1, seconds)});

    if (horizontalBar)
        horizontalBar->Show(*this);
    if (verticalBar)
        verticalBar->Show(*this);
    // _told is set before the handlers run, so a position that they set is compared, and sent, in
    // the next frame.
    if (const Vec2 position = Position(); position != _told)
        _moves.Send(_told = position);
}

void ScrollView::OnDisabled()
{
    _fingers.clear();
    _velocity = {};
}

// How far it goes on by itself: back from beyond an end, else with what is left of its speed.
float ScrollView::Glide(int axis, float seconds)
{
    float& speed = axis == 0 ? _velocity.x : _velocity.y;
    if (!Scrolls(axis))
        return speed = 0;
    const float beyond = Beyond(axis);
    if (std::abs(beyond) > 0.01f)
    {
        // A spring without overshoot.
        const float pull = elasticity > 0 ? 2 / elasticity : 0;
        const float left = std::exp(-pull * seconds);
        // With beyond 100, no speed, elasticity 0.1 and 0.05 seconds, pull is 20, left 0.37 and
        // urge -100. That leaves rest at about -74, so the content moves 26 now and keeps a speed
        // of about 736. Within half a unit it goes right to the end, or the spring would creep on.
        const float urge = (speed - pull * beyond) * seconds;
        const float rest = (-beyond + urge) * left;
        speed = (speed - pull * urge) * left;
        if (elasticity > 0 && std::abs(rest) > 0.5f)
            return beyond + rest;
        speed = 0;
        return beyond;
    }
    // The power makes the loss of speed independent of the frame rate: at 0.135, half a second
    // leaves about 0.37 of it, in however many frames.
    speed *= hasInertia ? std::pow(slowing, seconds) : 0;
    if (std::abs(speed) < LEAST_SPEED)
        speed = 0;
    return speed * seconds;
}

// ---- Dragging

bool ScrollView::OnDragPrepare(const PointerEvent&)
{
    // Stops the glide in any case, and answers by the speed it had until now.
    return std::exchange(_velocity, {}).Length() > SPEED_TO_AIM;
}

bool ScrollView::OnDragBegin(const PointerEvent& event)
{
    const Vec2 way = event.position - event.pressPosition;
    const bool isSideways = std::abs(way.x) > std::abs(way.y);
    const bool isUpright = std::abs(way.x) < std::abs(way.y);
    // An exact diagonal is neither sideways nor upright, so it is taken if the view scrolls on
    // either axis.
    if ((!isHorizontal && isSideways) || (!isVertical && isUpright) || (!isHorizontal && !isVertical))
        return false;
    PointerEvent press = event;
    press.position = event.pressPosition;
    TakeHold(press);
    // Must follow TakeHold, which clears the lag. It is no longer than the threshold: after a way
    // of 30 with a threshold of 12, the content lies 12 pixels behind.
    _lag = way * std::min(Pointers::Current().dragThreshold / std::max(way.Length(), 1.f), 1.f);
    _fingers.push_back(event.finger);
    return true;
}

void ScrollView::TakeHold(const PointerEvent& event)
{
    _grip = event.PlaceIn(Viewport().GetObject());
    _start = content->AnchoredPosition();
    _lag = {};
}

// A drag begins when the finger has gone some way. The content makes up for that on the next pixels, so that
// it doesn't leap, and from then on lies below the finger.
void ScrollView::CatchUp(float way)
{
    constexpr float HASTE = 0.25f;
    // Each pixel of the finger takes a quarter pixel off: a lag of 12 is 10 after 8 pixels, and
    // about gone after 48.
    _lag = _lag * std::max(1 - HASTE * way / std::max(_lag.Length(), 1.f), 0.f);
}

void ScrollView::OnDrag(const PointerEvent& event)
{
    if (!IsDragged() || event.finger != _fingers.back())
        return;
    CatchUp(event.delta.Length());
    PointerEvent pull = event;
    pull.position -= _lag;
    const Vec2 way = pull.PlaceIn(Viewport().GetObject()) - _grip;
    content->SetAnchoredPosition(_start + Vec2{isHorizontal ? way.x : 0, isVertical ? way.y : 0});

    const auto excess = [this](int axis)
    {
        const float beyond = Scrolls(axis) ? Beyond(axis) : 0;
        // Beyond is the whole way back, so taking Rubber from it leaves the content out by just
        // the softened part. Without elasticity it goes all the way back to the end.
        return elasticity > 0 ? beyond - Rubber(beyond, std::max(Viewport().Side(axis), 1.f)) : beyond;
    };
    MoveBy({excess(0), excess(1)});
}

void ScrollView::OnDragEnd(const PointerEvent& event)
{
    // Asked before the erase, which may change who is last. The next finger then takes hold of the
    // content where it lies now, so that it doesn't jump.
    const bool hasMovedIt = IsDragged() && event.finger == _fingers.back();
    std::erase(_fingers, event.finger);
    if (!hasMovedIt || !IsDragged())
        return;
    if (const PointerEvent* next = Pointers::Current().Find(_fingers.back()))
        TakeHold(*next);
}

void ScrollView::TakeVelocity()
{
    const PointerEvent* hand = Pointers::Current().Find(_fingers.back());
    if (!hand)
        return;
    // Two places are turned into the viewport's units and subtracted, as the velocity itself is in
    // those of the screen.
    PointerEvent later = *hand; // By a second.
    later.position += hand->velocity;
    const Object& view = Viewport().GetObject();
    const Vec2 velocity = later.PlaceIn(view) - hand->PlaceIn(view);
    _velocity = {isHorizontal ? velocity.x : 0, isVertical ? velocity.y : 0};
}

bool ScrollView::OnWheel(float notches)
{
    const int axis = isVertical ? 1 : 0;
    if (!Scrolls(axis) || Along(PartShown(), axis) >= 1)
        return false;
    const float way = -notches * wheelStep;
    MoveBy(axis == 1 ? Vec2{0, way} : Vec2{-way, 0});
    // Takes back at once what went past an end, so the wheel never starts the spring.
    MoveBy(axis == 1 ? Vec2{0, Beyond(1)} : Vec2{Beyond(0), 0});
    _velocity = {};
    return true;
}
}
