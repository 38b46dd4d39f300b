/*
 * Cuts the text before the first comma off the list: "speed, name" gives "speed" and leaves "
 * name".
 */
#include "framework/core/json/JsonMapping.h"

#include "platform/data/Text.h"

namespace game
{
std::string_view TakeName(std::string_view& names)
{
    const size_t end = std::min(names.find(','), names.size());
    const std::string_view name = platform::Trim(names.substr(0, end));
    names.remove_prefix(std::min(end + 1, names.size()));
    return name;
}
}
