/*
 * Keeps a canvas in the middle of what the screen or its camera shows, scaled to fill it. Place
 * does this at creation, in each late frame and before drawing, and first lets TellSize pass on a
 * changed size.
 */
#include "platform/draw/Canvas.h"

#include "platform/draw/DrawList.h"
#include "platform/draw/output/Screen.h"

namespace platform
{
void Canvas::SetMode(Mode newMode)
{
    mode = newMode;
    Place();
}

void Canvas::Follow(Camera* newCamera)
{
    camera = newCamera;
    SetMode(Mode::CAMERA);
}

void Canvas::SetReference(Vec2 size)
{
    _reference = size;
    Place();
}

bool Canvas::IsOverAll() const
{
    return mode == Mode::OVERLAY || (mode == Mode::CAMERA && !camera);
}

bool Canvas::IsNested() const
{
    const Object* parent = GetObject().Parent();
    return parent && parent->GetInParents<Canvas>();
}

Vec2 Canvas::Size() const
{
    if (mode == Mode::WORLD)
        return _reference;
    const Vec2 pixels = IsOverAll() ? Screen::Size() : camera->Pixels();
    // The tighter side sets the scale. For a reference of 720 by 1280, pixels of 1080 by 2400 give
    // 1.5 and 1.875, so the size is 720 by 1600.
    return pixels * (1 / std::min(pixels.x / _reference.x, pixels.y / _reference.y));
}

// What keeps to the canvas's edges has to follow.
void Canvas::TellSize()
{
    if (std::exchange(_toldSize, Size()) == _toldSize)
        return;
    if (Placement* own = GetObject().GetPlacement())
        own->Changed();
    for (const Object* child : GetObject().Children())
    {
        if (Placement* placement = child->GetPlacement())
            placement->Changed();
    }
}

void Canvas::Place()
{
    if (IsNested())
        return;
    // Comes before the return, since a new reference changes a WORLD canvas's size too.
    TellSize();
    if (mode == Mode::WORLD)
        return;
    const Object* parent = GetObject().Parent();
    const Rect view = IsOverAll() ? Screen::View() : camera->View();
    const Vec2 center = view.Center();
    const float outer = parent ? parent->World().Scale().x : 1;
    if (outer == 0)
        return; // Nothing brings it into view.
    GetObject().SetWorldPosition({center.x, center.y, distance});
    // The scale is relative to the parent, so the parent's own is divided out.
    GetObject().SetScale(view.height / Size().y / outer);
}

void Canvas::CopyState(const Canvas& source)
{
    _reference = source._reference;
}

void Canvas::OnDraw(DrawList& list)
{
    Place();
    list.Enter(*this);
}
}
