/*
 * Runs whole stages through the rules with the headless view and checks the board that results.
 * Start reads a stage from text and waits until the board is at rest; a test then swaps, or writes
 * match or removal records straight into the entity data, and runs frames. Besides the blocks, the
 * tests check that no tile stays busy and that a match gives back its index buffer, since either
 * would hold up later moves.
 */
#include "puzzle/view/headless/HeadlessView.h"

#include "platform/data/JsonNode.h"
#include "platform/scene/World.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/IGEntityManager.h"
#include "puzzle/model/IGIndexBuffer.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/text/StageText.h"
#include "puzzle/view/headless/HeadlessGame.h"
#include "tests/puzzle/game/PlainBoard.h"

#include <gtest/gtest.h>

namespace game
{
namespace
{
class HeadlessViewTest : public testing::Test
{
protected:
    // Rows are 11 cells wide because the board has a border; its own cells start at 1.
    static int At(int x, int y) { return x + y * 11; }

    void Start(const std::string& board)
    {
        game.Start(
            ReadStageText("moves 20\nstars 1 2 3\ncolours 1 2 3 4\ncollect 99 block 1\n" + board, 1).stage);
        ASSERT_TRUE(game.Settle());
    }
    // Skips the search for matches and reports one. The first cell is the centre, so the list must
    // not be empty.
    void Match(std::vector<int> cells, int pattern)
    {
        EngineExtension::CreateEntityData(
            MatchInfo{.PatternId = pattern,
                      .CenterIndex = cells.front(),
                      .BufferId = game.Engine().SharedIndexBuffer()->Create(cells).UID()});
    }
    BlockObject* Block(int cell) { return game.Board().Get<BlockObject>(cell); }
    bool HasBusyTile()
    {
        return std::ranges::any_of(game.Board().Tiles(), [](const Tile& tile) { return tile.IsBusy; });
    }

    platform::World world;
    HeadlessGame game;
};

TEST_F(HeadlessViewTest, BringsBlocksBackThatMatchNothing)
{
    Start(PLAIN_BOARD);
    const BlockObject* block = Block(At(4, 4));
    const platform::Vec3 place = block->Position();
    game.Swap(At(4, 4), At(5, 4));
    // Long enough for the blocks to have changed places, but too short for them to be back.
    for (int frame = 0; frame < 15; ++frame)
        game.Frame();
    EXPECT_EQ(Block(At(5, 4)), block);
    ASSERT_TRUE(game.Settle());
    EXPECT_EQ(Block(At(4, 4)), block);
    // Depth is left out of the comparison; only the place on the board counts.
    EXPECT_EQ(platform::Vec2(block->Position()), platform::Vec2(place));
    EXPECT_FALSE(HasBusyTile());
}

TEST_F(HeadlessViewTest, LeavesASpecialBlockAtTheCentreOfALargeMatch)
{
    Start(PLAIN_BOARD);
    Match({At(4, 9), At(3, 9), At(5, 9), At(6, 9)}, 401);
    ASSERT_TRUE(game.Settle());
    EXPECT_EQ(Block(At(4, 9))->Type(), EBlockObjectType::SPECIAL);
    EXPECT_EQ(Block(At(4, 9))->TypeValue(), EBlockObjectTypeValue::Special::SPECIAL_4L);
    // The matched cells were in the bottom row, so their columns have moved down and the top has
    // to be filled again.
    EXPECT_NE(Block(At(3, 1)), nullptr);
    EXPECT_FALSE(HasBusyTile());
    // The buffer that Match created has to be released once the match is used up.
    EXPECT_EQ(game.Engine().SharedIndexBuffer()->UsedCount(), 0);
}

// A projectile is on its way to a candle that is out while the last one of the group goes out.
TEST_F(HeadlessViewTest, CandlesLeaveEvenIfOneIsAboutToBeHit)
{
    std::string board = PLAIN_BOARD;
    // Replaces the fourth and fifth cell of the first row, nine characters for nine. The key added
    // below tells the reader what c stands for.
    board.replace(board.find("1 2 3 4 1"), 9, "1 2 3 c c");
    Start(board + "key\n  c = candle\n");
    const int first = At(4, 1), last = At(5, 1);
    const auto hit = [this](int cell, bool delayed)
    {
        EngineExtension::CreateEntityData(RequestSingleRemove{
            .Index = cell,
            .Attribute = ObstacleObject::LAYER,
            .RemoveInfo = std::make_shared<RemoveInfo>(RemoveInfo{.DelayedRemove = delayed})});
        for (int frame = 0; frame < 100; ++frame)
            game.Frame();
    };
    hit(first, false); // and the board, which has no move, is shuffled
    // Puts the candle, which is out but still there, into the state of one that a projectile is
    // heading for.
    game.Board().Get<ObstacleObject>(first)->ChangeStateTo(ETileObjectState::WAIT_DESTROYING);
    hit(last, false);
    // Both candles are out by now, but the group may not leave before the awaited hit has arrived.
    ASSERT_NE(game.Board().Get<ObstacleObject>(last), nullptr);
    // The delayed hit is the projectile's arrival, and it releases the whole group.
    hit(first, true);
    EXPECT_EQ(game.Board().Get<ObstacleObject>(first), nullptr);
    EXPECT_EQ(game.Board().Get<ObstacleObject>(last), nullptr);
}
}
}
