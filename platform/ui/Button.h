#pragma once

#include "platform/scene/template/Classes.h"
#include "platform/time/Subject.h"
#include "platform/ui/Control.h"

namespace platform
{
// Tells of clicks: first its handlers, then the ClickListener above it.
class Button final : public Control, public ClickHandler, public TemplateCheck
{
public:
    // In templates: the method that a click calls on the nearest behaviour above that has it, with
    // a number if it takes one: "OnItemButtonClick 2".
    std::string calls;

    //     button->Clicks().Subscribe(*this, [this](Button*) { Open(); });
    const Stream<Button*>& Clicks() const { return _clicks; }
    void Click(); // Clicks as the player does, if it takes input.

    void CheckFields() const override; // Also checks whether a finger can reach it.
    void OnPointerClick(const PointerEvent& event) override { Click(); }

private:
    Subject<Button*> _clicks;
};
}
