/*
 * Numbers drawing layers by their place in one list shared by the whole program: defined names
 * first, then those that Number meets later.
 */
#include "platform/draw/SortingLayers.h"

#include <algorithm>
#include <string>

namespace platform
{
namespace
{
std::vector<std::string>& Names()
{
    static std::vector<std::string> names{"Default"};
    return names;
}

size_t definedCount = 1; // Defined layers come first.
}

void SortingLayers::Define(std::vector<std::string_view> names)
{
    // Replaces the whole list, "Default" included, so numbers given out earlier may then mean
    // other layers.
    Names().assign(names.begin(), names.end());
    definedCount = names.size();
}

std::optional<int> SortingLayers::FindDefined(std::string_view name)
{
    const auto number = static_cast<size_t>(std::ranges::find(Names(), name) - Names().begin());
    return number < definedCount ? std::optional(static_cast<int>(number)) : std::nullopt;
}

int SortingLayers::Number(std::string_view name)
{
    const auto found = std::ranges::find(Names(), name);
    const auto number = static_cast<int>(found - Names().begin());
    if (found == Names().end())
        Names().emplace_back(name);
    return number;
}
}
