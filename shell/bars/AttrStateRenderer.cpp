/*
 * Ties a label to one attribute of AttrHelper, so that its text follows the number.
 */
#include "shell/bars/AttrStateRenderer.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"

namespace game
{
using platform::Label;

FIELDS(AttrStateRenderer, AttrType)

// A label that is given the text that it has isn't set anew.
void AttrStateRenderer::Bind(Label& label, AttrHelper::EAttrType type)
{
    const auto show = [&label, type](int64_t value)
    { label.text = AttrHelper::AttrRenderValue(type, value); };
    // Without a stream the label gets 0 once and isn't subscribed, so Bind has to come after
    // AttrHelper::Initialize for the counter to move.
    if (const auto* values = AttrHelper::Instance()->GetAttrStream(type))
        values->Subscribe(label, show);
    else
        show(0);
}

void AttrStateRenderer::OnCreated()
{
    TXT_AttrTarget = Get<Label>();
}

void AttrStateRenderer::OnFirstFrame()
{
    Bind(*TXT_AttrTarget, AttrType);
}
}
