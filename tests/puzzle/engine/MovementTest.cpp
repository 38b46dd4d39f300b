/*
 * Checks how blocks fall, slide, pass through ghosts and warps, and come in from spawners, first
 * on boards laid out by hand and then on stage files and random boards. Fall drives the
 * controllers frame by frame and Settle repeats it until movement reports that it is stable. A
 * test empties cells and compares where particular blocks end up. The settings for spawn patterns
 * are static, so the tests that change them clear them again at the end.
 */
#include "EngineFixture.h"

#include "platform/data/Files.h"
#include "platform/time/Random.h"
#include "platform/time/Time.h"
#include "puzzle/engine/movement/IGMovementController.h"
#include "puzzle/engine/movement/IGSpawnController.h"
#include "puzzle/model/EConfig.h"
#include "puzzle/model/kinds/EBoundaryObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/kinds/ETriggerObjectType.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/records/Spawn.h"
#include "puzzle/model/stage/TriggerToData.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/text/StageText.h"
#include "puzzle/view/pools/IGObjectPoolManager.h"

namespace game
{
namespace
{
// Gravity alone, or with new blocks coming in. Nothing is matched or removed but by the test.
class MovementTest : public EngineFixture
{
protected:
    static constexpr int FRAMES_TO_SETTLE = 900;

    // Steps the world first and then hands its frame time to the controllers. Spawning comes
    // before movement, so gravity already sees the new blocks in the same frame. Without the
    // spawns flag no new block is asked for.
    void Fall(int frames = 1)
    {
        for (int i = 0; i < frames; ++i)
        {
            world.Step();
            if (spawns)
                engine.SpawnController()->AdvanceTime(platform::Time::Delta());
            // Removes the spawn events present at this point, so that they don't gather from frame
            // to frame.
            IGEntityManager::RemoveDataToType<SpawnEventData>();
            engine.MovementController()->AdvanceTime(platform::Time::Delta());
        }
    }
    // The frames that it took.
    int Settle()
    {
        // At least one frame runs before the first question, since movement may still report the
        // rest from before cells were emptied. A result of 900 means that the board didn't settle
        // in time, which is why callers ask for less than FRAMES_TO_SETTLE.
        int frames = 0;
        do
            Fall();
        while (++frames < FRAMES_TO_SETTLE && !engine.MovementController()->IsStabled());
        return frames;
    }
    void Empty(std::initializer_list<int> cells)
    {
        // Clears the block layer alone; obstacles, walls and triggers stay.
        for (const int cell : cells)
            engine.SharedBoard()->ClearTileObject(BlockObject::LAYER, cell);
    }
    // No blocks in the column but in these rows.
    void KeepInColumn(int x, std::initializer_list<int> rows)
    {
        // Covers rows 1 to 9; row 0, where a spawner may stand, is left as it is.
        for (int y = 1; y < SIZE - 1; ++y)
        {
            if (std::ranges::count(rows, y) == 0)
                Empty({At(x, y)});
        }
    }
    // The three blocks that a spawner makes next for column 4, in the order of their coming.
    std::array<uint8_t, 3> NewColours()
    {
        // Needs spawns to be set and a spawner above column 4, or the cells read below stay empty.
        // Six blocks stay at the bottom, so just rows 1 to 3 are filled anew.
        KeepInColumn(4, {4, 5, 6, 7, 8, 9});
        Settle();
        // The first block to come falls deepest, so row 3 is read first and row 1 last.
        return {Block(At(4, 3))->TypeValue(), Block(At(4, 2))->TypeValue(), Block(At(4, 1))->TypeValue()};
    }
    // The list has a slot for each tile, with null where there is no block, so empty slots are
    // taken off its size.
    int CountBlocks() const
    {
        const TileObjectList& blocks = *engine.SharedBoard()->GetTileObjectsByLayer(BlockObject::LAYER);
        return static_cast<int>(blocks.size() - std::ranges::count(blocks, nullptr));
    }

    // Sets the whole set of sides, so a second call for the same cell replaces the first.
    static void Wall(ViewData& view, int cell, uint32_t sides)
    {
        view.SetBoundaryType(cell, EBoundaryObjectType::STEEL_WALL);
        view.SetBoundaryTypeValue(cell, static_cast<uint8_t>(sides));
    }
    // Takes the block out as well, since closing the cell alone would leave one in the view.
    static void Hole(ViewData& view, int cell)
    {
        view.TileData[cell].IsAllowedControl = false;
        view.SetBlockType(cell, EBlockObjectType::NONE);
    }
    // A warp needs both the record that joins the two cells and a trigger at each end.
    static void Warp(ViewData& view, int from, int to)
    {
        auto warp = std::make_shared<TriggerFromToData>();
        warp->From = from;
        warp->To = to;
        view.Data.push_back(warp);
        view.SetTileObjectType(ETileObjectAttr::TRIGGER, from, ETriggerObjectType::WARP_IN);
        view.SetTileObjectType(ETileObjectAttr::TRIGGER, to, ETriggerObjectType::WARP_OUT);
    }

    bool spawns = false;
};

// A block takes its next cell as soon as it starts to fall, while its position follows over the
// frames. The one above can start only when that cell is free, hence a frame later.
TEST_F(MovementTest, FallsCellByCellWithoutStopping)
{
    Build();
    Empty({At(4, 5), At(4, 6), At(4, 7)});
    BlockObject* lowest = Block(At(4, 4));
    BlockObject* next = Block(At(4, 3));
    Fall();
    EXPECT_EQ(lowest->Index(), At(4, 5));
    EXPECT_EQ(next->Index(), At(4, 3)) << "the next one follows a frame later";
    Fall();
    EXPECT_EQ(next->Index(), At(4, 4));

    float speed = 0;
    while (lowest->Index() != At(4, 7) || !ETileObjectState::IsIdle(lowest->State()))
    {
        // Crossing from cell to cell must not slow the block down, so its speed may never drop
        // before it lands.
        ASSERT_GE(lowest->CurrentVelocity(), speed);
        speed = lowest->CurrentVelocity();
        Fall();
    }
    Settle();
    EXPECT_EQ(Block(At(4, 6)), next);
    EXPECT_EQ(platform::Vec2(next->Position()), IGData::Coordinate::WorldIndexToPosition(At(4, 6)));
}

// Two quiet frames aren't enough, the third is. After that a busy tile and a block that isn't idle
// are tried one at a time, and each alone has to prevent rest.
TEST_F(MovementTest, IsStableFromTheThirdQuietFrame)
{
    Build();
    IGMovementController& movement = *engine.MovementController();
    Fall(2);
    EXPECT_FALSE(movement.IsStabled());
    Fall();
    EXPECT_TRUE(movement.IsStabled());

    engine.SharedBoard()->SetTileAsBusy(At(4, 4), true);
    Fall();
    EXPECT_FALSE(movement.IsStabled());
    EXPECT_TRUE(movement.IsEmptyChangeStateIndices());
    engine.SharedBoard()->SetTileAsBusy(At(4, 4), false);
    Block(At(5, 5))->ChangeStateTo(ETileObjectState::SWAP_START);
    Fall(3);
    // Three frames would be enough on a quiet board, so it is the state of the block that holds
    // this back.
    EXPECT_FALSE(movement.IsStabled());
    EXPECT_TRUE(movement.IsEmptyBusyTileIndices());
}

// Setting the corner while a block still has to fall leaves two areas to look after. Once the
// board rests, only one may remain, or the list would grow with each move of the window.
TEST_F(MovementTest, ForgetsAreasThatHaveSettled)
{
    Build();
    Empty({At(4, 9)});
    IGData::SetLeftTopWorldCoord({1, 1}); // The window has moved.
    Fall();
    EXPECT_EQ(IGData::Area::Count(), 2);
    EXPECT_LT(Settle(), FRAMES_TO_SETTLE);
    EXPECT_EQ(IGData::Area::Count(), 1);
}

// Cells in the shade of something are filled from the side, from the left if it can.
TEST_F(MovementTest, SlidesUnderWhatHoldsBlocksBack)
{
    // The field from is the cell whose block should take the gap, or -1 if nothing can.
    struct Case
    {
        const char* name;
        std::function<void(ViewData&)> change;
        int from;
    };
    // The gap is (5, 5), with its column shut off above. With a wall only on top, (4, 4) still
    // gets in by way of (4, 5). A wall on the left closes that too, and (6, 4) comes by way of (6,
    // 5). The last case has just the outer ring above it, so the gap stays.
    const Case cases[] = {
        {"wall", [](ViewData& view) { Wall(view, At(5, 5), EDirection::TOP); }, At(4, 4)},
        {"box",
         [](ViewData& view)
         {
             view.SetBlockType(At(5, 4), EBlockObjectType::NONE);
             view.SetObstacleType(At(5, 4), EObstacleObjectType::BOX);
         },
         At(4, 4)},
        {"jail", [](ViewData& view) { view.SetObstacleType(At(5, 4), EObstacleObjectType::JAIL); }, At(4, 4)},
        {"hole", [](ViewData& view) { Hole(view, At(5, 4)); }, At(4, 4)},
        {"jail on the left",
         [](ViewData& view)
         {
             Wall(view, At(5, 5), EDirection::TOP);
             view.SetObstacleType(At(4, 4), EObstacleObjectType::JAIL);
         },
         At(6, 4)},
        {"walls on the left",
         [](ViewData& view) { Wall(view, At(5, 5), EDirection::TOP | EDirection::LEFT); }, At(6, 4)},
        {"first row", [](ViewData& view) { Wall(view, At(5, 1), EDirection::TOP); }, -1},
    };
    for (const Case& c : cases)
    {
        SCOPED_TRACE(c.name);
        Build(c.change);
        const int empty = c.from == -1 ? At(5, 1) : At(5, 5);
        Empty({empty});
        // Looked up before the fall, because the block has left this cell one frame later.
        BlockObject* expected = c.from == -1 ? nullptr : Block(c.from);
        Fall();
        EXPECT_EQ(Block(empty), expected);
        EXPECT_LT(Settle(), FRAMES_TO_SETTLE);
        // Each case builds its own board, so the last one is cleared before the next Build.
        engine.ClearController();
        IGData::Clear();
    }
}

// Both (3, 6) and (5, 6) could slide into (4, 7) in the same frame. The left one gets it; the
// other has to keep its cell and stay idle, not begin a move with nowhere to go.
TEST_F(MovementTest, GivesACellToTheFirstOfTwo)
{
    Build([](ViewData& view) { view.SetBlockType(At(4, 6), EBlockObjectType::GHOST); });
    Empty({At(4, 7)});
    // What could pass the ghost isn't free, so that both sides are asked.
    engine.SharedBoard()->SetTileAsBusy(At(4, 5), true);
    BlockObject* left = Block(At(3, 6));
    BlockObject* right = Block(At(5, 6));
    Fall();
    EXPECT_EQ(left->Index(), At(4, 7));
    EXPECT_EQ(right->Index(), At(5, 6));
    EXPECT_TRUE(ETileObjectState::IsIdle(right->State()));
}

// The ghost stays where it is, and the block above goes from row 5 to row 7 in a single change of
// cell, without taking row 6 in between.
TEST_F(MovementTest, PassesGhosts)
{
    Build([](ViewData& view) { view.SetBlockType(At(4, 6), EBlockObjectType::GHOST); });
    Empty({At(4, 7)});
    const BlockObject* ghost = Block(At(4, 6));
    BlockObject* over = Block(At(4, 5));
    Fall();
    EXPECT_EQ(over->Index(), At(4, 7));
    EXPECT_LT(Settle(), FRAMES_TO_SETTLE);
    EXPECT_EQ(Block(At(4, 6)), ghost);
    EXPECT_EQ(Block(At(4, 7)), over);
}

// The block over the ghost is waiting to be destroyed and can't move. The one behind it must not
// jump over both, so the gap is filled from the side.
TEST_F(MovementTest, PassesNothingButGhosts)
{
    Build([](ViewData& view) { view.SetBlockType(At(4, 6), EBlockObjectType::GHOST); });
    Empty({At(4, 7)});
    Block(At(4, 5))->ChangeStateTo(ETileObjectState::WAIT_DESTROYING);
    const BlockObject* behind = Block(At(4, 4));
    BlockObject* left = Block(At(3, 6));
    Fall();
    EXPECT_EQ(behind->Index(), At(4, 4));
    EXPECT_EQ(left->Index(), At(4, 7));
}

// Runs the same checks for several pairs of entrance and exit. A hole under the entrance leaves
// the warp as the only way on, and one above the exit keeps blocks from simply falling into it.
class WarpTest : public MovementTest, public testing::WithParamInterface<std::pair<int, int>>
{
protected:
    WarpTest()
    {
        Build(
            [this](ViewData& view)
            {
                Warp(view, entry, exit);
                Hole(view, entry + SIZE);
                Hole(view, exit - SIZE);
            });
    }

    // Set before the body of the constructor runs, so the function given to Build can already use
    // both.
    const int entry = GetParam().first;
    const int exit = GetParam().second;
};

// The exit is checked by colour, not by address, as the block that comes out may be another
// object. The one that moves up to the entrance has to be the same object as before.
TEST_P(WarpTest, CarriesBlocksThrough)
{
    const uint8_t colour = Block(entry)->TypeValue();
    const int before = CountBlocks();
    const BlockObject* follower = Block(entry - SIZE);
    Empty({exit});
    EXPECT_LT(Settle(), FRAMES_TO_SETTLE);
    ASSERT_NE(Block(exit), nullptr);
    EXPECT_EQ(Block(exit)->TypeValue(), colour);
    EXPECT_EQ(Block(entry), follower);
    EXPECT_EQ(Block(entry + SIZE), nullptr);
    // One block was taken out by hand after the count, so the warp itself must neither lose nor
    // double any.
    EXPECT_EQ(CountBlocks(), before - 1);
}

// With both ends empty, the exit has to wait for the block that is about to reach the entrance.
// The two blocks diagonally above it could slide in meanwhile, and must still be in their places
// at the end.
TEST_P(WarpTest, TheExitWaitsForAnEntranceThatIsEmptyForAMoment)
{
    const uint8_t colour = Block(entry - SIZE)->TypeValue();
    const BlockObject* neighbours[] = {Block(exit - SIZE - 1), Block(exit - SIZE + 1)};
    Empty({entry, exit});
    EXPECT_LT(Settle(), FRAMES_TO_SETTLE);
    ASSERT_NE(Block(exit), nullptr);
    EXPECT_EQ(Block(exit)->TypeValue(), colour);
    EXPECT_EQ(Block(exit - SIZE - 1), neighbours[0]);
    EXPECT_EQ(Block(exit - SIZE + 1), neighbours[1]);
}

// The width is written out as 11 because SIZE is protected and can't be reached out here. In the
// first pair, (4, 4) to (4, 6), the hole below the entrance and the one above the exit are the
// same cell, (4, 5).
INSTANTIATE_TEST_SUITE_P(Ways, WarpTest,
                         testing::Values(std::pair(4 + 4 * 11, 4 + 6 * 11),   // down the same column
                                         std::pair(3 + 4 * 11, 7 + 7 * 11),   // to another column
                                         std::pair(3 + 8 * 11, 7 + 2 * 11))); // upwards

// Here (3, 4) has two ways on, down to (3, 5) and through the warp to (7, 1), and both are empty.
// If a block went both ways, the total would drop by less than the two taken out.
TEST_F(MovementTest, ANewBlockForEachThatEntersAWarp)
{
    // No hole under the entrance: what enters must not stay there as well.
    Build([](ViewData& view) { Warp(view, At(3, 4), At(7, 1)); });
    const int before = CountBlocks();
    Empty({At(7, 1), At(3, 5)});
    EXPECT_LT(Settle(), FRAMES_TO_SETTLE);
    EXPECT_EQ(CountBlocks(), before - 2);
    EXPECT_NE(Block(At(7, 1)), nullptr);
    EXPECT_NE(Block(At(3, 5)), nullptr);
}

// The request has to be made once on arrival and not again in the frames that follow. It is still
// there to be counted, because nothing in this test carries it out.
TEST_F(MovementTest, ReportsWhatReachesItsGoal)
{
    Build(
        [](ViewData& view)
        {
            view.SetBlockType(At(4, 8), EBlockObjectType::GOTO_GOAL);
            view.SetTileObjectType(ETileObjectAttr::TRIGGER, At(4, 9), ETriggerObjectType::GOAL_POINT);
        });
    Empty({At(4, 9)});
    Settle();
    const auto requests = IGEntityManager::GetDataList<RequestSingleRemove>();
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_EQ(requests[0]->Index, At(4, 9));
    EXPECT_EQ(requests[0]->Attribute, ETileObjectAttr::BLOCK);
}

TEST_F(MovementTest, NewRowsComeDownAsOneStack)
{
    constexpr float WIDEST = 1.7f * EConfig::TileObject::HEIGHT; // The distance from block to block.
    // Fall looks at this flag in each frame; without it the emptied column would stay empty.
    spawns = true;
    Build([](ViewData& view) { view.SetObstacleType(At(4, 0), EObstacleObjectType::SPAWN_BLOCK); });
    KeepInColumn(4, {});
    float gap = 0;
    // Measured in each frame, not just at the end, since a gap would open during the fall and be
    // closed again at rest.
    do
    {
        Fall();
        std::vector<float> heights;
        for (int y = 0; y < SIZE; ++y)
        {
            if (const BlockObject* block = Block(At(4, y)))
                heights.push_back(block->Position().y);
        }
        // Goes from the top row down, and height grows upwards, so each difference is the distance
        // to the block below. With fewer than two blocks there is nothing to measure.
        for (size_t i = 1; i < heights.size(); ++i)
            gap = std::max(gap, heights[i - 1] - heights[i]);
    } while (!engine.MovementController()->IsStabled());
    EXPECT_LT(gap, WIDEST);
}

// The pattern 2/1 means two blocks of one colour, then one of another. With a probability of 100,
// the first three that come in have to follow it.
TEST_F(MovementTest, ColoursNewBlocksByThePattern)
{
    IGData::SpawnBalanceInfo::Count = 1;
    IGData::SpawnBalanceInfo::Probability = 100;
    IGData::SpawnBalanceInfo::PatternInfo = "2/1";
    spawns = true;
    Build([](ViewData& view) { view.SetObstacleType(At(4, 0), EObstacleObjectType::SPAWN_BLOCK); });
    EngineExtension::CreateEntityData(SpawnObjectFix{});
    // One frame lets the spawner take up the request before column 4 is opened.
    Fall();
    const auto [a, b, c] = NewColours();
    EXPECT_EQ(a, b);
    EXPECT_NE(b, c);

    // One round a game. Sooner or later chance breaks the pattern.
    EngineExtension::CreateEntityData(SpawnObjectFix{});
    Fall();
    bool isBroken = false;
    // A single round could match the pattern by chance, so up to 30 are tried until one differs.
    // If the second request were granted too, it would show as a pattern that holds.
    for (int round = 0; round < 30 && !isBroken; ++round)
    {
        const auto [d, e, f] = NewColours();
        isBroken = d != e || e == f;
    }
    EXPECT_TRUE(isBroken);
    // These settings are static and would otherwise reach the tests that follow.
    IGData::SpawnBalanceInfo::Clear();
}

// Leaves a pattern of nine after three blocks and then brings in another. If the spawner went on
// from its old place, the next blocks need not begin with the pair that 2/1 asks for.
TEST_F(MovementTest, StartsANewPatternFromItsFirstBlock)
{
    platform::Random::Seed(1);
    IGData::SpawnBalanceInfo::Count = 1;
    IGData::SpawnBalanceInfo::Probability = 100;
    IGData::SpawnBalanceInfo::PatternInfo = "9";
    spawns = true;
    Build([](ViewData& view) { view.SetObstacleType(At(4, 0), EObstacleObjectType::SPAWN_BLOCK); });
    EngineExtension::CreateEntityData(SpawnObjectFix{});
    Fall();
    NewColours();

    IGData::SpawnBalanceInfo::PatternInfo = "2/1";
    EngineExtension::CreateEntityData(SpawnFixDataModified{});
    Fall();
    const auto [a, b, c] = NewColours();
    EXPECT_EQ(a, b);
    EXPECT_NE(b, c);
    IGData::SpawnBalanceInfo::Clear();
}

// The pattern has parts that are no number or are below zero, and asks for a change of colour
// where there is only one. Neither may stop the board from being built and run.
TEST_F(MovementTest, OneColourIsEnoughForAPattern)
{
    IGData::SpawnBalanceInfo::Count = 1;
    IGData::SpawnBalanceInfo::PatternInfo = "2/x/-1/1";
    Build(
        [](ViewData& view)
        {
            // With no blocks in the view, RespawnTypes is the only place left that names a colour.
            for (int cell = 0; cell < SIZE * SIZE; ++cell)
                view.SetBlockType(cell, EBlockObjectType::NONE);
            view.SpawnData->RespawnTypes = {3};
        });
    EXPECT_EQ(engine.SpawnController()->NormalBlockSpawnValues(), std::vector<uint8_t>{3});
    Fall();
    IGData::SpawnBalanceInfo::Clear();
}

// Blocks are taken out at random, also in the middle of the fall. Whatever stands in the way, the board
// comes to rest: every block in its place, none over a gap, and no cell left reserved.
class RestTest : public MovementTest
{
protected:
    // A fixed seed repeats the same choices in each run, so a failure can be brought back.
    RestTest()
    {
        spawns = true;
        platform::Random::Seed(1);
    }
    // Range leaves out its upper end, so the draw is 0 to 99: 8 is met by eight values in a
    // hundred, and 100 by each of them.
    static bool Chance(int percent) { return platform::Random::Range(0, 100) < percent; }

    // Takes blocks only from usable cells without an obstacle, and never ghosts. Chance is asked
    // last, so a number is drawn only for a block that could go; changing this order changes all
    // later boards.
    void Disturb(int percent)
    {
        Board& board = *engine.SharedBoard();
        for (int cell = 0; cell < board.TileCount(); ++cell)
        {
            const BlockObject* block = Block(cell);
            if (block && board.IsUsableTile(cell) && !board.Get<ObstacleObject>(cell) &&
                !EBlockObjectType::IsGhost(block->Type()) && Chance(percent))
                board.ClearTileObject(BlockObject::LAYER, cell);
        }
    }

    // A failed ASSERT only returns from this function, so the caller has to check for it. An empty
    // cell is asked just whether it is still reserved, because a reservation left behind would
    // keep blocks out.
    void CheckRest(int cell)
    {
        const Board& board = *engine.SharedBoard();
        ASSERT_FALSE(board.IsBusyTile(cell));
        const BlockObject* block = Block(cell);
        if (!block)
            return;
        ASSERT_TRUE(ETileObjectState::IsIdle(block->State()));
        ASSERT_EQ(block->Index(), cell);
        ASSERT_EQ(platform::Vec2(block->Position()), IGData::Coordinate::WorldIndexToPosition(cell));
        ASSERT_TRUE(board.IsEmptyTile(cell) || board.Get<ObstacleObject>(cell)) << "in a hole";

        const int below = IGData::Coordinate::GetWorldIndexByDirection(cell, EDirection::BOTTOM);
        // A gap below is allowed only for a block that can't fall: one with an obstacle in its own
        // cell or the next, a ghost, or one over a wall. Otherwise the cell below has to be
        // unusable or filled.
        const bool isHeld = board.Get<ObstacleObject>(cell) || board.Get<ObstacleObject>(below) ||
                            EBlockObjectType::IsGhost(block->Type()) || engine.IsBlockedBoundary(cell, below);
        ASSERT_TRUE(isHeld || !board.IsUsableTile(below) || Block(below)) << "over a gap";
    }

    // Takes blocks out, waits 17 frames and takes out more while others are still falling. Each
    // round starts from what the last one left, up to 100 percent, which removes whatever may be
    // removed.
    void CheckComesToRest()
    {
        for (const int percent : {10, 30, 60, 100})
        {
            Disturb(percent);
            Fall(17);
            Disturb(percent);
            ASSERT_LT(Settle(), FRAMES_TO_SETTLE);
            for (int cell = 0; cell < engine.SharedBoard()->TileCount(); ++cell)
            {
                SCOPED_TRACE(cell);
                ASSERT_NO_FATAL_FAILURE(CheckRest(cell));
            }
        }
        // One test runs through many boards, so the engine, the object pools and the data are
        // emptied before the next.
        engine.ClearController();
        IGObjectPoolManager::it().Clear();
        IGData::Clear();
    }
};

// Loads each stage file in turn and takes the steps of Play that make the board, but with the
// stage's own corner and without StartEngine. The file name has to begin with the stage number,
// since stoi reads just the digits in front and throws if there are none.
TEST_F(RestTest, EveryStage)
{
    for (const std::string& name : platform::Files::List("resources/stages"))
    {
        if (!name.ends_with(".stage"))
            continue;
        SCOPED_TRACE(name);
        const std::string text = *platform::Files::Read("resources/stages/" + name);
        IGData::SetStageData(ReadStageText(text, std::stoi(name)).stage, 1);
        IGData::SetStageViewNum(0);
        IGData::SetLeftTopWorldCoord(IGData::CurrentStageViewData()->LeftTopWorldCoord);
        engine.ReadyToStartGame();
        // Ends the test at the first stage that fails, with its name in the trace.
        ASSERT_NO_FATAL_FAILURE(CheckComesToRest());
    }
}

// Tries 300 random boards with spawners along the top, where holes, obstacles, ghosts, walls and
// one warp meet in ways that nobody would lay out by hand.
TEST_F(RestTest, AnyBoard)
{
    using Obstacle = EObstacleObjectType;
    // The first three are tried in turn, so a cell gets one at most: 8 in 100 become holes, and 6
    // in 100 of the others get an obstacle. Walls are drawn apart from that and can stand in any
    // of these cells.
    const auto clutter = [](ViewData& view, int cell)
    {
        constexpr uint8_t OBSTACLES[] = {Obstacle::BOX, Obstacle::BUBBLE, Obstacle::JAIL, Obstacle::PRISON};
        if (Chance(8))
            Hole(view, cell);
        else if (Chance(6))
        {
            const uint8_t obstacle = OBSTACLES[platform::Random::Range(0, 4)];
            view.SetObstacleType(cell, obstacle);
            // Boxes and bubbles take the place of the block, while jails and prisons keep theirs
            // inside.
            if (obstacle == Obstacle::BOX || obstacle == Obstacle::BUBBLE)
                view.SetBlockType(cell, EBlockObjectType::NONE);
        }
        else if (Chance(4))
            view.SetBlockType(cell, EBlockObjectType::GHOST);
        // Twice 1 to 15 gives the even numbers 2 to 30, so at least one of the bits 2, 4, 8 and 16
        // is set and no wall is without a side.
        if (Chance(6))
            Wall(view, cell, 2 * platform::Random::Range(1, 16));
    };
    // Has to come after the clutter, which may have closed or filled these cells. The entrance is
    // in row 4 with its hole in row 5, the exit in row 7 with its hole in row 6, so no hole can
    // fall on either end, whichever columns are drawn.
    const auto addWarp = [](ViewData& view)
    {
        const int entry = At(platform::Random::Range(1, 10), 4);
        const int exit = At(platform::Random::Range(1, 10), 7);
        for (const int cell : {entry, exit})
        {
            view.TileData[cell].IsAllowedControl = true;
            view.SetObstacleType(cell, Obstacle::NONE);
            view.SetBlockType(cell, EBlockObjectType::NORMAL);
        }
        for (const int cell : {entry + SIZE, exit - SIZE})
        {
            view.SetObstacleType(cell, Obstacle::NONE);
            Hole(view, cell);
        }
        Warp(view, entry, exit);
    };

    for (int i = 0; i < 300; ++i)
    {
        // All boards draw from one sequence of random numbers, so board 20, say, comes back only
        // by running through those before it.
        SCOPED_TRACE(i);
        Build(
            [&](ViewData& view)
            {
                for (int x = 1; x < SIZE - 1; ++x)
                {
                    view.SetObstacleType(At(x, 0), Obstacle::SPAWN_BLOCK);
                    for (int y = 1; y < SIZE - 1; ++y)
                        clutter(view, At(x, y));
                }
                addWarp(view);
            });
        ASSERT_NO_FATAL_FAILURE(CheckComesToRest());
    }
}
}
}
