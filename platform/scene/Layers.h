#pragma once

#include <cstdint>
#include <string_view>

namespace platform
{
// Object layers by name. A camera draws the layers of its mask; numbers run from 0 to 31.
class Layers
{
public:
    // An unknown name takes the next free number.
    static int Number(std::string_view name);
    static std::string_view Name(int layer);
};

// One bit for each layer. Templates name them: "Default, Front".
struct LayerMask
{
    uint32_t bits = ~0u; // all

    LayerMask() = default;
    LayerMask(uint32_t layers) : bits(layers) {}
    bool Has(int layer) const { return bits >> layer & 1; }
};
bool FromText(std::string_view text, LayerMask& mask);
}
