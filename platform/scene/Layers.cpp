/*
 * Numbers layer names by their place in one shared list and turns comma lists of names into masks.
 * Number hands out a new number on demand, while Define also sets the name's bit in `defined`, and
 * FindDefined accepts only names that have that bit.
 */
#include "platform/scene/Layers.h"

#include "platform/data/Text.h"

#include <algorithm>
#include <stdexcept>
#include <string>
#include <vector>

namespace platform
{
namespace
{
constexpr size_t MOST_LAYERS = 32;

std::vector<std::string>& Names()
{
    static std::vector<std::string> names{"Default", "UI"};
    return names;
}

uint32_t defined = 0b11; // One bit for each layer.
}

void Layers::Define(const std::vector<std::string_view>& names)
{
    for (const std::string_view name : names)
        defined |= 1u << Number(name);
}

std::optional<int> Layers::FindDefined(std::string_view name)
{
    const auto found = std::ranges::find(Names(), name);
    const auto number = static_cast<int>(found - Names().begin());
    return found != Names().end() && LayerMask(defined).Has(number) ? std::optional(number) : std::nullopt;
}

int Layers::Number(std::string_view name)
{
    auto& names = Names();
    for (size_t i = 0; i < names.size(); ++i)
    {
        if (names[i] == name)
            return static_cast<int>(i);
    }
    // A mask has 32 bits, so a 33rd name would have no bit to take.
    if (names.size() == MOST_LAYERS)
        throw std::length_error("no layer left for " + std::string(name));
    names.emplace_back(name);
    return static_cast<int>(names.size()) - 1;
}

// Empty text gives an empty mask and true. With Front defined as the third layer, "Default, Front"
// gives 1 | 4 = 5. At an undefined name it stops with false, and the mask keeps the bits found
// before it.
bool FromText(std::string_view text, LayerMask& mask)
{
    mask = 0;
    while (!text.empty())
    {
        const size_t comma = std::min(text.find(','), text.size());
        const std::optional<int> layer = Layers::FindDefined(Trim(text.substr(0, comma)));
        if (!layer)
            return false;
        mask.bits |= 1u << *layer;
        text.remove_prefix(std::min(comma + 1, text.size()));
    }
    return true;
}

std::string_view Layers::Name(int layer)
{
    return layer >= 0 && layer < static_cast<int>(Names().size()) ? std::string_view(Names()[layer]) : "";
}
}
