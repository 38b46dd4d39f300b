/*
 * Holds a colour as four floats, opaque white by default, which leaves another colour unchanged
 * when multiplied with it. The operators do not clamp, so sums and differences may leave 0 to 1
 * until ToByte brings them back.
 */
#pragma once

#include <algorithm>
#include <cstdint>
#include <string_view>

namespace platform
{
// Each part runs from 0 to 1.
struct Color
{
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    static constexpr Color Of255(int r, int g, int b, int a = 255)
    {
        return {r / 255.f, g / 255.f, b / 255.f, a / 255.f};
    }
    static constexpr uint8_t ToByte(float part)
    {
        // Adding 0.5 rounds instead of cutting off: 0.5 gives 128, and 1 gives 255.5, which still
        // ends as 255.
        return static_cast<uint8_t>(std::clamp(part, 0.f, 1.f) * 255 + 0.5f);
    }
    constexpr Color operator*(const Color& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    constexpr Color operator+(const Color& o) const { return {r + o.r, g + o.g, b + o.b, a + o.a}; }
    constexpr Color operator-(const Color& o) const { return {r - o.r, g - o.g, b - o.b, a - o.a}; }
    constexpr Color operator*(float f) const { return {r * f, g * f, b * f, a * f}; }
    constexpr bool operator==(const Color&) const = default;
};

// "#rrggbb", "#rrggbbaa" or a plain name such as "white".
bool FromText(std::string_view text, Color& color);
}
