/*
 * Checks that a tile made by the item guide is placed on a cell without entering the board, and is
 * put away when the guide is removed.
 */
#include "puzzle/effects/items/IGGuideDestroyableBlockObjectEffect.h"
#include "puzzle/view/ESortingLayer.h"
#include "tests/puzzle/effects/StoryFixture.h"

namespace game
{
namespace
{
using ItemGuideTest = StoryFixture;
using Guide = IGGuideDestroyableBlockObjectEffect;

TEST_F(ItemGuideTest, PiecesThatItMakesStandInTheirCellsAndEndWithIt)
{
    Start(BoardAround());
    Effects().ShowEffect<Guide>(nullptr, {});
    Frames(1);
    const BlockObject& made = Effects().FindEffect<Guide>()->CreateTileObject<BlockObject>(
        IGResources::BLOCK, At(4, 4), EBlockObjectType::NORMAL, 3);
    EXPECT_EQ(platform::Vec2(made.Position()), PlaceOf(At(4, 4)));
    // The board keeps its own block in that cell.
    EXPECT_NE(Block(At(4, 4)), &made);

    Effects().RemoveEffect<Guide>();
    EXPECT_FALSE(made.IsActive());
}
}
}
