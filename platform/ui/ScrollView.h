#pragma once

#include "platform/draw/Renderer.h"
#include "platform/time/Subject.h"
#include "platform/ui/PointerHandlers.h"
#include "platform/ui/UiRect.h"

#include <vector>

namespace platform
{
class ScrollBar;

// A window on a larger content that is moved by dragging. A drag across its axis goes on to the
// handlers above, such as a pager around a list; a control inside may take a drag before it.
// It shows nothing itself, but stands among what is drawn, so that a finger finds it on all of its area, also
// between the things in it.
class ScrollView : public Renderer, public DragHandler, public WheelHandler
{
public:
    bool isHorizontal = false;
    bool isVertical = true;
    bool hasInertia = true;
    float slowing = 0.135f;       // The share of the speed that is left after a second.
    float elasticity = 0.1f;      // The seconds to come back from beyond an end. 0 stops at the ends.
    float wheelStep = 80;         // The way for each notch.
    OptionalRef<UiRect> viewport; // If unset, its own rectangle.
    Ref<UiRect> content;
    OptionalRef<ScrollBar> horizontalBar;
    OptionalRef<ScrollBar> verticalBar;

    UiRect& Viewport() const;
    // From (0, 0), the content's lower left corner, to (1, 1), its upper right one.
    Vec2 Position() const;
    void SetPosition(Vec2 position); // Also ends its motion.
    // For a content that grows or shrinks before what is seen of it: a drag under way goes on from there.
    void ShiftContent(Vec2 way);
    const Stream<Vec2>& Moves() const { return _moves; }
    Vec2 PartShown() const; // The share of the content's width and height, at most 1.

    Vec2 Velocity() const { return _velocity; } // units a second
    void SetVelocity(Vec2 velocity) { _velocity = velocity; }
    bool IsDragged() const { return !_fingers.empty(); }

    void Draw(Painter& painter) override {}
    bool IsTouchedAt(Vec2 world) const override { return Viewport().Contains(world); }
    void OnCreated() override;
    void OnLateFrame() override;
    void OnDisabled() override;
    bool OnDragPrepare(const PointerEvent& event) override;
    bool OnDragBegin(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override;
    bool OnWheel(float notches) override;

private:
    bool Scrolls(int axis) const { return axis == 0 ? isHorizontal : isVertical; }
    float Beyond(int axis) const; // How far the content must move to be within its ends.
    float Glide(int axis, float seconds);
    void MoveBy(Vec2 way);
    void TakeHold(const PointerEvent& event);
    void CatchUp(float way);
    void TakeVelocity();

    Subject<Vec2> _moves;
    Vec2 _velocity;
    Vec2 _told{0, 1};
    Vec2 _grip;                // Where the finger took hold of it, in the viewport.
    Vec2 _start;               // The content's place at that time.
    Vec2 _lag;                 // How far it still lies behind the finger, in pixels.
    std::vector<int> _fingers; // Those that drag it. The last moves it, and leaves it to the one before.
};
}
