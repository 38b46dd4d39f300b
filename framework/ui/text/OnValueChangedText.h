#pragma once

#include "framework/core/behaviours/QELBehaviour.h"

#include <string>

namespace platform
{
class Label;
}

namespace game
{
// Writes a number into a text, such as where a slider stands: <Slider calls="OnValueChangedDelegate">.
// Given by the interface, not used by the game.
class OnValueChangedText final : public QELBehaviour
{
public:
    std::string templateText = "{0}"; // A text such as "{0} %".

    void OnValueChangedDelegate(float value); // Writes a whole number, halves to the even one.

private:
    platform::OptionalRef<platform::Label> _text; // If unset, the one on its object.
};
}
