#pragma once

#include "framework/core/QELBehaviour.h"

namespace platform
{
class Button;
class Toggle;
}

namespace game
{
// Hears every button and toggle below it. They are told apart by the fields that hold them.
class IQelClickEventable
{
public:
    virtual void OnButtonEvent(platform::Button& button) = 0;
    virtual void OnToggleEvent(platform::Toggle& toggle) = 0;

protected:
    ~IQelClickEventable() = default;
};

// Base of pages, panels, cells and widgets; popups have their own.
class QelUI : public QELBehaviour, public IQelClickEventable
{
public:
    void OnButtonEvent(platform::Button& button) override {}
    void OnToggleEvent(platform::Toggle& toggle) override {}
};
}
