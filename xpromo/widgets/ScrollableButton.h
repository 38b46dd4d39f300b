#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/ui/PointerHandlers.h"

namespace game::CrossPromotion
{
// Lets the Button beside it be pressed also by a finger that has moved the list below it a little.
class ScrollableButton final : public QELBehaviour,
                               public platform::PressHandler,
                               public platform::DropHandler
{
public:
    void OnPointerDown(const platform::PointerEvent& event) override;
    void OnPointerUp(const platform::PointerEvent& event) override {}
    void OnDrop(const platform::PointerEvent& event) override;

    bool horizontal = false; // The ways in which the list moves.
    bool vertical = false;

private:
    float distance = 50;   // How far the button itself may have moved.
    platform::Vec3 prvPos; // The button's place when it was pressed.
};
}
