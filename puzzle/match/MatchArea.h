#pragma once

#include "puzzle/model/EConfig.h"
#include "puzzle/model/containers/BitField128.h"

#include <array>

namespace game
{
// The window's 9 x 9 cells as matches are searched: a bit a cell, column + 9 * row, row 0 on top.
// A set of cells is handled as a whole: whatever holds for one cell is asked of all at once.
struct MatchArea
{
    static constexpr int WIDTH = EConfig::Screen::SCREEN_COL_COUNT;
    static constexpr int HEIGHT = EConfig::Screen::SCREEN_ROW_COUNT;
    static constexpr int CELLS = WIDTH * HEIGHT;
    static constexpr BitField128 ALL = BitField128::FirstBits(CELLS);

    // The sides of a cell.
    static constexpr int LEFT = 0;
    static constexpr int BOTTOM = 1;
    static constexpr int RIGHT = 2;
    static constexpr int TOP = 3;
    static constexpr int SIDES = 4;
    static constexpr std::array<int, SIDES> STEP_X{-1, 0, 1, 0};
    static constexpr std::array<int, SIDES> STEP_Y{0, 1, 0, -1};
    static constexpr int Opposite(int side) { return (side + 2) % SIDES; }

    // -1 outside the area.
    static constexpr int GetIndex(int column, int row)
    {
        const bool inside = column >= 0 && column < WIDTH && row >= 0 && row < HEIGHT;
        return inside ? column + row * WIDTH : -1;
    }

    // The cells from which the one so many columns to the right and rows down is in the set.
    static constexpr BitField128 Facing(const BitField128& cells, int columns, int rows)
    {
        return cells >> (columns + rows * WIDTH) & FROM_COLUMNS[columns + WIDTH - 1];
    }

    // The cells beside the set, side by side.
    static constexpr BitField128 Around(const BitField128& cells)
    {
        return Facing(cells, -1, 0) | Facing(cells, 1, 0) | Facing(cells, 0, -1) | Facing(cells, 0, 1);
    }

private:
    // The cells that have so many columns beside them, for each number of columns to go, from -8 to 8.
    static const std::array<BitField128, 2 * WIDTH - 1> FROM_COLUMNS;
};

inline constexpr std::array<BitField128, 2 * MatchArea::WIDTH - 1> MatchArea::FROM_COLUMNS = []
{
    std::array<BitField128, 2 * WIDTH - 1> found;
    for (int columns = 1 - WIDTH; columns < WIDTH; ++columns)
    {
        for (int cell = 0; cell < CELLS; ++cell)
        {
            if (GetIndex(cell % WIDTH + columns, cell / WIDTH) >= 0)
                found[columns + WIDTH - 1] |= BitField128::One << cell;
        }
    }
    return found;
}();
}
