/*
 * Writes the translation of its key into the label beside it each time it is enabled, if there is
 * one.
 */
#include "framework/ui/text/LocaleText.h"

#include "framework/core/text/ProjectExtensions.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"

namespace game
{
FIELDS(LocaleText, key)

void LocaleText::OnEnabled()
{
    if (auto* label = Get<platform::Label>())
        label->text = ProjectExtensions::Locale(key);
}
}
