#pragma once

#include "platform/draw/Rect.h"
#include "platform/draw/pictures/Image.h"

namespace platform
{
// The picture that the player sees: the window's content, or what takes its place without one.
class Screen
{
public:
    static constexpr Vec2 DESIGN{720, 1280};

    static Vec2 Size(); // In pixels. While no window is open, the design's size.
    // The part of the world in which the canvases over all cameras lie: around the middle of the
    // design's screen, more on one side when this one is taller or wider.
    static Rect View();
    // The place in it that a pixel shows, y up from the lower left corner.
    static Vec2 ToWorld(Vec2 pixel);
    // The screen as the world stands now, drawn at once. Empty without a graphics device.
    static Image Capture();

    // Half of the height that a picture of that size shows, so that on one narrower than 9:16 the
    // whole width stays visible.
    static float FitHalfHeight(float halfHeight, Vec2 pixels);

private:
    friend class Window;
    static void SetSize(Vec2 pixels);
};
}
