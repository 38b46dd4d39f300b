/*
 * Sets a text, shows the object and leaves it to a routine to hide it again; a new text first
 * clears the old one.
 */
#include "versus/hud/news/IGBlitzTopUIToast.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"

namespace game
{
FIELDS(IGBlitzTopUIToast, TXT_Toast)

void IGBlitzTopUIToast::Show(std::string_view text)
{
    Clear();
    TXT_Toast->text = std::string(text);
    GetObject().SetActive(true);
    StartRoutine(Co_Stay());
}

platform::Routine IGBlitzTopUIToast::Co_Stay()
{
    co_await platform::Seconds(2);
    Clear();
}
}
