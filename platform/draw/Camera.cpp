/*
 * Works out what part of the world a camera shows and converts points between it and the picture's
 * pixels. Both conversions rest on View, whose height comes from HalfHeight and whose width
 * follows the picture's shape.
 */
#include "platform/draw/Camera.h"

#include "platform/draw/DrawList.h"
#include "platform/draw/output/Screen.h"
#include "platform/scene/World.h"

namespace platform
{
Vec2 Camera::Pixels() const
{
    return target ? target.Size() : Screen::Size();
}

float Camera::HalfHeight() const
{
    return fitsWidth ? Screen::FitHalfHeight(size, Pixels()) : size;
}

Rect Camera::View() const
{
    const Vec2 pixels = Pixels();
    const float height = 2 * HalfHeight();
    return Rect::Around(GetObject().WorldPosition(), {height * pixels.x / pixels.y, height});
}

Vec2 Camera::ToScreen(Vec2 world) const
{
    const Rect view = View();
    // One factor serves both axes, as the view has the picture's shape. With 1280 pixels for 2560
    // units, 100 units from the left edge become 50 pixels.
    return (world - Vec2{view.x, view.y}) * (Pixels().y / view.height);
}

Vec2 Camera::ToWorld(Vec2 screen) const
{
    const Rect view = View();
    return screen * (view.height / Pixels().y) + Vec2{view.x, view.y};
}

Camera* Camera::Main()
{
    Camera* main = nullptr;
    for (const Object* root : World::Current().Roots())
    {
        for (Camera* camera : root->GetAllInChildren<Camera>())
        {
            // Of equal depths, the one found first stays.
            if (camera->IsActive() && !camera->target && (!main || camera->depth < main->depth))
                main = camera;
        }
    }
    return main;
}

void Camera::OnDraw(DrawList& list)
{
    list.Add(*this);
}
}
