/*
 * Finds out how a popup's template is loaded: first from a linked list of entries that add
 * themselves when constructed, then from the class's own template path, with default settings for
 * the rest.
 */
#include "framework/ui/popups/PopupAttribute.h"

#include "platform/device/Log.h"
#include "platform/scene/template/Template.h"

namespace game
{
namespace
{
using Entry = PopupAttribute::Entry;

// Set before any constructor runs, so entries in other source files can link themselves in
// whatever their order.
constinit const Entry* firstEntry = nullptr;

// `popup` is a class or its name.
template <class Popup, class Matches>
std::optional<PopupAttribute> Find(const Popup& popup, Matches matches)
{
    for (const Entry* entry = firstEntry; entry; entry = entry->next)
    {
        if (matches(*entry))
            return entry->attribute;
    }
    try
    {
        return PopupAttribute{.local_path = platform::TemplateOf(popup)};
    }
    catch (const platform::TemplateError& error)
    {
        platform::Log::Error(error.what());
        return std::nullopt;
    }
}
}

Entry::Entry(const std::type_info& typeOfClass, std::string_view name, const PopupAttribute& source)
    : type(typeOfClass), className(name), attribute(source), next(firstEntry)
{
    // The list keeps this address, so an entry must stay alive and in place while lookups go on.
    firstEntry = this;
}

std::optional<PopupAttribute> PopupAttribute::Of(const std::type_info& type)
{
    return Find(type, [&](const Entry& entry) { return entry.type == type; });
}

std::optional<PopupAttribute> PopupAttribute::Of(std::string_view className)
{
    return Find(className, [&](const Entry& entry) { return entry.className == className; });
}
}
