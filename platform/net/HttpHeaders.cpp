/*
 * Searches the lines from the front, ignoring letter case; Get turns a missing line into an empty
 * string, so only Has tells the two apart.
 */
#include "platform/net/HttpHeaders.h"

#include "platform/data/Text.h"

namespace platform
{
const std::string* HttpHeaders::Find(std::string_view name) const
{
    const auto line =
        std::ranges::find_if(_lines, [&](const auto& one) { return EqualsNoCase(one.first, name); });
    return line == _lines.end() ? nullptr : &line->second;
}

std::string HttpHeaders::Get(std::string_view name) const
{
    const std::string* value = Find(name);
    return value ? *value : std::string();
}
}
