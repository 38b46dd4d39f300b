/*
 * Finds moves that would complete a match, by laying shapes with a gap over the blocks of one
 * layer. `SwapWays` first works out from the board's obstacles and walls which cells can be left
 * towards each side. The search then keeps the places where a shape's fixed blocks are present and
 * a block of the same layer can step into the gap. One `SwapWays` serves all layers of the window
 * it was built from.
 */
#include "puzzle/match/IGMatchMaster.h"

namespace game
{
// In M5_L1 the gap can be filled from "A" on its left or "B" below it. That makes two moves, each
// with the other's cell as its additional one.
constinit const std::array<MatchableMethod, 26> IGMatchMaster::MATCHABLE_METHOD{{
    {"M7_T1", 701, "..a.. 12x34 ..5.. ..6.."}, {"M7_T2", 702, "..1. ..2. 56xa ..3. ..4."},
    {"M7_T3", 703, "..1.. ..2.. 34x56 ..a.."}, {"M7_T4", 704, ".1.. .2.. ax56 .3.. .4.."},
    {"M5_V11011", 521, ".1. .2. axb .3. .4."}, {"M5_H11011", 522, "..a.. 12x34 ..b.."},
    {"M5_T1", 511, ".a. 1x2 .3. .4."},         {"M5_T2", 512, "..3. 12xa ..4."},
    {"M5_T3", 513, ".2. .3. 1x4 .a."},         {"M5_T4", 514, ".1.. ax34 .2.."},
    {"M5_L1", 501, ".1.. .2.. Ax34 .B.."},     {"M5_L2", 502, ".A.. Bx34 .1.. .2.."},
    {"M5_L3", 503, "..A. 12xB ..3. ..4."},     {"M5_L4", 504, "..3. ..4. 12xA ..B."},
    {"M4_V1011", 413, ".1. axb .2. .3."},      {"M4_V1101", 414, ".1. .2. axb .3."},
    {"M4_H1011", 411, ".a.. 1x23 .b.."},       {"M4_H1101", 412, "..a. 12x3 ..b."},
    {"M4_S1", 401, ".a.. bx2+ .13. .+.."},     {"M4_S2", 402, "..a. +1xb .23. ..+."},
    {"M4_S3", 403, "..+. .13. +2xa ..b."},     {"M4_S4", 404, ".+.. .12. ax3+ .b.."},
    {"M3_V101", 303, ".1. axb .2."},           {"M3_V11", 304, ".c. axb .1. .2. dxe .f."},
    {"M3_H101", 301, ".a. 1x2 .b."},           {"M3_H11", 302, ".a..d. cx12xf .b..e."},
}};

// The four squares and the four lines of three. Every shape before them contains one of these
// lines with the same move, so they are enough to tell whether a move exists. They have to stay
// the last eight.
constinit const std::span<const MatchableMethod> IGMatchMaster::SIMPLE_MATCHABLE_METHOD =
    std::span(MATCHABLE_METHOD).last(8);

SwapWays::SwapWays(const LayerSet& window) : Matching(~window.IgnoreMatching)
{
    const BitField128 movable = MatchArea::ALL & ~window.ImmovableBlocks;
    // A move swaps two blocks, so the cell that is entered must be in use and free to move as
    // well.
    const BitField128 goal = movable & ~window.NotUsedTiles;
    for (int side = 0; side < MatchArea::SIDES; ++side)
    {
        // A wall can be noted on either of the two cells. A step to the right is barred by a left
        // wall of the cell entered or, below, by a right wall of the cell left.
        const BitField128 entered = goal & ~window.Walls[MatchArea::Opposite(side)];
        Open[side] = movable & ~window.Walls[side] &
                     MatchArea::Facing(entered, MatchArea::STEP_X[side], MatchArea::STEP_Y[side]);
    }
}

namespace
{
MatchableTileData MakeRecord(const BitBoard& layer, const MatchableMethod& method,
                             const MatchableMethod::Move& move, int place)
{
    MatchableTileData found{
        .Type = layer.Type, .From = move.From.At(place), .To = move.To.At(place), .PatternId = method.Id};
    for (const PatternCell& cell : method.Fixed)
        found.FixedIndices.Add(cell.At(place));
    for (const PatternCell& cell : move.Additional)
    {
        const int index = cell.At(place);
        found.AdditionalIndices.Add(layer.Value.Has(index) ? index : -1);
    }
    return found;
}
}

bool IGMatchMaster::GetMatchableBlocks(const BitBoard& layer, const SwapWays& ways,
                                       std::span<const MatchableMethod> methods,
                                       std::vector<MatchableTileData>& found, bool justOne)
{
    // `found` may already hold moves from other layers, so success is measured by its growth.
    const size_t before = found.size();
    // Blocks that can't match are left out both as waiting blocks and as the one that moves.
    const BitField128 blocks = layer.Value & ways.Matching;
    std::array<BitField128, MatchArea::SIDES> movers;
    for (int side = 0; side < MatchArea::SIDES; ++side)
        movers[side] = blocks & ways.Open[side];

    for (const MatchableMethod& method : methods)
    {
        const BitField128 shapes = PlacesIn(method.Fixed, blocks);
        if (shapes.IsZero())
            continue;
        // The places at which each of the moves can be made.
        std::array<BitField128, decltype(method.Moves)::CAPACITY> places;
        BitField128 any;
        for (int i = 0; i < method.Moves.Length(); ++i)
        {
            const MatchableMethod::Move& move = method.Moves[i];
            // Shifts the movers by the offset of `From`, so that a bit stands at the shape's place
            // and not at the moving block.
            places[i] = shapes & MatchArea::Facing(movers[move.Side], move.From.x, move.From.y);
            any |= places[i];
        }
        any.ForEachBit(
            [&](int place)
            {
                for (int i = 0; i < method.Moves.Length(); ++i)
                {
                    // The walk over the places can't be broken off, so with `justOne` the rest of
                    // it adds nothing.
                    if (places[i].Has(place) && !(justOne && found.size() > before))
                        found.push_back(MakeRecord(layer, method, method.Moves[i], place));
                }
            });
        if (justOne && found.size() > before)
            return true;
    }
    return found.size() > before;
}

// Gives the first move in the order of `methods`, or a record whose cells are all -1 when there is
// none.
MatchableTileData IGMatchMaster::GetMatchableBlock(const BitBoard& layer, const SwapWays& ways,
                                                   std::span<const MatchableMethod> methods)
{
    std::vector<MatchableTileData> found;
    return GetMatchableBlocks(layer, ways, methods, found, true) ? found[0] : MatchableTileData();
}

// Looks at the waiting blocks alone; the block that moves is not asked about.
bool IGMatchMaster::HasFlagInFixedIndices(const BitBoard& layer, const MatchableTileData& move)
{
    return std::ranges::any_of(move.FixedIndices, [&](int cell) { return layer.IsSet(cell); });
}
}
