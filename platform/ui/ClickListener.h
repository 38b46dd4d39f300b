#pragma once

namespace platform
{
class Button;
class Toggle;

// Every button and toggle reports to the nearest behaviour above it that is one of these, such as
// the popup in which it lies.
class ClickListener
{
public:
    virtual void OnButtonEvent(Button& button) = 0;
    virtual void OnToggleEvent(Toggle& toggle) = 0;

protected:
    ~ClickListener() = default;
};
}
