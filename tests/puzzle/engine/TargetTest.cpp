/*
 * Checks which cells IGIndexFindHelper picks as targets, in what order, and how it marks them for
 * projectiles. A test empties the board through Start, places a few pieces, opens missions with
 * AskFor and compares what Aim returns. Live blocks get their special states only after Start,
 * since they must exist first. Cells handed out pile up in the list that Aim passes along, so
 * later calls in the same test leave them out.
 */
#include "EngineFixture.h"

#include "puzzle/engine/missions/IGMissionController.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/model/kinds/EBoardObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/kinds/ETriggerObjectType.h"
#include "puzzle/model/stage/CellListData.h"
#include "puzzle/model/stage/TileObjectSubData.h"
#include "puzzle/model/state/IGDataResult.h"

#include <gmock/gmock.h>

namespace game
{
namespace
{
using Find = IGIndexFindHelper;
using Layer = ETileObjectAttr;
using Block = EBlockObjectType;
using Obstacle = EObstacleObjectType;
using ObjectData = TileObjectMapData::ObjectData;
using testing::ElementsAre;
using testing::IsEmpty;

class TargetTest : public EngineFixture
{
protected:
    // A board that is empty but for what is placed.
    void Start(const std::function<void(ViewData&)>& place)
    {
        Build(
            [&](ViewData& view)
            {
                for (int i = 0; i < SIZE * SIZE; ++i)
                    view.SetBlockType(i, Block::NONE);
                place(view);
            });
    }
    // Opens a mission in two places: the stage's mission list, and the result store, where the
    // count still wanted lies under a key built from the mission's own fields.
    // ClosedMissionsCountForNothing relies on that second entry.
    static void AskFor(ObjectData wanted)
    {
        wanted.Count = 1;
        IGData::StageData()->FindData<MissionObjectMapData>()->Data.push_back(wanted);
        IGData::Result::Set(IGMissionController::GetMissionItemSecurityKey(wanted.Attribute, wanted.Type,
                                                                           wanted.TypeValue, wanted.SubType,
                                                                           wanted.SubTypeValue),
                            1);
    }
    // With the default of 99 the search ends for want of targets, not because the count is
    // reached, so a test sees the full order. Excluded cells hold for one call, while those in
    // used stay barred.
    std::vector<int> Aim(int count = 99, std::span<const int> excluded = {})
    {
        CellList targets;
        Find::GetPriorityOrderIndex(*engine.SharedBoard(), targets, count, used, excluded);
        return targets.ToArray();
    }

    std::vector<int> used;
};

TEST_F(TargetTest, SeeksWhatTheMissionNeedsMost)
{
    Start(
        [](ViewData& view)
        {
            SetBlock(view, At(9, 9), Block::COUNTER_BOMB);
            SetObstacle(view, At(7, 9), Obstacle::CANDLE, EObstacleObjectTypeValue::Candle::LIGHT_ON);
            SetObstacle(view, At(5, 9), Obstacle::CANDLE, EObstacleObjectTypeValue::Candle::LIGHT_OFF);
            SetBlock(view, At(3, 9), Block::NORMAL, 4);
            SetObstacle(view, At(3, 9), Obstacle::JAIL);
            // Three cells share one group and count as one target: the expected list has (2,8) but
            // neither (1,8) nor (1,9).
            auto accordion = std::make_shared<ObjectGroupIndicesData>();
            for (const int cell : {At(2, 8), At(1, 8), At(1, 9)})
            {
                SetObstacle(view, cell, Obstacle::ACCORDION);
                accordion->AddIndices(cell);
            }
            view.Data.push_back(accordion);
            SetBlock(view, At(9, 7), Block::PUDDING);
            SetBlock(view, At(7, 7), Block::NORMAL, 4);
            view.SetBoardType(At(7, 7), EBoardObjectType::ICE);
            view.SetBoardTypeValue(At(7, 7), 1);
            SetBlock(view, At(5, 7), Block::NORMAL, 4);
            SetObstacle(view, At(3, 7), Obstacle::CHAIN_POP_BOX);
            SetBlock(view, At(9, 4), Block::GOTO_GOAL); // The cell below it is aimed at.
            SetBlock(view, At(7, 5), Block::NORMAL, 4);
            view.SetTileObjectType(Layer::TRIGGER, At(7, 5), ETriggerObjectType::GOAL_POINT);
            for (const int cell : {At(5, 5), At(4, 5)})
            {
                SetBlock(view, cell, Block::NORMAL, 4);
                view.SetBoardType(cell, EBoardObjectType::PAINT);
                // (5,5) gets 1 and (4,5) gets 0. Both are paint that is asked for, yet the first
                // comes before the wanted block of value 3 and the second after it.
                view.SetBoardTypeValue(cell, cell == At(5, 5));
            }
            SetBlock(view, At(3, 3), Block::NORMAL, 3);
            SetBlock(view, At(2, 2), Block::SPECIAL, 2);
        });
    Block(At(5, 7))->ChangeSubTypeTo(EBlockObjectSubType::NOTE, 1, 0);
    AskFor({.Attribute = Layer::OBSTACLE, .Type = Obstacle::JAIL});
    AskFor({.Attribute = Layer::OBSTACLE, .Type = Obstacle::ACCORDION});
    AskFor({.Attribute = Layer::OBSTACLE, .Type = Obstacle::CHAIN_POP_BOX});
    AskFor({.Attribute = Layer::BLOCK, .Type = Block::PUDDING});
    AskFor({.Attribute = Layer::BLOCK, .Type = Block::GOTO_GOAL});
    AskFor({.Attribute = Layer::BLOCK, .Type = Block::NORMAL, .SubType = EBlockObjectSubType::NOTE});
    AskFor({.Attribute = Layer::BLOCK, .Type = Block::NORMAL, .TypeValue = 3});
    AskFor({.Attribute = Layer::BOARD, .Type = EBoardObjectType::ICE});
    AskFor({.Attribute = Layer::BOARD, .Type = EBoardObjectType::PAINT});

    // Except for (3,3) before (4,5), the cells run from the bottom row up and from right to left,
    // so a plain scan from index 0 could not pass. The bomb and the lit candle lead though no
    // mission names them. The unlit candle at (5,9) is missing.
    EXPECT_THAT(Aim(), ElementsAre(At(9, 9), At(7, 9), At(3, 9), At(2, 8), At(9, 7), At(7, 7), At(5, 7),
                                   At(3, 7), At(9, 5), At(7, 5), At(5, 5), At(3, 3), At(4, 5), At(2, 2)));
    EXPECT_THAT(Aim(), IsEmpty()) << "all are taken";
}

TEST_F(TargetTest, ClosedMissionsCountForNothing)
{
    Start(
        [](ViewData& view)
        {
            SetBlock(view, At(3, 3), Block::NORMAL, 3);
            SetBlock(view, At(4, 3), Block::SPECIAL, 2);
            SetObstacle(view, At(5, 3), Obstacle::BOX);
        });
    AskFor({.Attribute = Layer::OBSTACLE, .Type = Obstacle::BOX});
    AskFor({.Attribute = Layer::BLOCK, .Type = Block::SPECIAL, .TypeValue = 2});
    // The box stays in the mission list, but with nothing left to collect it is no target at all,
    // not even a late one. The key is spelt out here, so it has to match the one AskFor builds.
    IGData::Result::Set("COLLECT_OBSTACLE_2", 0);
    EXPECT_THAT(Aim(), ElementsAre(At(4, 3), At(3, 3)));
}

TEST_F(TargetTest, NumberBoxesGoInTheirOrder)
{
    Start(
        [](ViewData& view)
        {
            SetObstacle(view, At(3, 3), Obstacle::NUMBER_BOX, 3);
            SetObstacle(view, At(5, 3), Obstacle::NUMBER_BOX, 2);
        });
    AskFor({.Attribute = Layer::OBSTACLE, .Type = Obstacle::NUMBER_BOX});
    // Box 3 is not just put later: it is left out while box 2 stands, even though Aim would take
    // 99 cells.
    EXPECT_THAT(Aim(), ElementsAre(At(5, 3)));
}

TEST_F(TargetTest, SparesWhatCannotBeHit)
{
    const int moved = At(2, 2), swapped = At(3, 2), gone = At(4, 2), blast = At(5, 2), left = At(6, 2);
    Start(
        [&](ViewData& view)
        {
            for (const int cell : {moved, swapped, gone, blast, left})
                SetBlock(view, cell, Block::NORMAL);
            SetBlock(view, At(7, 2), Block::GHOST);
            SetBlock(view, At(0, 0), Block::NORMAL); // It lies outside the window.
            SetBlock(view, At(8, 2), Block::NORMAL);
            SetObstacle(view, At(8, 2), Obstacle::SPAWN_BLOCK);
        });
    Block(moved)->ChangeStateTo(ETileObjectState::MOVING);
    Block(swapped)->ChangeStateTo(ETileObjectState::SWAP_START);
    Block(gone)->ChangeStateTo(ETileObjectState::DESTROYING);
    // One call takes a single target, and the next, with room for nine, finds just one more. So of
    // the eight blocks only moved and left can be aimed at: a MOVING block still counts, while one
    // in SWAP_START or DESTROYING does not.
    EXPECT_EQ(Aim(1, std::span(&blast, 1)).size(), 1u);
    EXPECT_EQ(Aim(9, std::span(&blast, 1)).size(), 1u);
    EXPECT_THAT(used, testing::UnorderedElementsAre(moved, left));
}

TEST_F(TargetTest, KeepsTargetsForTheirProjectiles)
{
    const int square[] = {At(5, 5), At(6, 5), At(5, 6), At(6, 6)};
    Start(
        [&](ViewData& view)
        {
            SetBlock(view, At(2, 2), Block::NORMAL);
            SetBlock(view, At(3, 2), Block::GOTO_GOAL);
            for (const int cell : square)
            {
                SetObstacle(view, cell, Obstacle::FRUIT_BASKET);
                auto group = std::make_shared<TileObjectSubData>();
                group->Index = cell;
                // All four cells name (5,5) as the parent of a basket two by two cells in size,
                // and just that cell carries the true flag.
                group->GroupData = {cell == square[0], static_cast<uint8_t>(square[0]), 2, 2};
                view.Data.push_back(group);
            }
        });
    Board& board = *engine.SharedBoard();
    Find::SetBusyOnProjectileTarget(
        board, CellList(std::vector{At(2, 2), At(3, 2), square[0], square[3], At(9, 9)}));
    EXPECT_EQ(Block(At(2, 2))->State(), ETileObjectState::WAIT_DESTROYING);
    EXPECT_TRUE(board.IsBusyTile(At(2, 2)));
    EXPECT_TRUE(ETileObjectState::IsIdle(Block(At(3, 2))->State())) << "takes no damage";
    EXPECT_TRUE(board.IsBusyTile(square[0]));
    // A hit on the far corner changes the state of that cell's own object, but the busy mark is
    // found on the parent's cell.
    EXPECT_EQ(board.Get<ObstacleObject>(square[3])->State(), ETileObjectState::WAIT_DESTROYING);
    EXPECT_FALSE(board.IsBusyTile(square[3])) << "the parent is hit";
}
}
}
