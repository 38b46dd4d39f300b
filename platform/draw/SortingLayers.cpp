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
}

void SortingLayers::Define(std::vector<std::string_view> names)
{
    Names().assign(names.begin(), names.end());
}

int SortingLayers::Number(std::string_view name)
{
    const auto found = std::ranges::find(Names(), name);
    const auto number = static_cast<int>(found - Names().begin());
    if (found == Names().end())
        Names().emplace_back(name);
    return number;
}

std::string_view SortingLayers::Name(int layer)
{
    return layer >= 0 && layer < static_cast<int>(Names().size()) ? std::string_view(Names()[layer]) : "";
}
}
