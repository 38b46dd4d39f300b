#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/ui/ClickListener.h"

namespace game::CrossPromotion
{
// Base of what shows promotions. The buttons of its template report to it.
class UIMono : public QELBehaviour, public platform::ClickListener
{
public:
    void OnButtonEvent(platform::Button& button) override {}
    void OnToggleEvent(platform::Toggle& toggle) override {}
};
}
