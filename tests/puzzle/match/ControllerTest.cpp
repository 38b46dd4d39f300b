/*
 * Runs the match controller and the matchable controller on built boards and checks what they post
 * as entity data and what they do to blocks. Tests edit the ViewData inside Build's callback, or
 * change blocks once the board stands. The first fixture steps the match controller by hand and
 * reads the MatchInfo it posts. The second steps the world and the matchable controller frame by
 * frame, since hints and shuffles take time. Both read results from the shared IGEntityManager, so
 * data left from an earlier step counts until it is removed.
 */
#include "tests/puzzle/engine/EngineFixture.h"

#include "puzzle/engine/touch/IGTouchController.h"
#include "puzzle/match/IGMatchController.h"
#include "puzzle/match/IGMatchableController.h"
#include "puzzle/model/containers/CellList.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/records/Hud.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/view/ETileDrawType.h"

#include <set>

namespace game
{
namespace
{
class MatchControllerTest : public EngineFixture
{
protected:
    // The default colour 6 makes a single call enough for one group; a second group needs a colour
    // of its own if the two are to be told apart.
    void Paint(std::initializer_list<int> cells, uint8_t colour = 6)
    {
        for (const int cell : cells)
            Block(cell)->ChangeTypeTo(EBlockObjectType::NORMAL, colour, 0);
    }
    std::vector<std::shared_ptr<MatchInfo>> Search()
    {
        // Older matches have to go first, or they would be read again as the result of this step.
        // No time needs to pass for a search, so the step is zero long.
        IGEntityManager::RemoveDataToType<MatchInfo>();
        engine.MatchController()->AdvanceTime(0);
        return IGEntityManager::GetDataList<MatchInfo>();
    }
    // A MatchInfo carries just a buffer id; its cells lie in indexBuffer under that id. As a set
    // they compare without regard to order.
    std::set<int> CellsOf(const MatchInfo& match)
    {
        const FixedArray<int> cells = indexBuffer.Get(match.BufferId);
        return {cells.begin(), cells.end()};
    }
};

TEST_F(MatchControllerTest, PostsEachMatchOnce)
{
    Build();
    // The built board has no match of its own, so whatever is found later comes from the painted
    // cells.
    EXPECT_TRUE(Search().empty());
    Paint({At(1, 1), At(2, 1), At(3, 1)});
    // Painted second but found first, because colour 5 is searched before colour 6. The block at
    // (9, 8) lies beside the square of four and is taken in with it, which makes five cells.
    Paint({At(7, 7), At(7, 8), At(8, 7), At(8, 8), At(9, 8)}, 5);
    const auto matches = Search();
    ASSERT_EQ(matches.size(), 2u);
    EXPECT_EQ(matches[0]->PatternId, 403) << "colour by colour";
    EXPECT_EQ(CellsOf(*matches[0]), (std::set{At(7, 7), At(7, 8), At(8, 7), At(8, 8), At(9, 8)}));
    EXPECT_EQ(matches[0]->CenterIndex, At(7, 7));
    EXPECT_EQ(CellsOf(*matches[1]), (std::set{At(1, 1), At(2, 1), At(3, 1)}));
    EXPECT_TRUE(Search().empty()) << "nothing has come to rest since";
}

TEST_F(MatchControllerTest, WaitsForBlocksOnTheirWay)
{
    Build();
    Paint({At(2, 4), At(3, 4), At(4, 4), At(5, 4)});
    // The three resting blocks would be a match by themselves, but the fourth is still on its way
    // and could make it larger, so nothing may be posted yet.
    Block(At(5, 4))->ChangeStateTo(ETileObjectState::MOVING);
    EXPECT_TRUE(Search().empty());
    // SWAP_IDLE counts as being at rest. The match is then the line of four, 401, and not a line
    // of three with a block left over.
    Block(At(5, 4))->ChangeStateTo(ETileObjectState::SWAP_IDLE);
    ASSERT_EQ(Search().size(), 1u);
    EXPECT_EQ(IGEntityManager::GetDataList<MatchInfo>()[0]->PatternId, 401);
}

TEST_F(MatchControllerTest, PutsTheSpecialBlockWhereThePlayerSwapped)
{
    // In swapped and covered, -1 stands for no cell. The same line of four is used in each case,
    // so a different centre can come just from the swap or the jail.
    struct Case
    {
        const char* name;
        int swapped, covered;
        int center;
    };
    const Case cases[] = {
        {"the pattern's own", -1, -1, At(3, 4)},
        {"the swapped block", At(5, 4), -1, At(5, 4)},
        {"not under an obstacle", At(5, 4), At(5, 4), At(3, 4)},
    };
    for (const Case& c : cases)
    {
        SCOPED_TRACE(c.name);
        Build(
            [&](ViewData& view)
            {
                if (c.covered != -1)
                    view.SetObstacleType(c.covered, EObstacleObjectType::JAIL);
            });
        Paint({At(2, 4), At(3, 4), At(4, 4), At(5, 4)});
        // This is how the test marks a block as the one the player swapped; the search then
        // prefers its cell as the centre, unless an obstacle covers it.
        if (c.swapped != -1)
            Block(c.swapped)->SwapFrameCount = -1;
        ASSERT_EQ(Search().size(), 1u);
        EXPECT_EQ(IGEntityManager::GetDataList<MatchInfo>()[0]->CenterIndex, c.center);
        // The next case builds another board, so this one's controllers are cleared first.
        engine.ClearController();
    }
}

TEST_F(MatchControllerTest, LeavesOutWhatCantMatch)
{
    // Three rows would each hold a line of three if their middle block could match: row 2 has one
    // being destroyed, row 4 one in a prison, row 7 a pudding.
    Build(
        [](ViewData& view)
        {
            view.SetObstacleType(At(3, 4), EObstacleObjectType::PRISON);
            view.SetBlockType(At(3, 7), EBlockObjectType::PUDDING);
        });
    // Blocks of another type are passed over, because Paint would turn the pudding into a normal
    // block and complete its line.
    for (const int row : {2, 4, 7})
        for (const int column : {2, 3, 4})
            if (Block(At(column, row))->Type() == EBlockObjectType::NORMAL)
                Paint({At(column, row)});
    Block(At(3, 2))->ChangeStateTo(ETileObjectState::DESTROYING);
    EXPECT_TRUE(Search().empty());
}

class MatchableControllerTest : public EngineFixture
{
protected:
    // Set on construction, so that it holds before a test calls Build.
    MatchableControllerTest() { shufflesAtStart = true; }
    IGMatchableController& Matchable() { return *engine.MatchableController(); }
    // Works as the game's root does, but with nothing else that could be unstable.
    void Frame()
    {
        world.Step();
        if (Matchable().IsActivated())
            Matchable().AdvanceTime(1.0f / 60);
        // Handed on after the controller's step, so the engine's state follows from this frame and
        // not from the one before.
        engine.SetStabled(Matchable().IsStabled());
    }
    void Frames(int count)
    {
        for (int i = 0; i < count; ++i)
            Frame();
    }
    CellList Hint()
    {
        CellList cells;
        Matchable().GetHintIndex(cells);
        return cells;
    }
    // A hole is written as 0, which keeps the position in the list equal to the cell index.
    std::vector<uint8_t> Colours()
    {
        std::vector<uint8_t> colours;
        for (int cell = 0; cell < SIZE * SIZE; ++cell)
            colours.push_back(Block(cell) ? Block(cell)->TypeValue() : 0);
        return colours;
    }
    // Nothing but the blocks on these cells; the others are holes.
    static void KeepOnly(ViewData& view, const std::set<int>& cells)
    {
        for (int cell = 0; cell < SIZE * SIZE; ++cell)
        {
            if (!cells.contains(cell))
                view.SetBlockType(cell, EBlockObjectType::NONE);
        }
    }
};

TEST_F(MatchableControllerTest, ShowsTheBestMoveAfterAWhile)
{
    // Moving the 1 at (4, 3) down to (4, 4) gives four in a row, from column 2 to 5. Moving the
    // one at (5, 4) to the left would give just three, so the hint must name the first move.
    Build(
        [](ViewData& view)
        {
            KeepOnly(view, {At(2, 4), At(3, 4), At(4, 4), At(4, 3), At(5, 4)});
            for (const int cell : {At(2, 4), At(3, 4), At(4, 3), At(5, 4)})
                view.SetBlockTypeValue(cell, 1);
            view.SetBlockTypeValue(At(4, 4), 2);
        });
    EXPECT_FALSE(Matchable().IsStabled());
    Frames(4);
    EXPECT_TRUE(Matchable().IsStabled());
    EXPECT_EQ(Hint().ToArray(), (std::vector{At(4, 3), At(4, 4)}));
    EXPECT_FALSE(IGEntityManager::HasData<RequestMatchEdgeEffect>());

    // Three seconds at 60 frames each. The move is known after four frames, but it is shown on the
    // board only after this wait.
    Frames(3 * 60);
    EXPECT_EQ(ClipOf(Block(At(4, 3))), "FX1_NormalBlock_hint_bottom");
    const auto edges = IGEntityManager::GetDataList<RequestMatchEdgeEffect>();
    ASSERT_EQ(edges.size(), 4u);
    EXPECT_EQ(edges[0]->Index, At(4, 4));
    EXPECT_EQ(edges[0]->Directions, (std::vector{EDirection::TOP, EDirection::BOTTOM}));
    EXPECT_TRUE(edges[0]->Opposite && edges[0]->IsHint);

    // The request is taken up within one frame and the block goes back to idle. The wait then
    // starts anew, and the same hint returns after another three seconds.
    EngineExtension::CreateEntityData(StopHint());
    Frame();
    EXPECT_EQ(ClipOf(Block(At(4, 3))), "FX1_NormalBlock_idle");
    Frames(3 * 60);
    EXPECT_EQ(ClipOf(Block(At(4, 3))), "FX1_NormalBlock_hint_bottom");
}

TEST_F(MatchableControllerTest, ShufflesWhenThereIsNoMove)
{
    std::set<int> cells;
    for (int x = 2; x < 7; ++x)
        for (int y = 2; y < 7; ++y)
            cells.insert(At(x, y));
    Build(
        [&](ViewData& view)
        {
            // The colour is 1 + (column + 2 * row) % 5, so the same one returns a knight's move
            // away: (2, 2) and (3, 4) both get 2. Within a row or column it returns after five
            // cells, too far for one swap to make a line.
            KeepOnly(view, cells);
            // No colour comes near itself, but for the jail, which must not change.
            for (const int cell : cells)
                view.SetBlockTypeValue(cell, 1 + (cell % SIZE + 2 * (cell / SIZE)) % 5);
            view.SpawnData->RespawnTypes = {1, 2, 3, 4, 5};
            view.SetObstacleType(At(2, 2), EObstacleObjectType::JAIL);
        });
    const std::vector<uint8_t> before = Colours();
    // Put to sleep by hand, so that finding it active at the end shows that the shuffle wakes this
    // controller too.
    engine.TouchController()->SetActiveController(false);
    // By now the shuffle is announced and the match controller sleeps, but the blocks still have
    // their old colours; they change during the 150 frames that follow.
    Frames(4);
    EXPECT_TRUE(IGEntityManager::HasData<ShowShuffleUI>());
    EXPECT_FALSE(Matchable().IsStabled());
    EXPECT_FALSE(engine.MatchController()->IsActivated());
    EXPECT_EQ(Colours(), before);

    Frames(150);
    EXPECT_TRUE(Matchable().IsStabled());
    EXPECT_TRUE(engine.MatchController()->IsActivated());
    EXPECT_TRUE(engine.TouchController()->IsActivated()) << "all are woken";
    EXPECT_NE(Colours(), before);
    EXPECT_EQ(Colours()[At(2, 2)], before[At(2, 2)]);
    EXPECT_EQ(Hint().Length(), 2);
    EXPECT_EQ(IGEntityManager::GetDataList<ShowShuffleUI>().size(), 1u);
}

TEST_F(MatchableControllerTest, AnAnnouncedShuffleShufflesNothing)
{
    // With true the call announces a shuffle and leaves the blocks and the match controller as
    // they are. Before Build it must not even announce one.
    Matchable().DoShuffle(true);
    EXPECT_FALSE(IGEntityManager::HasData<ShowShuffleUI>()) << "there is no board yet";

    Build([](ViewData&) {});
    const std::vector<uint8_t> before = Colours();
    Matchable().DoShuffle(true);
    ASSERT_EQ(IGEntityManager::GetDataList<ShowShuffleUI>().size(), 1u);
    EXPECT_TRUE(IGEntityManager::GetDataList<ShowShuffleUI>()[0]->UseSkill);
    EXPECT_TRUE(engine.MatchController()->IsActivated());
    EXPECT_EQ(Colours(), before);
}

TEST_F(MatchableControllerTest, ShufflesOnceWhereNoMoveIsPossible)
{
    // Three blocks in a corner shape can't form a line or a square, whatever their colours.
    Build([](ViewData& view) { KeepOnly(view, {At(2, 2), At(3, 2), At(2, 3)}); });
    // Far longer than one shuffle takes, so a second announcement would show up here. The
    // controller must settle even though there is still no move.
    Frames(400);
    EXPECT_EQ(IGEntityManager::GetDataList<ShowShuffleUI>().size(), 1u);
    EXPECT_TRUE(Matchable().IsStabled());
    EXPECT_TRUE(engine.MatchController()->IsActivated());
}

// A shuffle that is asked for while a block falls waits for it, and the game goes on.
TEST_F(MatchableControllerTest, ShufflesAfterEverythingRests)
{
    Build();
    Frames(180); // The board has no move at first.
    ASSERT_TRUE(Matchable().IsStabled());
    Block(At(4, 4))->ChangeStateTo(ETileObjectState::MOVING);
    EngineExtension::CreateEntityData(RequestShuffle());
    // Two seconds with one block still moving: the request stays open and the board must not count
    // as stable.
    Frames(120);
    EXPECT_FALSE(Matchable().IsStabled());
    Block(At(4, 4))->ChangeStateTo(ETileObjectState::IDLE);
    Frames(90);
    EXPECT_TRUE(Matchable().IsStabled());
    EXPECT_TRUE(engine.MatchController()->IsActivated());
}

TEST_F(MatchableControllerTest, MakesABoardOfWhatTheStageLeavesToChance)
{
    // The blocks are drawn by chance, so one board would prove little.
    for (int i = 0; i < 20; ++i)
    {
        Build(
            [](ViewData& view)
            {
                // Inside the rim, cells whose column and row add up to a multiple of 4 keep what
                // the stage gives them: (1, 3) stays, (1, 2) is drawn. Both jailed cells, with
                // sums 6 and 7, are drawn too.
                for (int y = 1; y < SIZE - 1; ++y)
                    for (int x = 1; x < SIZE - 1; ++x)
                        if ((x + y) % 4 != 0)
                            view.SetBlockType(At(x, y), EBlockObjectType::RANDOM);
                view.SetObstacleType(At(3, 3), EObstacleObjectType::JAIL);
                view.SetObstacleType(At(3, 4), EObstacleObjectType::JAIL);
            });
        const std::vector<uint8_t> before = Colours();
        Frames(4);
        // One search by hand shows that the drawn colours made no match; the hint below shows that
        // they left a move.
        engine.MatchController()->AdvanceTime(0);
        EXPECT_FALSE(IGEntityManager::HasData<MatchInfo>());
        EXPECT_EQ(Hint().Length(), 2);
        for (int cell = 0; cell < SIZE * SIZE; ++cell)
        {
            if ((cell % SIZE + cell / SIZE) % 4 == 0)
                EXPECT_EQ(Colours()[cell], before[cell]);
        }
        engine.ClearController();
    }
}
}
}
