#include "platform/ui/Button.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/ClickListener.h"

namespace platform
{
FIELDS(Button, calls)

void Button::RemoveClickHandlers()
{
    _clicks = std::make_unique<Subject<Button*>>();
    _reports = false;
}

// Each step may destroy the button.
void Button::Click()
{
    if (!IsUsable())
        return;
    const Ref<Button> self = this;
    _clicks->Send(this);
    if (!self || !_reports)
        return;
    if (auto* listener = GetObject().GetInParents<ClickListener>())
        Guarded(*this, "OnButtonEvent", [&] { listener->OnButtonEvent(*this); });
    if (self)
        CallAbove(calls);
}
}
