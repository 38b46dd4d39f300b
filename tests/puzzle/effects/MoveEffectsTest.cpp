#include "tests/puzzle/view/ViewFixture.h"

namespace game
{
namespace
{
using MoveEffectsTest = ViewFixture;

TEST_F(MoveEffectsTest, BringsBlocksBackThatMatchNothing)
{
    Start(BoardAround());
    const BlockObject* block = Block(At(4, 4));
    const platform::Vec2 place = block->Position();
    game.Swap(At(4, 4), At(5, 4));
    Frames(8);
    EXPECT_GT(block->Position().x, place.x + EConfig::TileObject::HALF_WIDTH);
    EXPECT_FALSE(game.IsSettled());
    Settle();
    EXPECT_EQ(Block(At(4, 4)), block);
    EXPECT_EQ(platform::Vec2(block->Position()), place);
    EXPECT_EQ(block->GetObject().Scale(), platform::Vec2(1, 1));
}
}
}
