/*
 * Replaces what its labels say by the translation; running it twice would look up translated texts
 * as keys.
 */
#include "framework/ui/text/TextLocaleUpdater.h"

#include "framework/core/text/ProjectExtensions.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"

namespace game
{
FIELDS(TextLocaleUpdater, LIST_Texts, IsAutoLocale)

void TextLocaleUpdater::OnFirstFrame()
{
    // Without a label this puts an empty reference into the list, which the loop skips.
    if (IsAutoLocale)
        LIST_Texts = {Get<platform::Label>()};
    for (const auto& label : LIST_Texts)
    {
        if (label)
            label->text = ProjectExtensions::Locale(*label->text);
    }
}
}
