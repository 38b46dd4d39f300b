#pragma once

#include "platform/scene/Object.h"

namespace platform
{
// One finger, or the pressed mouse, on its way over the widgets. Places are pixels of the screen.
struct PointerEvent
{
    int finger = 0;
    Vec2 position;
    Vec2 delta;          // The way since the last frame.
    Vec2 velocity;       // In pixels a second.
    Vec2 pressPosition;  // Where the finger came down.
    Ref<Object> pressed; // The object that it came down on.
    Ref<Object> over;    // The object below it now.
    bool isDragging = false;

    // The same place in the world, as the canvas or camera that shows the object has it.
    Vec2 WorldIn(const Object& object) const;
    // The same place in the object's own coordinates.
    Vec2 PlaceIn(const Object& object) const;
};

// What a behaviour implements to hear of fingers. Each event goes to the nearest object, from the
// touched one upwards, on which an active behaviour takes it, and there to all that do.
class PressHandler
{
public:
    virtual void OnPointerDown(const PointerEvent& event) = 0;
    // Called wherever the finger is lifted; also when a drag begins that this object doesn't take part in.
    virtual void OnPointerUp(const PointerEvent& event) = 0;

protected:
    ~PressHandler() = default;
};

class ClickHandler
{
public:
    // The finger was lifted where it came down, and not dragged in between.
    virtual void OnPointerClick(const PointerEvent& event) = 0;

protected:
    ~ClickHandler() = default;
};

// All objects above the touched one hear of these too.
class HoverHandler
{
public:
    virtual void OnPointerEnter(const PointerEvent& event) = 0;
    virtual void OnPointerExit(const PointerEvent& event) = 0;

protected:
    ~HoverHandler() = default;
};

class DragHandler
{
public:
    // The finger came down, and may begin to drag. True if it has stopped something by that: then it presses
    // nothing.
    virtual bool OnDragPrepare(const PointerEvent& event) { return false; }
    // The finger has left its place. False passes the whole drag on to the next handler above.
    virtual bool OnDragBegin(const PointerEvent& event) = 0;
    virtual void OnDrag(const PointerEvent& event) = 0;
    virtual void OnDragEnd(const PointerEvent& event) = 0;

protected:
    ~DragHandler() = default;
};

class DropHandler
{
public:
    virtual void OnDrop(const PointerEvent& event) = 0; // A drag has ended over it.

protected:
    ~DropHandler() = default;
};

class WheelHandler
{
public:
    // Notches, away from the player is positive. False passes it on to the next handler above.
    virtual bool OnWheel(float notches) = 0;

protected:
    ~WheelHandler() = default;
};
}
