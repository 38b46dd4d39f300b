/*
 * Sends a click first to subscribers, then to the nearest ClickListener, then to the method named
 * by calls, and rejects a button that no touchable widget leads to.
 */
#include "platform/ui/Button.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/ClickListener.h"
#include "platform/ui/Widget.h"

namespace platform
{
FIELDS(Button, calls)

void Button::CheckFields() const
{
    CheckCall(calls);
    // A widget under a nested ClickHandler doesn't count, since the search upwards ends there.
    const auto leadsHere = [this](const Widget* part)
    { return part->takesTouch && part->GetObject().GetInParents<ClickHandler>() == this; };
    if (std::ranges::none_of(GetObject().GetAllInChildren<Widget>(true), leadsHere))
        throw std::invalid_argument(GetObject().Name() +
                                    " can't be pressed: none of its pictures takes touches");
}

// Each step may destroy the button.
void Button::Click()
{
    // Asked only once: a handler that switches input off doesn't stop the later steps.
    if (!IsUsable())
        return;
    const Ref<Button> self = this;
    _clicks.Send(this);
    if (!self)
        return;
    if (auto* listener = GetObject().GetInParents<ClickListener>())
        Guarded(*this, "OnButtonEvent", [&] { listener->OnButtonEvent(*this); });
    if (self)
        CallAbove(calls);
}
}
