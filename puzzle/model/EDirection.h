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

    // One of the nine above, and not another mixture of sides.
    static constexpr bool IsNamed(uint32_t direction)
    {
        constexpr uint32_t NAMED = 1 << CENTER | 1 << TOP | 1 << BOTTOM | 1 << LEFT | 1 << RIGHT |
                                   1 << TOP_LEFT | 1 << BOTTOM_LEFT | 1 << TOP_RIGHT | 1 << BOTTOM_RIGHT;
        return direction < 32 && (NAMED >> direction & 1);
    }
    // Columns and rows to go for one step; rows count downwards.
    static constexpr int StepX(uint32_t direction) { return !!(direction & RIGHT) - !!(direction & LEFT); }
    static constexpr int StepY(uint32_t direction) { return !!(direction & BOTTOM) - !!(direction & TOP); }
};
}
