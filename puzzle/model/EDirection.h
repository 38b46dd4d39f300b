#pragma once

#include <cstdint>

namespace game
{
// Sides of a cell, one bit each; a diagonal is the sum of its two sides.
struct EDirection
{
    static constexpr uint32_t NONE = 0;
    static constexpr uint32_t CENTER = 1;
    static constexpr uint32_t TOP = 2;
    static constexpr uint32_t BOTTOM = 4;
    static constexpr uint32_t LEFT = 8;
    static constexpr uint32_t RIGHT = 16;
    static constexpr uint32_t TOP_LEFT = TOP | LEFT;
    static constexpr uint32_t BOTTOM_LEFT = BOTTOM | LEFT;
    static constexpr uint32_t TOP_RIGHT = TOP | RIGHT;
    static constexpr uint32_t BOTTOM_RIGHT = BOTTOM | RIGHT;
};
}
