#pragma once

#include "platform/device/Port.h"
#include "platform/draw/Rect.h"

namespace platform
{
enum class Orientation
{
    PORTRAIT = 1,
    UPSIDE_DOWN = 2,
    LANDSCAPE_LEFT = 3,
    LANDSCAPE_RIGHT = 4,
};

// What is special about the screen of a phone. Its size is Screen::Size.
class Display : public Port<Display>
{
public:
    // The part in pixels that no notch or round corner covers; y up.
    virtual Rect SafeArea() const = 0;
    virtual Orientation GetOrientation() const = 0;
    virtual float DotsPerInch() const = 0;
    virtual void KeepAwake(bool awake) = 0;
};
}
