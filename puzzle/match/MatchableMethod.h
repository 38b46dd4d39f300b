#pragma once

#include "puzzle/match/PatternDrawing.h"

namespace game
{
// A shape of one colour that lacks one block to be a match, and the moves that bring it.
struct MatchableMethod
{
    struct Move
    {
        PatternCell From;
        PatternCell To;          // A cell beside `From`.
        PatternCells Additional; // Blocks there would join the match.
        int Side = 0;            // The way from the one to the other.
    };

    std::string_view Name;
    int Id;             // The hundreds are the number of blocks that are matched.
    PatternCells Fixed; // The blocks that are there.
    InlineFixedArray<Move, 6 * static_cast<int>(sizeof(Move))> Moves;

    // In the drawing an "x" is a gap, and a small letter a block that moves into the gap beside it, in
    // the order of the alphabet. Blocks on "+" would join. So would those on a capital, which is a small
    // letter otherwise.
    constexpr MatchableMethod(std::string_view name, int id, std::string_view drawing) : Name(name), Id(id)
    {
        const PatternDrawing picture(drawing);
        Fixed = picture.Blocks();
        const PatternCells capitals = picture.Cells('A', 'F');
        for (const PatternCell& from : picture.Cells('a', 'f'))
            AddMove(from, picture);
        for (const PatternCell& from : capitals)
            AddMove(from, picture);
    }

    // ---- Given by the interface, not used by the game
    static int TypeToPatternId(std::string_view name); // -1 for none
    static std::string_view PatternIdToType(int id);   // Empty for none.

private:
    constexpr void AddMove(PatternCell from, const PatternDrawing& picture)
    {
        Move move;
        move.From = from;
        move.Additional = picture.Cells('+');
        for (const PatternCell& other : picture.Cells('A', 'F'))
        {
            if (other != from)
                move.Additional.Add(other);
        }
        for (const PatternCell& gap : picture.Cells('x'))
        {
            for (int side = 0; side < MatchArea::SIDES; ++side)
            {
                if (from.x + MatchArea::STEP_X[side] != gap.x || from.y + MatchArea::STEP_Y[side] != gap.y)
                    continue;
                move.To = gap;
                move.Side = side;
            }
        }
        Moves.Add(move);
    }
};
}
