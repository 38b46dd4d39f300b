/*
 * Rounds a number and writes it into a label through a template, looking the label up on first
 * use.
 */
#include "framework/ui/text/OnValueChangedText.h"

#include "framework/core/text/StringHelper.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"

#include <cmath>

namespace game
{
FIELDS(OnValueChangedText, templateText, _text, OnValueChangedDelegate)

void OnValueChangedText::OnValueChangedDelegate(float value)
{
    if (!_text)
        _text = GetComponent<platform::Label>();
    if (!_text)
        return;
    // In the default rounding mode 2.5 gives 2 and 3.5 gives 4.
    const int number = static_cast<int>(std::nearbyint(value));
    _text->text = StringHelper::Format(templateText, number);
}
}
