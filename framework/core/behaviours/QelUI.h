#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/ui/ClickListener.h"

namespace game
{
// Hears every button and toggle below it, which are told apart by the fields that hold them.
using IQelClickEventable = platform::ClickListener;

// Base of pages, panels, cells and widgets; popups have their own.
class QelUI : public QELBehaviour, public IQelClickEventable
{
public:
    void OnButtonEvent(platform::Button& button) override {}
    void OnToggleEvent(platform::Toggle& toggle) override {}
};
}
