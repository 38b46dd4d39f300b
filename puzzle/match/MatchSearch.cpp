/*
 * Finds finished shapes in a set of cells of one colour and appends a record for each. The pattern
 * table runs from nine blocks down to three, and the search walks its list of patterns in the
 * order given, so with this table a big shape claims its blocks before a smaller one inside it
 * can. What passes from pattern to pattern is the set of idle cells, which shrinks as shapes take
 * theirs.
 */
#include "puzzle/match/IGMatchMaster.h"

namespace game
{
// Offsets count from the box around the digits, so additional cells can have negative ones: in
// M4_S the "1" is (0, 0), "a" is (0, -1) and "h" is (-1, 0).
constinit const std::array<MatchMethod, 33> IGMatchMaster::MATCH_METHODS{{
    {"M9", 900, '5', "..1.. ..2.. 34567 ..8.. ..9.."},
    {"M7_T1", 711, '3', "..a.. 12345 ..6.. ..7.."},
    {"M7_T2", 712, '5', "..1. ..2. 345a ..6. ..7."},
    {"M7_T3", 713, '5', "..1.. ..2.. 34567 ..a.."},
    {"M7_T4", 714, '3', ".1.. .2.. a345 .6.. .7.."},
    {"M6_L1", 611, '3', ".1.. .2.. 6345"},
    {"M6_L12", 615, '3', "1.. 2.. 345 6.."},
    {"M6_L2", 612, '1', "6123 .4.. .5.."},
    {"M6_L22", 616, '1', "2.. 156 3.. 4.."},
    {"M6_L3", 613, '3', "1236 ..4. ..5."},
    {"M6_L32", 617, '3', "..6 123 ..4 ..5"},
    {"M6_L4", 614, '5', "..1. ..2. 3456"},
    {"M6_L42", 618, '5', "..1 ..2 345 ..6"},
    {"M6_T1", 621, '2', ".6. 123 .4. .5."},
    {"M6_T2", 622, '2', "..1. 4526 ..3."},
    {"M6_T3", 623, '3', ".1. .2. 435 .6."},
    {"M6_T4", 624, '2', ".1.. 6245 .3.."},
    {"M5_H", 501, '3', "12345"},
    {"M5_V", 502, '3', "1 2 3 4 5"},
    {"M5_L1", 511, '3', "1.. 2.. 345"},
    {"M5_L2", 512, '1', "123 4.. 5.."},
    {"M5_L3", 513, '3', "123 ..4 ..5"},
    {"M5_L4", 514, '5', "..1 ..2 345"},
    {"M5_T1", 521, '2', "123 .4. .5."},
    {"M5_T2", 522, '2', "..1 452 ..3"},
    {"M5_T3", 523, '3', ".1. .2. 435"},
    {"M5_T4", 524, '2', "1.. 245 3.."},
    {"M5_P", 503, '2', ".1. 425 .3."},
    {"M4_H", 401, '2', "1234"},
    {"M4_V", 402, '2', "1 2 3 4"},
    {"M4_S", 403, '1', ".ab. h12c g34d .fe."},
    {"M3_H", 301, '2', "123"},
    {"M3_V", 302, '2', "1 2 3"},
}};

namespace
{
// Is there anything at all? Every pattern but the square holds a line of three.
bool HasMatch(const BitField128& cells)
{
    // A bit stays where the cell and its right neighbour are both set; `below` does the same
    // downwards.
    const BitField128 right = cells & MatchArea::Facing(cells, 1, 0);
    const BitField128 below = cells & MatchArea::Facing(cells, 0, 1);
    // Two pairs that overlap by one cell make a line of three. Two level pairs, one under the
    // other, make the square.
    const BitField128 lines = (right & MatchArea::Facing(right, 1, 0)) |
                              (below & MatchArea::Facing(below, 0, 1)) |
                              (right & MatchArea::Facing(right, 0, 1));
    return !lines.IsZero();
}

BitField128 CellsAt(const PatternCells& pattern, int anchor)
{
    BitField128 cells;
    for (const PatternCell& cell : pattern)
    {
        // An additional cell may lie beyond the area, where its index is -1 and it has no bit.
        if (const int index = cell.At(anchor); index >= 0)
            cells |= BitField128::One << index;
    }
    return cells;
}

MatchedTileData MakeRecord(const MatchMethod& method, int anchor, const BitField128& joined)
{
    MatchedTileData match{.Id = method.Id, .CenterObjectIndex = method.Center.At(anchor)};
    for (const PatternCell& cell : method.Cells)
        match.MatchedIndices.Add(cell.At(anchor));
    for (const PatternCell& cell : method.Additional)
    {
        // Each additional cell keeps its slot. If just "c" joins an M4_S, the list is -1, -1, the
        // index of "c", then five times -1.
        const int index = cell.At(anchor);
        match.AdditionalIndices.Add(joined.Has(index) ? index : -1);
    }
    return match;
}
}

// Blocks in `other` help to complete a shape, but such a shape gives no record. `idle` is a copy,
// so the caller's set stays as it was.
void IGMatchMaster::GetMatchedBlocks(BitField128 idle, const BitField128& other,
                                     std::vector<MatchedTileData>& found,
                                     std::span<const MatchMethod> methods)
{
    if (!HasMatch(idle | other))
        return;
    for (const MatchMethod& method : methods)
    {
        int next = 0; // The first place that may still be tried.
        // The places are worked out once per pattern, while the loop below keeps shrinking `idle`.
        // That is why each place is tested again. `next` relies on the places coming in ascending
        // order.
        PlacesIn(method.Cells, idle | other)
            .ForEachBit(
                [&](int place)
                {
                    const BitField128 cells = method.PatternBitmask << place;
                    // An earlier place may have taken some of them.
                    if (place < next || !(cells & ~(idle | other)).IsZero())
                        return;
                    const BitField128 beside = CellsAt(method.Additional, place);
                    // A shape is recorded when all its blocks are idle and no additional cell
                    // holds a block of `other`.
                    if ((cells & ~idle).IsZero() && (beside & other).IsZero())
                    {
                        found.push_back(MakeRecord(method, place, beside & idle));
                        idle &= ~beside;
                        // What begins beside it in its top row is left to smaller patterns.
                        next = place + method.Width;
                    }
                    // This also happens without a record: the idle blocks of such a shape are then
                    // out of reach for the smaller patterns in this call.
                    idle &= ~cells;
                });
        if (idle.IsZero())
            return;
    }
}
}
