/*
 * Checks how the engine turns stage data into a board, which controllers it keeps awake, and how
 * it changes from one view to another. Each test builds a stage through the fixture, calls the
 * engine directly and compares the board, the controllers or the records in IGEntityManager. Where
 * something takes time, the test steps the world itself; otherwise the result has to be there as
 * soon as the call returns.
 */
#include "EngineFixture.h"

#include "puzzle/engine/movement/IGMovementController.h"
#include "puzzle/engine/movement/IGSpawnController.h"
#include "puzzle/engine/movement/IGSwapController.h"
#include "puzzle/engine/touch/IGTouchController.h"
#include "puzzle/model/EMissionMode.h"
#include "puzzle/model/kinds/EBoardObjectType.h"
#include "puzzle/model/kinds/EBoundaryObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/kinds/ERoadObjectType.h"
#include "puzzle/model/kinds/ETriggerObjectType.h"
#include "puzzle/model/records/View.h"
#include "puzzle/model/stage/IntroCameraData.h"
#include "puzzle/model/stage/TriggerToData.h"

namespace game
{
namespace
{
using EngineTest = EngineFixture;

// Changes one cell for each kind of thing to be built and then reads the board back. A random
// block has to come out as a normal one with a colour, and the two ends of a warp have to point at
// each other through ExtraId.
TEST_F(EngineTest, BuildsTheBoardThatTheStageDescribes)
{
    Build(
        [](ViewData& view)
        {
            view.SetBlockType(At(2, 2), EBlockObjectType::RANDOM);
            view.SetBlockType(At(3, 3), EBlockObjectType::NONE);
            view.SetObstacleType(At(3, 3), EObstacleObjectType::BOX);
            view.SetObstacleTypeValue(At(3, 3), 2);
            auto warp = std::make_shared<TriggerFromToData>();
            warp->From = At(4, 8);
            warp->To = At(6, 1);
            view.Data.push_back(warp);
            view.SetTileObjectType(ETileObjectAttr::TRIGGER, At(4, 8), ETriggerObjectType::WARP_IN);
            view.SetTileObjectType(ETileObjectAttr::TRIGGER, At(6, 1), ETriggerObjectType::WARP_OUT);
        });
    const Board& board = *engine.SharedBoard();
    ASSERT_EQ(board.TileCount(), SIZE * SIZE);
    EXPECT_TRUE(board.IsUsableTile(At(1, 1)));
    // The outer ring belongs to the board's 121 tiles, but a tile there is an edge and not a valid
    // place.
    EXPECT_TRUE(board.IsEdgeTile(At(0, 5)));
    EXPECT_FALSE(board.IsValidTile(At(0, 5)));

    EXPECT_EQ(Block(At(2, 2))->Type(), EBlockObjectType::NORMAL);
    EXPECT_GE(Block(At(2, 2))->TypeValue(), 1);
    EXPECT_EQ(Block(At(3, 3)), nullptr);
    EXPECT_EQ(board.Get<ObstacleObject>(At(3, 3))->TypeValue(), 2);
    EXPECT_EQ(board.Get<TriggerObject>(At(4, 8))->ExtraId, At(6, 1));
    EXPECT_EQ(board.Get<TriggerObject>(At(6, 1))->ExtraId, At(4, 8));
    // Compared as Vec2, so depth plays no part.
    EXPECT_EQ(platform::Vec2(Block(At(5, 4))->Position()),
              IGData::Coordinate::WorldIndexToPosition(At(5, 4)));
    // Compares addresses: the entity manager has to hold the very board that the engine shares,
    // not a copy.
    EXPECT_EQ(IGEntityManager::GetDataList<Board>().at(0).get(), &board);
}

// A wall is stored in one cell but has to block the step from either side. A diagonal step can go
// round two corners and is blocked only when both ways are.
TEST_F(EngineTest, WallsCloseWays)
{
    constexpr uint8_t WALL = EBoundaryObjectType::WOOD_WALL;
    const auto wall = [](ViewData& view, int index, uint32_t sides)
    {
        // Type and sides are kept apart, and the sides are a bit set, so several directions can be
        // joined with |.
        view.SetBoundaryType(index, WALL);
        view.SetBoundaryTypeValue(index, static_cast<uint8_t>(sides));
    };
    Build(
        [&](ViewData& view)
        {
            wall(view, At(3, 3), EDirection::RIGHT);
            // One of the ways from (6, 6) down to (7, 7) is closed, both of those from (2, 7) to (3, 8).
            wall(view, At(6, 6), EDirection::RIGHT);
            // From (2, 7) the way over (3, 7) crosses this right side, and the way over (2, 8)
            // enters (3, 8) through its left side. Both cells need a wall to close the step.
            wall(view, At(2, 7), EDirection::RIGHT);
            wall(view, At(3, 8), EDirection::LEFT);
        });
    EXPECT_TRUE(engine.IsBlockedBoundary(At(3, 3), At(4, 3)));
    EXPECT_TRUE(engine.IsBlockedBoundary(At(4, 3), At(3, 3)));
    EXPECT_FALSE(engine.IsBlockedBoundary(At(3, 3), At(3, 4)));
    EXPECT_FALSE(engine.IsBlockedBoundary(At(6, 6), At(7, 7)));
    EXPECT_TRUE(engine.IsBlockedBoundary(At(2, 7), At(3, 8)));
    EXPECT_TRUE(engine.IsBlockedBoundary(At(3, 8), At(2, 7)));

    // Opening a side during the game has to count at once, with no rebuilding of the board.
    engine.SharedBoard()->Get<BoundaryObject>(At(3, 3))->RemoveDirection(EDirection::RIGHT);
    EXPECT_FALSE(engine.IsBlockedBoundary(At(3, 3), At(4, 3)));
}

// A swap has to work with nothing on one side, and to update both the slots of the board and the
// index that the block itself keeps.
TEST_F(EngineTest, ExchangesAPieceWithAnEmptyCell)
{
    Build([](ViewData& view) { view.SetBlockType(At(4, 4), EBlockObjectType::NONE); });
    BlockObject* block = Block(At(3, 4));
    engine.SwapTileObjects(BlockObject::LAYER, At(3, 4), At(4, 4));
    EXPECT_EQ(Block(At(3, 4)), nullptr);
    EXPECT_EQ(Block(At(4, 4)), block);
    EXPECT_EQ(block->Index(), At(4, 4));
}

// Swaps must go on while touches sleep. The controller for matches isn't asked here, because the
// fixture has already cleared it.
TEST_F(EngineTest, PutsOnlyTouchesAndMatchesToSleep)
{
    Build();
    engine.SetSleepControllers(true);
    EXPECT_FALSE(engine.TouchController()->IsActivated());
    EXPECT_TRUE(engine.SwapController()->IsActivated());
    engine.SetSleepControllers(false);
    EXPECT_TRUE(engine.TouchController()->IsActivated());
    EXPECT_EQ(engine.AutoPlayController(), nullptr);
}

// After a skip, gravity and spawning have to stay active, or gaps would remain open, while swaps
// are turned off.
TEST_F(EngineTest, KeepsTheBoardFallingAfterASkip)
{
    Build();
    engine.OnSkipController();
    EXPECT_TRUE(engine.MovementController()->IsActivated());
    EXPECT_TRUE(engine.SpawnController()->IsActivated());
    EXPECT_FALSE(engine.SwapController()->IsActivated());
}

// Clearing twice in a row must do no harm, and the same engine has to be usable for another Build
// without being initialized again.
TEST_F(EngineTest, ForgetsTheGame)
{
    Build();
    engine.ClearController();
    engine.ClearController();
    EXPECT_EQ(engine.SharedBoard(), nullptr);
    EXPECT_FALSE(IGEntityManager::HasData<Board>());
    EXPECT_FALSE(engine.IsActivated());
    Build();
    EXPECT_NE(engine.CreatedBoard(), nullptr);
}

// The request is a record that one engine tick has to use up; if it stayed, the next tick would
// shake again.
TEST_F(EngineTest, ShakesOnceForEachRequest)
{
    Build();
    EngineExtension::CreateEntityData(RequestShakeCameraEffect{});
    Tick();
    EXPECT_FALSE(IGEntityManager::HasData<RequestShakeCameraEffect>());
    // Read before the world steps, so this is the place to which the shake has to return.
    const platform::Vec3 rest = engine.GetObject().Position();
    world.Step(0.1);
    world.Step(0.1);
    EXPECT_NE(engine.GetObject().Position(), rest);
    for (int i = 0; i < 60; ++i)
        world.Step();
    EXPECT_LT((engine.GetObject().Position() - rest).Length(), 0.01f);
}

// The stage is already running when the path is added, so ReadyToStartGame is called again to take
// it up. That alone has to put the board at the first cell, before the routine starts.
TEST_F(EngineTest, TheBoardTravelsAlongItsIntroPath)
{
    Build();
    auto path = std::make_shared<IntroCameraData>();
    path->Indices = {At(1, 3), At(2, 5)};
    IGData::StageData()->Data.push_back(path);
    engine.ReadyToStartGame();
    const auto place = [this] { return platform::Vec2(engine.GetObject().Position()); };
    EXPECT_EQ(place(), IGData::Coordinate::GetPositionToCoord({1, 3}));

    const platform::RoutineHandle intro = engine.StartRoutine(engine.Co_PlayIntroAnimation());
    int frames = 0;
    // The limit of 200 ends the loop if the routine never does. Two cells should take about 120
    // frames, give or take 3.
    while (intro.IsRunning() && ++frames < 200)
        world.Step();
    EXPECT_NEAR(frames, 2 * 60, 3) << "a second for each cell";
    EXPECT_EQ(place(), IGData::Coordinate::GetPositionToCoord({2, 5}));
}

class ViewChangeTest : public EngineFixture
{
protected:
    // Starts the routine without stepping the world afterwards, so the tests expect the change to
    // be finished in its first run. The std::any holds the shared pointer itself, and can be read
    // back only as exactly that type.
    void ChangeTo(int view)
    {
        auto trigger = std::make_shared<TriggerChangeViewData>();
        trigger->ViewNum = view;
        engine.StartRoutine(engine.Co_ReadyToViewChange({std::any(trigger)}));
    }
};

// The new view has normal blocks nearly everywhere, yet a merge must keep the pieces already on
// the board, even one that became special during play. Other kinds of blocks, obstacles, grounds
// and roads named by the new view are put in.
TEST_F(ViewChangeTest, MergesWhatTheNewViewNames)
{
    auto next = MakeView(1);
    next->TransitionType = EViewTransitionType::MERGE;
    next->SetObstacleType(At(2, 2), EObstacleObjectType::BOX);
    next->SetObstacleTypeValue(At(2, 2), 1);
    next->SetBlockType(At(4, 4), EBlockObjectType::PUDDING);
    next->SetBlockTypeValue(At(4, 4), 1);
    next->TileData[At(9, 9)].IsAllowedControl = false;
    next->SetBoardType(At(5, 5), EBoardObjectType::ICE);
    // MakeView gives roads no room, so the layer is sized before a road is set.
    next->TileObjectTypeData[ETileObjectAttr::ROAD].resize(next->TileCount());
    next->SetRoadType(At(3, 5), ERoadObjectType::NORMAL);
    Play({MakeView(), next});

    const Board* before = engine.SharedBoard();
    const BlockObject* kept = Block(At(6, 6));
    Block(At(7, 7))->ChangeTypeTo(EBlockObjectType::SPECIAL, 1, 0);
    ChangeTo(1);

    // The old board serves only as an address to compare and isn't read after the change.
    EXPECT_NE(engine.SharedBoard(), before);
    EXPECT_EQ(Block(At(6, 6)), kept);
    EXPECT_EQ(Block(At(7, 7))->Type(), EBlockObjectType::SPECIAL);
    EXPECT_EQ(Block(At(4, 4))->Type(), EBlockObjectType::PUDDING);
    EXPECT_EQ(Block(At(2, 2)), nullptr) << "a box leaves no room for a block";
    // A cell that the new view closes loses its block.
    EXPECT_EQ(Block(At(9, 9)), nullptr);
    EXPECT_NE(engine.SharedBoard()->Get<BoardObject>(At(5, 5)), nullptr);
    EXPECT_NE(engine.SharedBoard()->Get<RoadObject>(At(3, 5)), nullptr);
    EXPECT_EQ(IGEntityManager::GetDataList<Board>().size(), 1u);
    EXPECT_EQ(IGEntityManager::GetDataList<ChangedSharedBoard>().at(0)->SharedBoard, engine.SharedBoard());
    EXPECT_FALSE(engine.TouchController()->IsActivated());
}

// Even with MERGE asked for, the board has to take the new size: 11 * 10 = 110 tiles in place of
// 121.
TEST_F(ViewChangeTest, ReplacesABoardOfAnotherSize)
{
    auto next = MakeView(1);
    next->TransitionType = EViewTransitionType::MERGE;
    next->Row = 10;
    Play({MakeView(), next});
    ChangeTo(1);
    EXPECT_EQ(engine.SharedBoard()->TileCount(), SIZE * 10);
}

// The stage has view 0 alone. Asking for view 5 must change neither board nor view number, and
// must not leave touches asleep.
TEST_F(ViewChangeTest, StaysWhenThereIsNoSuchView)
{
    Build();
    const Board* before = engine.SharedBoard();
    ChangeTo(5);
    EXPECT_EQ(engine.SharedBoard(), before);
    EXPECT_EQ(IGData::CurrentStageViewNum(), 0);
    EXPECT_TRUE(engine.TouchController()->IsActivated());
}
}
}
