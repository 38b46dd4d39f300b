#pragma once

#include "platform/draw/Image.h"
#include "platform/draw/Rect.h"

namespace platform
{
// The picture that the player sees: the window's content, or what takes its place without one.
class Screen
{
public:
    static constexpr Vec2 DESIGN{720, 1280};

    static Vec2 Size(); // in pixels; the design's size while no window is open
    // The whole screen as the world stands now, drawn without waiting for the next frame. Empty
    // without a graphics device.
    static Image Capture();
    // What a camera of that half height would show of the world, fitted to the screen.
    static float FittedHalfHeight(float halfHeight, Vec2 pixels = Size());

private:
    friend class Window;
    static void SetSize(Vec2 pixels);
};
}
