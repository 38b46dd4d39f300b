#pragma once

#include "platform/time/Random.h"
#include "puzzle/match/IGMatchMaster.h"

#include <array>
#include <string_view>

namespace game
{
// A 9 x 9 area as a test sees it: what stands on each cell, and what can be done with it.
struct Area
{
    static constexpr int NOTHING = 0; // No block, or one that matches with none.

    std::array<int, MatchArea::CELLS> colours{};
    LayerSet window;

    // Rows from the top, parted by blanks; missing cells are empty.
    static BitField128 Cells(std::string_view rows, char mark = '1')
    {
        BitField128 cells;
        int column = 0, row = 0;
        for (const char letter : rows)
        {
            if (letter == ' ')
            {
                column = 0;
                ++row;
                continue;
            }
            if (letter == mark)
                cells |= BitField128::One << MatchArea::GetIndex(column, row);
            ++column;
        }
        return cells;
    }

    BitField128 Cells(int colour) const
    {
        BitField128 cells;
        for (int cell = 0; cell < MatchArea::CELLS; ++cell)
        {
            if (colours[cell] == colour)
                cells |= BitField128::One << cell;
        }
        return cells;
    }

    void MakeLayers(int count)
    {
        window.Blocks.clear();
        for (int colour = 1; colour <= count; ++colour)
        {
            BitBoard& layer = window.Blocks.emplace_back(colour, MatchArea::WIDTH, MatchArea::HEIGHT);
            layer.Reset(Cells(colour));
        }
    }

    int ColourAt(int column, int row) const
    {
        const int cell = MatchArea::GetIndex(column, row);
        return cell < 0 ? NOTHING : colours[cell];
    }
    // Is the cell part of a line of three or of a square? Asked cell by cell, without any pattern.
    bool IsMatched(int cell) const
    {
        const int column = cell % MatchArea::WIDTH, row = cell / MatchArea::WIDTH;
        const int colour = colours[cell];
        if (colour == NOTHING)
            return false;
        const auto run = [&](int x, int y)
        {
            int length = 0;
            while (ColourAt(column + x * (length + 1), row + y * (length + 1)) == colour)
                ++length;
            return length;
        };
        if (run(-1, 0) + run(1, 0) >= 2 || run(0, -1) + run(0, 1) >= 2)
            return true;
        for (const int x : {-1, 1})
            for (const int y : {-1, 1})
                if (ColourAt(column + x, row) == colour && ColourAt(column, row + y) == colour &&
                    ColourAt(column + x, row + y) == colour)
                    return true;
        return false;
    }
    bool HasMatch() const
    {
        for (int cell = 0; cell < MatchArea::CELLS; ++cell)
        {
            if (IsMatched(cell))
                return true;
        }
        return false;
    }

    // Blocks of so many colours by chance, without a match if asked for.
    static Area Random(platform::Generator& random, int colours, bool matchless)
    {
        Area area;
        for (int cell = 0; cell < MatchArea::CELLS; ++cell)
        {
            do
                area.colours[cell] = random.Range(1, colours + 1);
            while (matchless && area.IsMatched(cell));
        }
        return area;
    }
    // Obstacles, blocks that match with none, cells without a block, walls.
    void AddObjects(platform::Generator& random)
    {
        const auto chance = [&](int percent) { return random.Range(0, 100) < percent; };
        for (int cell = 0; cell < MatchArea::CELLS; ++cell)
        {
            const BitField128 bit = BitField128::One << cell;
            if (chance(8))
                window.ImmovableBlocks |= bit;
            if (chance(5))
                window.IgnoreMatching |= bit;
            else if (chance(8))
            {
                window.NotUsedTiles |= bit;
                colours[cell] = NOTHING;
            }
            for (BitField128& walls : window.Walls)
            {
                if (chance(4))
                    walls |= bit;
            }
        }
    }
};
}
