/*
 * Drives the controllers that act between turns, without a whole game around them: grass that
 * grows, fish bowls that open and paint that joins up. A test builds a board, posts the record
 * that a turn would leave, such as SpreadInfo or ActivateInfo, and advances the controller by
 * hand. AfterStableTileController holds growth back until the engine is marked stable, so tests
 * switch that flag to separate waiting from acting.
 */
#include "EngineFixture.h"

#include "puzzle/engine/missions/IGAfterStableTileController.h"
#include "puzzle/engine/missions/IGMissionController.h"
#include "puzzle/engine/missions/IGPaintTileController.h"
#include "puzzle/model/kinds/EBoardObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/records/Mission.h"
#include "puzzle/model/records/Turn.h"
#include "puzzle/model/stage/TileObjectSubData.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/view/ETileDrawType.h"

namespace game
{
namespace
{
class AfterTurnTest : public EngineFixture
{
protected:
    // The controllers are made ready after the board is built, so they begin with the tiles that
    // the change has set. The board counts as stable from then on.
    void Start(const std::function<void(ViewData&)>& change)
    {
        Build(change);
        engine.AfterStableTileController()->ReadyToStartGame();
        engine.PaintTileController()->ReadyToStartGame();
        engine.SetStabled(true);
    }
    // No time passes in such a frame; the controller just handles the records that are waiting.
    void Frame() { engine.AfterStableTileController()->AdvanceTime(0); }
    std::vector<int> Grass()
    {
        std::vector<int> cells;
        for (const auto* ground : engine.SharedBoard()->GetTileObjectsListInLayer<BoardObject>(
                 ETileObjectAttr::BOARD, [](BoardObject& o) { return EBoardObjectType::IsGrass(o.Type()); }))
            cells.push_back(ground->Index());
        return cells;
    }
};

TEST_F(AfterTurnTest, GrassGrowsByOneCellOnceTheBoardIsStable)
{
    const std::string key = IGMissionController::GetMissionItemSecurityKey(ETileObjectAttr::BOARD,
                                                                           EBoardObjectType::GRASS, 1, 0, 0);
    Start(
        [](ViewData& view)
        {
            // The grass lies in the corner, with a box on one side: a single way to grow.
            view.SetBoardType(At(1, 1), EBoardObjectType::GRASS);
            view.SetBoardTypeValue(At(1, 1), 1);
            view.SetObstacleType(At(2, 1), EObstacleObjectType::BOX);
        });
    // Three are still to be collected. Growing adds one to that, which makes the 4 below.
    IGData::Result::Set(key, 3);
    // While the board is unstable the request has to wait, neither carried out nor lost.
    engine.SetStabled(false);
    EngineExtension::CreateEntityData(SpreadInfo{.Turn = 9});
    Frame();
    EXPECT_EQ(Grass(), std::vector{At(1, 1)});

    engine.SetStabled(true);
    Frame();
    EXPECT_EQ(Grass(), (std::vector{At(1, 1), At(1, 2)}));
    // The request is used up, so the grass doesn't grow again in the next frame.
    EXPECT_FALSE(IGEntityManager::HasData<SpreadInfo>());
    EXPECT_EQ(IGData::Result::Get(key), 4);
    const auto shown = IGEntityManager::GetDataList<RequestRemoveMissionCollectEffect>();
    ASSERT_EQ(shown.size(), 1u);
    EXPECT_EQ(shown[0]->Count, 4);
    // The panel is told the new number, but as something that came back, not as something
    // collected.
    EXPECT_FALSE(shown[0]->IsCollect);
}

TEST_F(AfterTurnTest, RemovedGrassKeepsTheRestFromGrowing)
{
    Start(
        [](ViewData& view)
        {
            view.SetBoardType(At(4, 4), EBoardObjectType::GRASS);
            view.SetBoardType(At(7, 7), EBoardObjectType::GRASS);
        });
    engine.SetStabled(false);
    EngineExtension::CreateEntityData(SpreadInfo{.Turn = 9});
    // Reports a cut in the same turn as the request to spread, which cancels the growth.
    EngineExtension::CreateEntityData(ReduceInfo{.Turn = 9, .Index = At(4, 4)});
    // The record is just the report; the grass itself has to be taken off the board as well.
    engine.SharedBoard()->ClearTileObject(ETileObjectAttr::BOARD, At(4, 4));
    Frame();
    engine.SetStabled(true);
    Frame();
    EXPECT_EQ(Grass(), std::vector{At(7, 7)});

    // The next turn removes none, and what is gone doesn't grow.
    EngineExtension::CreateEntityData(SpreadInfo{.Turn = 8});
    Frame();
    ASSERT_EQ(Grass().size(), 2u);
    // Both cells lie within one step of At(7, 7), so the new grass came from the one that was left
    // and not from At(4, 4).
    for (const int cell : Grass())
        EXPECT_LE(IGData::Coordinate::GetDistanceBetweenIndexes(cell, At(7, 7)), 1);
}

TEST_F(AfterTurnTest, FishBowlsOpenAndCloseUntilTheirMissionIsDone)
{
    const int cells[] = {At(3, 3), At(4, 3), At(3, 4), At(4, 4)};
    Start(
        [&](ViewData& view)
        {
            for (const int cell : cells)
            {
                view.SetObstacleType(cell, EObstacleObjectType::FISH_BOWL);
                auto group = std::make_shared<TileObjectSubData>();
                group->Index = cell;
                // Four cells form one bowl: a flag for the first cell, the index of that cell,
                // which has to fit into a uint8_t, and a size of 2 by 2.
                group->GroupData = {cell == cells[0], static_cast<uint8_t>(cells[0]), 2, 2};
                view.Data.push_back(group);
            }
        });
    // The sum over the bowl's cells: 4 means that each of them has the value 1.
    const auto values = [&]
    {
        int sum = 0;
        for (const int cell : cells)
            sum += engine.SharedBoard()->Get<ObstacleObject>(cell)->TypeValue();
        return sum;
    };
    EngineExtension::CreateEntityData(ActivateInfo{});
    // Two requests in one frame turn the bowl over once. If each counted, it would be back at 0.
    EngineExtension::CreateEntityData(ActivateInfo{});
    Frame();
    EXPECT_EQ(values(), 4);
    Frame();
    EXPECT_EQ(values(), 4) << "nobody asked again";

    // Nothing is left to collect, so the next request leaves the bowl as it is.
    IGData::Result::Set("COLLECT_OBSTACLE_18", 0);
    EngineExtension::CreateEntityData(ActivateInfo{});
    Frame();
    EXPECT_EQ(values(), 4);
}

TEST_F(AfterTurnTest, PaintJoinsItsNeighbours)
{
    const int row[] = {At(3, 3), At(4, 3), At(5, 3)};
    Start(
        [&](ViewData& view)
        {
            for (const int cell : row)
            {
                view.SetBoardType(cell, EBoardObjectType::PAINT);
                // The middle cell gets 1 and the outer ones 0, so no cell has a neighbour in the
                // same state and no joint shows at first.
                view.SetBoardTypeValue(cell, cell == row[1]);
            }
        });
    // Names the sides on which a joint is active, in the order of the list below. A joint that
    // doesn't exist counts as not shown.
    const auto joints = [this](int cell)
    {
        const platform::Object& paint = engine.SharedBoard()->Get<BoardObject>(cell)->GetObject();
        std::string sides;
        for (const std::string side : {"top", "bottom", "left", "right"})
        {
            if (const platform::Object* joint = paint.FindBelow("connection_" + side);
                joint && joint->IsActive())
                sides += side + ' ';
        }
        return sides;
    };
    EXPECT_EQ(joints(row[0]) + joints(row[1]) + joints(row[2]), "");

    engine.SharedBoard()->Get<BoardObject>(row[1])->ChangeTypeTo(
        EBoardObjectType::PAINT, EBoardObjectTypeValue::Paint::PAINT_ON, ETileDrawType::NONE);
    // The controller learns from this record which cell has changed. It then has to update the
    // neighbours too, as the joints of both outer cells show.
    EngineExtension::CreateEntityData(PaintChangeInfo{.Index = row[1]});
    engine.PaintTileController()->AdvanceTime(0);
    for (int frame = 0; frame < 30; ++frame) // They grow meanwhile.
        world.Step();
    EXPECT_EQ(joints(row[0]), "right ");
    EXPECT_EQ(joints(row[1]), "left right ");
    EXPECT_EQ(joints(row[2]), "left ");
}
}
}
