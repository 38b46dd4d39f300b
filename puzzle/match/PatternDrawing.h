#pragma once

#include "puzzle/match/MatchArea.h"
#include "puzzle/model/containers/InlineFixedArray.h"

#include <cstdint>
#include <string_view>

namespace game
{
// A cell of a pattern, counted from the top left corner of the box around its blocks.
struct PatternCell
{
    int8_t x = 0;
    int8_t y = 0;

    constexpr bool operator==(const PatternCell&) const = default;

    // The cell's place when the pattern is put at this cell of the area; -1 for outside.
    constexpr int At(int anchor) const
    {
        return MatchArea::GetIndex(anchor % MatchArea::WIDTH + x, anchor / MatchArea::WIDTH + y);
    }
};

using PatternCells = InlineFixedArray<PatternCell, 12 * static_cast<int>(sizeof(PatternCell))>;

// The places in the area at which all of the pattern's cells lie in the set.
constexpr BitField128 PlacesIn(const PatternCells& pattern, const BitField128& cells)
{
    BitField128 places = MatchArea::ALL;
    for (const PatternCell& cell : pattern)
    {
        places &= MatchArea::Facing(cells, cell.x, cell.y);
        if (places.IsZero())
            break;
    }
    return places;
}

// A pattern as text: rows from the top, parted by blanks. The digits are its blocks and count them in
// their order; other marks are cells around them, a point is any cell.
class PatternDrawing
{
public:
    constexpr explicit PatternDrawing(std::string_view text)
    {
        PatternCell corner{INT8_MAX, INT8_MAX};
        PatternCell cell;
        for (const char mark : text)
        {
            if (mark == ' ')
            {
                cell = {0, static_cast<int8_t>(cell.y + 1)};
                continue;
            }
            if (mark >= '1' && mark <= '9')
                corner = {std::min(corner.x, cell.x), std::min(corner.y, cell.y)};
            _marks.Add({mark, cell});
            ++cell.x;
        }
        for (Mark& mark : _marks)
        {
            mark.cell.x -= corner.x;
            mark.cell.y -= corner.y;
        }
    }

    // The cells with a mark from `first` to `last`, ordered by mark and equal ones as they are read.
    constexpr PatternCells Cells(char first, char last) const
    {
        PatternCells found;
        for (char wanted = first; wanted <= last; ++wanted)
        {
            for (const Mark& mark : _marks)
            {
                if (mark.letter == wanted)
                    found.Add(mark.cell);
            }
        }
        return found;
    }
    constexpr PatternCells Cells(char mark) const { return Cells(mark, mark); }
    constexpr PatternCells Blocks() const { return Cells('1', '9'); }

private:
    struct Mark
    {
        char letter = '.';
        PatternCell cell;
    };
    InlineFixedArray<Mark, 36 * static_cast<int>(sizeof(Mark))> _marks;
};
}
