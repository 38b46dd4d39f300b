#include "platform/draw/Canvas.h"

#include "platform/draw/Camera.h"
#include "platform/draw/DrawList.h"
#include "platform/draw/Screen.h"

namespace platform
{
void Canvas::SetMode(Mode mode)
{
    _mode = mode;
    Place();
}

void Canvas::Follow(Camera* camera)
{
    _camera = camera;
    SetMode(Mode::CAMERA);
}

void Canvas::SetReference(Vec2 size)
{
    _reference = size;
    Place();
}

bool Canvas::IsOverAll() const
{
    return _mode == Mode::OVERLAY || (_mode == Mode::CAMERA && !_camera);
}

Vec2 Canvas::Size() const
{
    if (_mode == Mode::WORLD)
        return _reference;
    const Vec2 pixels = IsOverAll() ? Screen::Size() : _camera->Pixels();
    return pixels * (1 / std::min(pixels.x / _reference.x, pixels.y / _reference.y));
}

void Canvas::Place()
{
    Object* parent = GetObject().Parent();
    if (_mode == Mode::WORLD || (parent && parent->GetInParents<Canvas>()))
        return;
    const Rect view = IsOverAll() ? Screen::View() : _camera->View();
    const Vec2 center = view.Center();
    const float outer = parent ? parent->World().Scale().x : 1;
    GetObject().SetWorldPosition({center.x, center.y, distance});
    GetObject().SetScale(view.height / Size().y / outer);
}

void Canvas::OnDraw(DrawList& list)
{
    Place();
    list.Enter(*this);
}
}
