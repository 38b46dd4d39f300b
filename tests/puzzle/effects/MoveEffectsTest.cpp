/*
 * Watches how blocks look while they move: swapped, falling, passing a warp or coming in at the
 * top. The tests cause the movement with a swap or with hits that open gaps, then sample scale,
 * position or opacity frame by frame. Most end with Settle and check that the block is back in its
 * normal shape, since what a movement changes must be undone even if it is cut short.
 */
#include "platform/draw/SpriteRenderer.h"
#include "tests/puzzle/effects/StoryFixture.h"

namespace game
{
namespace
{
using MoveEffectsTest = StoryFixture;

TEST_F(MoveEffectsTest, BringsBlocksBackThatMatchNothing)
{
    Start(BoardAround());
    const BlockObject* block = Block(At(4, 4));
    const platform::Vec2 place = block->Position();
    game.Swap(At(4, 4), At(5, 4));
    Frames(8);
    // After 8 frames the block is more than halfway into the next cell, which shows that it did
    // move before it came back.
    EXPECT_GT(block->Position().x, place.x + EConfig::TileObject::HALF_WIDTH);
    EXPECT_FALSE(game.IsSettled());
    Settle();
    EXPECT_EQ(Block(At(4, 4)), block);
    EXPECT_EQ(platform::Vec2(block->Position()), place);
    EXPECT_EQ(block->GetObject().Scale(), platform::Vec2(1, 1));
}

TEST_F(MoveEffectsTest, OutlinesACellWithAsFewPiecesAsFit)
{
    using D = EDirection;
    struct Case
    {
        std::vector<uint32_t> sides;
        bool isOpposite;
        std::string pieces;
    };
    Start(BoardAround());
    // Three sides need one piece turned by 270 degrees, and two that meet in a corner need one
    // turned by 180. Opposite sides can't share a piece, so they take two single ones.
    for (const Case& given :
         {Case{{D::TOP, D::BOTTOM, D::LEFT}, false, "FX2_edge_03 270 "},
          Case{{D::BOTTOM, D::RIGHT}, false, "FX2_edge_02 180 "},
          Case{{D::LEFT, D::RIGHT}, true, "FX2_edge_01 0 FX2_edge_01 180 "}, Case{{}, false, ""}})
    {
        EngineExtension::CreateEntityData(RequestMatchEdgeEffect{
            .Index = At(4, 6), .Directions = given.sides, .Opposite = given.isOpposite});
        Frames(1);
        std::string pieces;
        for (const platform::Object* piece : Shown(IGResources::FX_MATCH_EDGE))
        {
            EXPECT_EQ(Distance(*piece, PlaceOf(At(4, 6))), 0);
            pieces += platform::Format(
                "{0} {1} ", piece->FindBelow("fx1")->Get<platform::SpriteRenderer>()->GetSprite().Name(),
                piece->Rotation());
        }
        EXPECT_EQ(pieces, given.pieces);
        Settle();
    }
}

TEST_F(MoveEffectsTest, ABlockIsLongInItsFallAndInShapeAfterIt)
{
    for (const char* kind : {"block 5", "special 2", "pudding 2", "can", "goto goal"})
    {
        SCOPED_TRACE(kind);
        Start(BoardAround(kind));
        const platform::Object& look = Block(At(5, 5))->Look().TypeRoot();
        // Two cells below the block are emptied, so it falls two rows, long enough to be seen
        // stretched.
        Hit(At(5, 7));
        Hit(At(5, 8));
        float longest = 1;
        for (int frame = 0; frame < 60; ++frame)
        {
            Frames(1);
            // The greatest height in 60 frames is kept, because the frame in which the block is
            // longest differs by kind.
            longest = std::max(longest, look.Scale().y);
        }
        EXPECT_GT(longest, 1.05f);
        Settle();
        Frames(60);
        EXPECT_EQ(look.Scale(), platform::Vec2(1, 1));
    }
}

TEST_F(MoveEffectsTest, ABlockThatIsSwappedAsItLandsIsInShape)
{
    const auto dropNewBlock = [this]
    {
        Start(BoardAround());
        Hit(At(5, 1));
        Frames(2);
    };
    const auto hasLanded = [this]
    {
        // The cell can be empty while the new block is still on its way, so null counts as not
        // landed.
        const BlockObject* block = Block(At(5, 1));
        return block && ETileObjectState::IsIdle(block->State());
    };
    dropNewBlock();
    int fall = 0;
    // The first drop only measures how many frames the fall takes. The second starts from the same
    // board and stops one frame short, so both drops must take equally long.
    for (; !hasLanded(); ++fall)
        Frames(1);

    dropNewBlock();
    Frames(fall - 1);
    ASSERT_FALSE(hasLanded());
    const TileDisplayObject& look = Block(At(5, 1))->Look();
    game.Swap(At(5, 1), At(6, 1));
    Frames(1);
    // Makes sure that the swap really took hold during the landing; otherwise the checks below
    // would prove nothing.
    ASSERT_TRUE(ETileObjectState::IsSwaping(look.GetTileObject().State()));
    Settle();
    Frames(60);
    EXPECT_EQ(look.TypeRoot().Scale(), platform::Vec2(1, 1));
    EXPECT_EQ(look.TypeRoot().FindBelow("body")->Get<platform::SpriteRenderer>()->GetColor().a, 1);
}

TEST_F(MoveEffectsTest, ASpecialBlockThatRestsBelowAWarpHasItsHalo)
{
    Start(PlainBoardWith(
              {{5, 2, 'x'}, {5, 3, 'v'}, {5, 4, '.'}, {5, 6, '^'}, {1, 9, '2'}, {2, 8, '3'}, {3, 8, '2'}}) +
          "key\n  x = special 2\n  v = warp in\n  ^ = warp out\n");
    // The first hit brings the block from the warp's entrance to its exit and lets the special one
    // down into the entrance. The second hit brings the special one through.
    Hit(At(5, 6));
    Settle();
    Frames(2);
    Hit(At(5, 6));
    Settle();
    ASSERT_TRUE(EBlockObjectType::IsSpecial(Block(At(5, 6))->Type()));
    EXPECT_EQ(Block(At(5, 6))->Look().GetTypeAnimatorClipName(), "FX1_Cross_idle");
}

TEST_F(MoveEffectsTest, NewBlocksComeOutOfTheBoardsEdge)
{
    Start(BoardAround());
    // Half a cell above the centre of the top row is the upper edge of the board.
    const float edge = PlaceOf(At(5, 1)).y + EConfig::TileObject::HALF_HEIGHT;
    float highest = 0;
    Hit(At(5, 5));
    for (int frame = 0; frame < 60; ++frame)
    {
        Frames(1);
        for (const BlockObject* block :
             game.Board().GetTileObjectsListInLayer<BlockObject>(BlockObject::LAYER))
        {
            const platform::Object& look = block->Look().TypeRoot();
            const platform::Object* body = look.FindBelow("body");
            // Blocks waiting above are there but fully transparent, so only those that can be seen
            // count. The top of a stretched block is taken with its scale.
            if (body && body->Get<platform::SpriteRenderer>()->GetColor().a > 0)
                highest = std::max(highest, look.WorldPosition().y +
                                                look.Scale().y * EConfig::TileObject::HALF_HEIGHT);
        }
    }
    EXPECT_NEAR(highest, edge, EConfig::TileObject::HEIGHT / 4);
}

// Blocks that wait above a column, also inside the window, are not seen; those that have fallen in are.
TEST_F(MoveEffectsTest, NewBlocksFadeInAsTheyFall)
{
    // The two top cells of column 4 are taken out, so its new blocks wait inside the window, above
    // the first real cell.
    Start(PlainBoardWith({{4, 1, '.'}, {4, 2, '.'}, {1, 9, '2'}, {2, 8, '3'}, {3, 8, '2'}}));
    Hit(At(4, 4));
    Hit(At(7, 4));
    Settle();
    for (const BlockObject* block : game.Board().GetTileObjectsListInLayer<BlockObject>(BlockObject::LAYER))
    {
        const platform::Object* body = block->GetObject().FindBelow("body");
        const float alpha = body ? body->Get<platform::SpriteRenderer>()->GetColor().a : 1;
        // A block on a cell of the board is fully opaque, one on a place outside it fully
        // transparent.
        EXPECT_EQ(alpha, game.Board().IsValidTile(block->Index()) ? 1 : 0) << block->Index();
    }
}
}
}
