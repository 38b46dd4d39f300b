/*
 * Paints the chosen colour onto the targets and, as a shadow, onto the labels.
 */
#include "services/agegate/AgeGateUI_IndexableColors.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"

namespace game
{
FIELDS(AgeGateUI_IndexableColors, _colors, _targets, _shadowTargets)

void AgeGateUI_IndexableColors::SetColorIndex(int index)
{
    // Choosing the current index again repaints nothing.
    if (index < 0 || index == _index || index >= std::ssize(_colors))
        return;
    _index = index;
    for (const auto& target : _targets)
    {
        if (target)
            target->SetColor(_colors[index]);
    }
    for (const auto& label : _shadowTargets)
    {
        if (!label)
            continue;
        // The style is copied, changed and set as a whole, so its other settings stay.
        platform::TextStyle style = *label->style;
        style.shadow = _colors[index];
        label->style = style;
    }
}
}
