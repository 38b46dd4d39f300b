#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

namespace platform
{
// Object layers by name. A camera draws the layers of its mask; numbers run from 0 to 31.
class Layers
{
public:
    // Those that templates may name, besides "Default" and "UI". Called once at program start.
    static void Define(const std::vector<std::string_view>& names);
    static std::optional<int> FindDefined(std::string_view name);
    // An unknown name takes the next free number.
    static int Number(std::string_view name);
    static std::string_view Name(int layer);
};

// One bit for each layer. Templates name them: "Default, Front".
struct LayerMask
{
    uint32_t bits = ~0u; // All layers.

    LayerMask() = default;
    LayerMask(uint32_t layers) : bits(layers) {}
    bool Has(int layer) const { return bits >> layer & 1; }
};
bool FromText(std::string_view text, LayerMask& mask);
}
