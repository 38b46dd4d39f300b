/*
 * Swaps two blocks that make no match and follows the first one there and back.
 */
#include "tests/puzzle/view/ViewFixture.h"

namespace game
{
namespace
{
using SwapViewTest = ViewFixture;

TEST_F(SwapViewTest, BringsBlocksBackThatMatchNothing)
{
    Start(PlainBoardWith({{1, 9, '2'}, {2, 8, '3'}, {3, 8, '2'}}));
    const BlockObject* block = Block(At(4, 4));
    const platform::Vec2 place = block->Position();
    game.Swap(At(4, 4), At(5, 4));
    Frames(8);
    // Eight frames in, the block is more than half a cell to the right, so the swap is really
    // shown before it is undone.
    EXPECT_GT(block->Position().x, place.x + EConfig::TileObject::HALF_WIDTH);
    EXPECT_FALSE(game.IsSettled());
    Settle();
    EXPECT_EQ(Block(At(4, 4)), block);
    EXPECT_EQ(platform::Vec2(block->Position()), place);
    EXPECT_EQ(block->GetObject().Scale(), platform::Vec2(1, 1));
}
}
}
