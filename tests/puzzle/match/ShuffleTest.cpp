/*
 * Checks that a shuffle leaves a board without a match and says truly whether it has a move.
 * Random areas with objects and held cells go through IGShuffleHelper::Shuffle, which changes the
 * window in place; a copy taken before shows what had to stay. HasMove and TakeColours then read
 * the result back, through the move search and Area's match test.
 */
#include "Area.h"

#include "puzzle/match/IGShuffleHelper.h"

#include <gtest/gtest.h>

namespace game
{
namespace
{
bool HasMove(const LayerSet& window)
{
    std::vector<MatchableTileData> found;
    for (const BitBoard& layer : window.Blocks)
        IGMatchMaster::GetMatchableBlocks(layer, SwapWays(window), IGMatchMaster::MATCHABLE_METHOD, found);
    return !found.empty();
}

// Writes just the cells that some layer holds. The others keep their old value, which is already
// NOTHING where there is no block.
void TakeColours(Area& area)
{
    for (const BitBoard& layer : area.window.Blocks)
        layer.Value.ForEachBit([&](int cell) { area.colours[cell] = layer.Type; });
}

TEST(Shuffle, GivesAMoveAndNoMatch)
{
    // The shared generator and the local one that makes the boards are both seeded, so a failing
    // board number comes up again.
    platform::Random::Seed(3);
    platform::Generator random(3);
    int withoutMove = 0;
    for (int i = 0; i < 5000; ++i)
    {
        const int colours = 4 + i % 3;
        Area area = Area::Random(random, colours, true);
        if (i % 5)
            area.AddObjects(random);
        for (int cell = 0; cell < MatchArea::CELLS; ++cell)
        {
            // Holds from none to nine tenths of the cells, depending on i: with i % 10 = 3, the
            // draws 0, 1 and 2 out of ten hold a cell.
            if (random.Range(0, 10) < i % 10)
                area.window.IgnoreShuffle |= BitField128::One << cell;
        }
        area.MakeLayers(colours);
        const LayerSet before = area.window;

        const bool playable = IGShuffleHelper::Shuffle(area.window);
        ASSERT_EQ(playable, HasMove(area.window));
        withoutMove += !playable;

        const BitField128 held = before.ImmovableBlocks | before.IgnoreShuffle;
        BitField128 taken;
        for (size_t layer = 0; layer < before.Blocks.size(); ++layer)
        {
            const BitField128& now = area.window.Blocks[layer].Value;
            ASSERT_EQ(now & held, before.Blocks[layer].Value & held) << "board " << i;
            ASSERT_TRUE((now & taken).IsZero()) << "two blocks on a cell of board " << i;
            taken |= now;
        }
        // No block may get lost or turn up on an unused cell.
        ASSERT_EQ(taken, MatchArea::ALL & ~before.NotUsedTiles) << "board " << i;
        TakeColours(area);
        ASSERT_FALSE(area.HasMatch()) << "board " << i;
    }
    // On a crowded or walled board a move can be impossible, but this may happen on fewer than 25
    // of the 5000.
    EXPECT_LT(withoutMove, 25);
}

TEST(Shuffle, LeavesOtherKindsAlone)
{
    platform::Random::Seed(3);
    platform::Generator random(4);
    Area area = Area::Random(random, 4, true);
    // This kind gets a layer of its own below. MakeLayers(4) covers colours 1 to 4, so cells 40
    // and 41 are in none of those layers, and no colour may move onto them.
    area.colours[40] = area.colours[41] = 1 << 10;
    area.MakeLayers(4);
    area.window.Blocks.emplace_back(1 << 10, MatchArea::WIDTH, MatchArea::HEIGHT).Reset(area.Cells(1 << 10));
    const LayerSet before = area.window;
    EXPECT_TRUE(IGShuffleHelper::Shuffle(area.window));
    EXPECT_EQ(area.window.Blocks.back(), before.Blocks.back());
    EXPECT_NE(area.window.Blocks, before.Blocks);
    for (int colour = 0; colour < 4; ++colour)
        EXPECT_TRUE((area.window.Blocks[colour].Value & before.Blocks.back().Value).IsZero());

    area.window = before;
    // With all cells held there is nothing to exchange, and calling Shuffle regardless must change
    // no layer.
    area.window.IgnoreShuffle = MatchArea::ALL;
    EXPECT_FALSE(IGShuffleHelper::CanShuffle(area.window));
    IGShuffleHelper::Shuffle(area.window);
    EXPECT_EQ(area.window.Blocks, before.Blocks);
}

// A few blocks that can't make a move among themselves: the shuffle ends all the same.
TEST(Shuffle, GivesUpWhereNoMoveIsPossible)
{
    platform::Random::Seed(3);
    Area area;
    area.colours[0] = area.colours[1] = area.colours[9] = 1;
    area.window.NotUsedTiles = MatchArea::ALL & ~Area::Cells("11 1");
    area.MakeLayers(3);
    EXPECT_FALSE(IGShuffleHelper::Shuffle(area.window));
}
}
}
