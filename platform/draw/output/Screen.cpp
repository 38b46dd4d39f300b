/*
 * Holds the size of the player's picture and works out from it which part of the world it shows,
 * and can draw that picture into a texture to read it back.
 */
#include "platform/draw/output/Screen.h"

#include "platform/draw/output/Device.h"
#include "platform/draw/output/Drawing.h"
#include "platform/draw/pictures/Texture.h"
#include "platform/scene/World.h"

namespace platform
{
namespace
{
Vec2 screenSize = Screen::DESIGN;
}

Vec2 Screen::Size()
{
    return screenSize;
}

void Screen::SetSize(Vec2 pixels)
{
    screenSize = pixels;
}

Rect Screen::View()
{
    // At 720x1600 the factor is 1.25, so the view is 720 wide and 1600 high, from y -160 to 1440.
    // At 1280x1280 it stays 1 and the view is 1280 wide.
    const float height = 2 * FitHalfHeight(DESIGN.y / 2, screenSize);
    return Rect::Around(DESIGN * 0.5f, {height * screenSize.x / screenSize.y, height});
}

Vec2 Screen::ToWorld(Vec2 pixel)
{
    const Rect view = View();
    return Vec2{view.x, view.y} + pixel * (view.height / screenSize.y);
}

float Screen::FitHalfHeight(float halfHeight, Vec2 pixels)
{
    return halfHeight * std::max(1.f, DESIGN.x / DESIGN.y * pixels.y / pixels.x);
}

Image Screen::Capture()
{
    if (!Device::Current())
        return {};
    Texture target = Texture::Target(static_cast<int>(screenSize.x), static_cast<int>(screenSize.y));
    World::Current().System<Drawing>().DrawScreen(target);
    return target.Read();
}
}
