#pragma once

#include "platform/device/Port.h"

namespace platform
{
// The keyboard that a phone lays over the lower part of its screen. A desktop has none.
class TouchKeyboard : public Port<TouchKeyboard>
{
public:
    virtual bool IsVisible() const { return false; }
    // In pixels; 0 where the device doesn't tell.
    virtual float GetKeyboardHeight() const { return 0; }
    // The height of the line above it that repeats the text.
    virtual float GetDecorHeight() const { return 0; }
};
}
