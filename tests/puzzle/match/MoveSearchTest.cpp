/*
 * Compares the search for moves, which works with patterns, with a plain trial of the possible
 * swaps. Search collects what the patterns find in the colour layers, and TrySwaps swaps
 * neighbours one at a time and asks Area::IsMatched. Both return sets of from and to, so random
 * boards can be compared directly. Small drawings then check what the sets leave out: pattern ids,
 * the cells that wait and the cells that would join.
 */
#include "Area.h"

#include <gtest/gtest.h>

#include <set>

namespace game
{
namespace
{
using Moves = std::set<std::pair<int, int>>;

// Several patterns can report the same move; the set keeps it once.
Moves Search(const Area& area, std::span<const MatchableMethod> methods = IGMatchMaster::MATCHABLE_METHOD)
{
    std::vector<MatchableTileData> found;
    const SwapWays ways(area.window);
    for (const BitBoard& layer : area.window.Blocks)
        IGMatchMaster::GetMatchableBlocks(layer, ways, methods, found);
    Moves moves;
    for (const MatchableTileData& move : found)
        moves.emplace(move.From, move.To);
    return moves;
}

// Tries all swaps, one by one.
Moves TrySwaps(Area area)
{
    const LayerSet& window = area.window;
    for (int cell = 0; cell < MatchArea::CELLS; ++cell)
    {
        // Such a block matches with none, so it loses its colour here. It can still be swapped,
        // since it is not among the fixed cells below.
        if (window.IgnoreMatching.Has(cell))
            area.colours[cell] = Area::NOTHING;
    }
    Moves moves;
    const BitField128 fixed = window.ImmovableBlocks | window.NotUsedTiles;
    for (int from = 0; from < MatchArea::CELLS; ++from)
    {
        for (int side = 0; side < MatchArea::SIDES; ++side)
        {
            const int to = MatchArea::GetIndex(from % MatchArea::WIDTH + MatchArea::STEP_X[side],
                                               from / MatchArea::WIDTH + MatchArea::STEP_Y[side]);
            // A wall bars the way whether it is noted on the side of the one cell or on the facing
            // side of the other.
            if (to < 0 || fixed.Has(from) || fixed.Has(to) || window.Walls[side].Has(from) ||
                window.Walls[MatchArea::Opposite(side)].Has(to))
                continue;
            std::swap(area.colours[from], area.colours[to]);
            // Only the block that arrives at to is asked about. The one that went the other way
            // gets its turn when from and to change places, so a swap that makes two matches
            // counts as two moves.
            if (area.IsMatched(to))
                moves.emplace(from, to);
            std::swap(area.colours[from], area.colours[to]);
        }
    }
    return moves;
}

TEST(MoveSearch, FindsWhatTryingAllSwapsFinds)
{
    platform::Generator random(5);
    size_t count = 0;
    for (int i = 0; i < 5000; ++i)
    {
        const int colours = 4 + i % 3;
        Area area = Area::Random(random, colours, true);
        // Every fourth board stays without objects.
        if (i % 4)
            area.AddObjects(random);
        area.MakeLayers(colours);
        const Moves expected = TrySwaps(area);
        ASSERT_EQ(Search(area), expected) << "board " << i;
        // The simple table may name other patterns, but it must lead to the same moves.
        ASSERT_EQ(Search(area, IGMatchMaster::SIMPLE_MATCHABLE_METHOD), expected) << "board " << i;
        count += expected.size();
    }
    EXPECT_GT(count, 20000u);
}

TEST(MoveSearch, NamesTheLargestMatchOfAMove)
{
    // The best move is the one with the highest pattern id. These ids belong to the table for
    // moves and differ from those of finished matches: a row of four is 411 here and 401 there. In
    // \"1.11 .1..\" the block at 10 goes up to 1 and closes the row from 0 to 3.
    struct Case
    {
        const char* cells;
        int best;
        int from, to;
    };
    const Case cases[] = {
        {"..1.. 11.11 ..1.. ..1..", 701, 2, 11},
        {"11.11 ..1..", 522, 11, 2},
        {"1.. 1.. .11 1..", 501, 27, 18},
        {"1.11 .1..", 411, 10, 1},
        {"11. .1. 1..", 404, 18, 9},
        {"11.1", 302, 3, 2},
    };
    for (const Case& c : cases)
    {
        SCOPED_TRACE(c.cells);
        BitBoard layer(1, MatchArea::WIDTH, MatchArea::HEIGHT);
        layer.Reset(Area::Cells(c.cells));
        std::vector<MatchableTileData> found;
        ASSERT_TRUE(IGMatchMaster::GetMatchableBlocks(layer, {}, IGMatchMaster::MATCHABLE_METHOD, found));
        const MatchableTileData& best = *std::ranges::max_element(found, {}, &MatchableTileData::PatternId);
        EXPECT_EQ(best.PatternId, c.best);
        EXPECT_EQ(best.From, c.from);
        EXPECT_EQ(best.To, c.to);
    }
}

TEST(MoveSearch, TellsWhatWaitsAndWhatWouldJoin)
{
    BitBoard layer(3, MatchArea::WIDTH, MatchArea::HEIGHT);
    layer.Reset(Area::Cells(".1.. 1.11 .11. .1.."));
    std::vector<MatchableTileData> found;
    IGMatchMaster::GetMatchableBlocks(layer, {}, IGMatchMaster::MATCHABLE_METHOD, found);
    const auto square = std::ranges::find(found, 401, &MatchableTileData::PatternId);
    ASSERT_NE(square, found.end());
    EXPECT_EQ(square->Type, 3);
    // The move fills cell 10, and the square waits with 11, 19 and 20. The blocks at 12 and 28
    // touch it from outside and would be taken in.
    EXPECT_EQ(square->FixedIndices.ToArray(), (std::vector{19, 11, 20}));
    EXPECT_EQ(square->AdditionalIndices.ToArray(), (std::vector{12, 28}));

    std::vector<MatchableTileData> first;
    // With true the search ends at its first find, which must be the same one that leads the full
    // list.
    IGMatchMaster::GetMatchableBlocks(layer, {}, IGMatchMaster::MATCHABLE_METHOD, first, true);
    ASSERT_EQ(first.size(), 1u);
    EXPECT_EQ(first[0], found[0]);
}
}
}
