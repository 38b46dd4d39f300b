/*
 * Writes a request's JSON node as one line of text for debugging, a "label: value" pair for each
 * member in the node's order.
 */
#include "native/messages/QelNativeCallData.h"

#include "framework/core/text/QelExtensionMethod.h"

namespace game
{
namespace
{
// A key that isn't in the table is its own label. The view may point into the caller's key, so it
// must not outlive it.
std::string_view LabelOf(std::string_view key)
{
    constexpr std::pair<std::string_view, std::string_view> LABELS[]{{"main_activity_name", "activityName"},
                                                                     {"package_name", "packageName"},
                                                                     {"profile_scope", "profileScope"},
                                                                     {"permission_name", "permissionName"}};
    for (const auto& [field, label] : LABELS)
    {
        if (field == key)
            return label;
    }
    return key;
}

// A list of the texts A and B reads "[A, B]".
std::string TextOf(const platform::JsonNode& value)
{
    if (!value.IsArray())
        return value.Text();
    std::vector<std::string> items;
    FromNode(value, items);
    return "[" + QelExtensionMethod::Join(items, ", ") + "]";
}
}

std::string CallDebugText(const platform::JsonNode& fields, std::string_view actionLabel)
{
    std::vector<std::string> parts;
    for (const auto& [key, value] : fields.Members())
        parts.push_back(std::string(key == "action" ? actionLabel : LabelOf(key)) + ": " + TextOf(value));
    return QelExtensionMethod::Join(parts, ", ");
}
}
