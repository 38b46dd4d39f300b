#pragma once

#include "puzzle/match/PatternDrawing.h"

namespace game
{
// One shape that is a match when all its cells hold blocks of one colour.
struct MatchMethod
{
    std::string_view Name;
    int Id;                     // The hundreds are the number of blocks.
    PatternCells Cells;         // In the order in which records list them.
    PatternCells Additional;    // Cells next to the shape. Blocks there join the match.
    PatternCell Center;         // The match leaves its special block there.
    int Width = 0;              // The width of the shape.
    BitField128 PatternBitmask; // The shape in the area's top left corner.

    // `center` is the digit of the centre, letters are additional cells.
    constexpr MatchMethod(std::string_view name, int id, char center, std::string_view drawing)
        : Name(name),
          Id(id),
          Cells(PatternDrawing(drawing).Blocks()),
          Additional(PatternDrawing(drawing).Cells('a', 'h')),
          Center(Cells[center - '1'])
    {
        for (const PatternCell& cell : Cells)
        {
            Width = std::max(Width, cell.x + 1);
            PatternBitmask |= BitField128::One << cell.At(0);
        }
    }

    // ---- Given by the interface, not used by the game
    static int TypeToPatternId(std::string_view name); // -1 for none
    static std::string_view PatternIdToType(int id);   // Empty for none.
};
}
