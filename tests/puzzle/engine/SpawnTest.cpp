/*
 * Drives the spawn controller on a stage with one spawner and checks what it puts on the board. A
 * test writes its input into the stage data or into request records, steps the controller by zero
 * time, then reads the board and the records left behind. Two paths are covered: the spawner
 * filling its own cell from a sequence, and SpawnTileObject requests that name any cell. Mission
 * counts live in the global IGData::Result, so a test can change the need between two spawns.
 */
#include "EngineFixture.h"

#include "puzzle/engine/missions/IGMissionController.h"
#include "puzzle/engine/movement/IGSpawnController.h"
#include "puzzle/model/EMissionMode.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/records/Mission.h"
#include "puzzle/model/records/Spawn.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/looks/blocks/BlockBombTypeAnimation.h"

#include <gmock/gmock.h>

namespace game
{
namespace
{
class SpawnTest : public EngineFixture
{
protected:
    // Cells are numbered row by row, so this is column 4 of the top row.
    static constexpr int SPAWNER = 4;

    // The lambda moves the sequence into the stage, so it can deliver it just once per call. An
    // empty sequence is allowed and leaves the spawner to make normal blocks.
    void BuildWith(std::vector<SpawnAssignData> sequence)
    {
        Build(
            [&](ViewData& view)
            {
                view.SetObstacleType(SPAWNER, EObstacleObjectType::SPAWN_BLOCK);
                view.SpawnData->AssignData = std::move(sequence);
            });
    }
    // One entry of the sequence, tied to its spawner by Index. An entry with end set makes no
    // block itself: it closes the part that is played once, and what follows it is repeated.
    static SpawnAssignData Make(uint8_t type, bool end = false)
    {
        SpawnAssignData data;
        data.Index = SPAWNER;
        data.End = end;
        data.ObjectData.Attribute = ETileObjectAttr::BLOCK;
        data.ObjectData.Type = type;
        data.ObjectData.TypeValue = 1;
        return data;
    }
    IGSpawnController& Spawns() { return *engine.SpawnController(); }
    // The next block, as if the last one had left at once.
    BlockObject& Next()
    {
        // The spawner fills only an empty cell, so the last block has to go first. Old events go
        // as well, so that the list afterwards holds this step's spawn alone.
        engine.SharedBoard()->ClearTileObject(BlockObject::LAYER, SPAWNER);
        IGEntityManager::RemoveDataToType<SpawnEventData>();
        Spawns().AdvanceTime(0);
        // The step must have made a block, as the pointer is dereferenced here.
        return *Block(SPAWNER);
    }
    void Request(SpawnTileObject request)
    {
        EngineExtension::CreateEntityData(std::move(request));
        Spawns().AdvanceTime(0);
        // A request is used up even when it changes nothing, such as one for a block being
        // destroyed or for cell -1.
        EXPECT_FALSE(IGEntityManager::HasData<SpawnTileObject>());
    }
};

constexpr uint8_t NORMAL = EBlockObjectType::NORMAL;
constexpr uint8_t PUDDING = EBlockObjectType::PUDDING;
constexpr uint8_t CAN = EBlockObjectType::CAN;
constexpr uint8_t MACARON = EBlockObjectType::MACARON;

TEST_F(SpawnTest, PlaysASequence)
{
    struct Case
    {
        std::vector<SpawnAssignData> sequence;
        std::vector<uint8_t> expected;
    };
    // Without an end entry the whole sequence repeats. In the third case PUDDING and CAN come
    // once, the end entry is skipped, and MACARON and CAN then repeat. In the fourth nothing
    // follows the end entry, so after PUDDING only normal blocks come and the CAN that carries the
    // end flag is not made. RANDOM gives a normal block.
    const Case cases[] = {
        {{}, {NORMAL, NORMAL}},
        {{Make(PUDDING), Make(CAN)}, {PUDDING, CAN, PUDDING, CAN}},
        {{Make(PUDDING), Make(CAN), Make(NORMAL, true), Make(MACARON), Make(CAN)},
         {PUDDING, CAN, MACARON, CAN, MACARON, CAN}},
        {{Make(PUDDING), Make(CAN, true)}, {PUDDING, NORMAL, NORMAL}},
        {{Make(EBlockObjectType::RANDOM)}, {NORMAL, NORMAL}},
    };
    for (const Case& c : cases)
    {
        BuildWith(c.sequence);
        for (const uint8_t type : c.expected)
        {
            const BlockObject& block = Next();
            EXPECT_EQ(block.Type(), type);
            EXPECT_GE(block.TypeValue(), 1);
        }
        // The next case builds a new stage, so neither the controllers nor the global game data
        // may carry over.
        engine.ClearController();
        IGData::Clear();
    }
}

TEST_F(SpawnTest, MakesABlockOnlyWhereThereIsNone)
{
    BuildWith({Make(PUDDING), Make(CAN)});
    const BlockObject* block = &Next();
    const auto events = IGEntityManager::GetDataList<SpawnEventData>();
    ASSERT_EQ(events.size(), 1u);
    ASSERT_EQ(events[0]->Data.size(), 1u);
    // The event points to the very block on the board, not to a copy.
    EXPECT_EQ(events[0]->Data[0].TileObject, block);

    IGEntityManager::RemoveDataToType<SpawnEventData>();
    // The cell is still occupied here. The step must neither replace the block nor use up an
    // entry, which is why the following spawn gives CAN and doesn't skip it.
    Spawns().AdvanceTime(0);
    EXPECT_EQ(Block(SPAWNER), block);
    EXPECT_FALSE(IGEntityManager::HasData<SpawnEventData>());
    EXPECT_EQ(Next().Type(), CAN);

    Spawns().ClearSpawnData();
    // The repeating sequence would have reached PUDDING again, so a normal block shows that the
    // entries are gone.
    EXPECT_EQ(Next().Type(), NORMAL);
}

TEST_F(SpawnTest, AddsSubTypesByChance)
{
    // Ratios of 1 and 0 take the luck out of the test. The third entry keeps the ratio of 1 and
    // differs only in its RANDOM type, so it is the type that keeps the note away.
    SpawnAssignData always = Make(NORMAL);
    always.ObjectData.SubType = EBlockObjectSubType::NOTE;
    always.SubTypeAddedRatio = 1;
    SpawnAssignData never = always;
    never.SubTypeAddedRatio = 0;
    SpawnAssignData random = always;
    random.ObjectData.Type = EBlockObjectType::RANDOM;
    BuildWith({always, never, random});
    EXPECT_EQ(Next().SubType(), EBlockObjectSubType::NOTE);
    EXPECT_EQ(Next().SubType(), EBlockObjectSubType::NONE);
    EXPECT_EQ(Next().SubType(), EBlockObjectSubType::NONE);
}

TEST_F(SpawnTest, MakesNoMoreThanTheMissionNeeds)
{
    BuildWith({Make(CAN)});
    // The key under which the result keeps how many cans the mission still needs. The test writes
    // the count through it, so an empty key would make the later steps meaningless.
    const std::string left =
        IGMissionController::GetMissionItemSecurityKey(ETileObjectAttr::BLOCK, CAN, 1, 0, 0);
    ASSERT_FALSE(left.empty());
    EXPECT_EQ(Next().Type(), CAN);
    Block(At(5, 5))->ChangeTypeTo(CAN, 1, 0);
    // Next() empties the spawner before the cans are counted, so its own can doesn't count. With 2
    // needed and 1 on the board another can comes. With 2 on the board a normal block comes
    // instead, and raising the need to 3 brings the can back.
    IGData::Result::Set(left, 2);
    EXPECT_EQ(Next().Type(), CAN) << "one is on the board";
    Block(At(6, 6))->ChangeTypeTo(CAN, 1, 0);
    EXPECT_EQ(Next().Type(), NORMAL);
    IGData::Result::Set(left, 3);
    EXPECT_EQ(Next().Type(), CAN);
}

TEST_F(SpawnTest, FillsNoBoardWithOneKind)
{
    auto stage = std::make_shared<StageData>();
    auto view = MakeView();
    view->SetObstacleType(SPAWNER, EObstacleObjectType::SPAWN_BLOCK);
    view->SpawnData->AssignData = {Make(CAN)};
    auto limits = std::make_shared<SpawnerObjectMapData>();
    // Two limits for the same kind: the 1 holds and the 9 doesn't raise it. As the mission needs 9
    // cans, the normal block at the end can't come from the mission's count.
    limits->Data = {{.Type = CAN, .Count = 1}, {.Type = CAN, .Count = 9}};
    auto mission = std::make_shared<MissionData>();
    // The position of the mission object map in stage->Data below, so the order of that list
    // matters.
    mission->ExtraId = 3;
    stage->Data = {view, mission, limits, std::make_shared<MissionObjectMapData>()};
    IGData::SetStageData(stage, 1);
    IGData::SetStageViewNum(0);
    engine.ReadyToStartGame();
    IGData::Result::Set(IGMissionController::GetMissionItemSecurityKey(ETileObjectAttr::BLOCK, CAN, 1, 0, 0),
                        9);
    EXPECT_EQ(Next().Type(), CAN);
    Block(At(5, 5))->ChangeTypeTo(CAN, 1, 0);
    EXPECT_EQ(Next().Type(), NORMAL);
}

TEST_F(SpawnTest, GathersTheColoursInPlay)
{
    auto stage = std::make_shared<StageData>();
    auto view = MakeView();
    // The blocks of the default view would add their own colours, so the board is emptied down to
    // one block of value 3.
    for (int cell = 0; cell < SIZE * SIZE; ++cell)
        view->SetBlockType(cell, EBlockObjectType::NONE);
    view->SetBlockType(At(5, 5), NORMAL);
    view->SetBlockTypeValue(At(5, 5), 3);
    SpawnAssignData assigned = Make(NORMAL);
    assigned.ObjectData.TypeValue = 4;
    view->SpawnData->AssignData = {assigned};
    view->SpawnData->RespawnTypes = {1, 0, 60}; // No match knows the last two.
    auto mission = std::make_shared<MissionData>();
    mission->Mode = EMissionMode::COLLECT_MISSION_OBJECT;
    mission->ExtraId = 2;
    auto targets = std::make_shared<MissionObjectMapData>();
    // Each source adds one value: the board 3, the assigned entry 4, the respawn list 1 and the
    // first target 2. The second target, which asks for a note and sets no count, does not add its
    // 5.
    targets->Data = {{.Attribute = ETileObjectAttr::BLOCK, .Type = NORMAL, .TypeValue = 2, .Count = 9},
                     {.Attribute = ETileObjectAttr::BLOCK,
                      .Type = NORMAL,
                      .TypeValue = 5,
                      .SubType = EBlockObjectSubType::NOTE}};
    stage->Data = {view, mission, targets};
    IGData::SetStageData(stage, 1);
    IGData::SetStageViewNum(0);
    engine.ReadyToStartGame();
    EXPECT_THAT(Spawns().NormalBlockSpawnValues(), testing::UnorderedElementsAre(1, 2, 3, 4));

    // The upper bound is left out, so 1 to 7 offers six values. Asking for 5 gives five different
    // ones, and asking for 100 gives all six and then stops.
    Spawns().GenerateRandomBlockTypes(1, 7, 5);
    EXPECT_EQ(Spawns().NormalBlockSpawnValues().size(), 5u);
    Spawns().GenerateRandomBlockTypes(1, 7, 100); // There are no more than these.
    EXPECT_THAT(Spawns().NormalBlockSpawnValues(), testing::UnorderedElementsAre(1, 2, 3, 4, 5, 6));
}

TEST_F(SpawnTest, PutsWhatIsAskedFor)
{
    Build();
    const int cell = At(5, 5);
    BlockObject* block = Block(cell);
    // The request must work on a busy cell too, and frees it afterwards.
    engine.SharedBoard()->SetTileAsBusy(cell, true);
    Request({.Index = cell,
             .TileObjectAttr = ETileObjectAttr::BLOCK,
             .TileObjectType = EBlockObjectType::BOMB,
             .TileObjectSubType = 1,
             .TileObjectSubTypeValue = 9,
             .AdditionalInfo = "rival"});
    // The block is changed in place, so the old pointer still shows the result.
    EXPECT_EQ(block->Type(), EBlockObjectType::BOMB);
    EXPECT_EQ(block->SubTypeValue(), 9);
    EXPECT_EQ(
        block->Look().GetRendererComponent<BlockBombTypeAnimation>(IGResources::BLOCK_TYPE_BOMB)->SenderId,
        "rival");
    EXPECT_FALSE(engine.SharedBoard()->IsBusyTile(cell));

    // A block on its way out refuses a new type and stays a BOMB. An obstacle can still be put on
    // the same cell, as the jail below shows.
    block->ChangeStateTo(ETileObjectState::DESTROYING);
    Request({.Index = cell,
             .TileObjectAttr = ETileObjectAttr::BLOCK,
             .TileObjectType = EBlockObjectType::COUNTER_BOMB});
    EXPECT_EQ(block->Type(), EBlockObjectType::BOMB);

    Request({.Index = cell,
             .TileObjectAttr = ETileObjectAttr::OBSTACLE,
             .TileObjectType = EObstacleObjectType::JAIL,
             .TileObjectTypeValue = 2});
    const auto* jail = engine.SharedBoard()->Get<ObstacleObject>(cell);
    ASSERT_NE(jail, nullptr);
    EXPECT_EQ(jail->TypeValue(), 2);

    engine.SharedBoard()->ClearTileObject(BlockObject::LAYER, cell);
    Request({.Index = cell,
             .TileObjectAttr = ETileObjectAttr::BLOCK,
             .TileObjectType = EBlockObjectType::RANDOM,
             .TileObjectTypeValue = 3});
    // With the cell empty a new block has to be made, so it is looked up again. RANDOM becomes
    // NORMAL and keeps the value 3 it was given.
    ASSERT_NE(Block(cell), nullptr);
    EXPECT_EQ(Block(cell)->Type(), NORMAL);
    EXPECT_EQ(Block(cell)->TypeValue(), 3);
    EXPECT_EQ(ClipOf(Block(cell)), "FX1_NormalBlock_idle");

    // There is no such cell.
    Request({.Index = -1, .TileObjectAttr = ETileObjectAttr::BLOCK, .TileObjectType = NORMAL});
}

TEST_F(SpawnTest, ASpecialBlockTakesANoteButHasNoDanceForIt)
{
    Build();
    const int cell = At(5, 5);
    Block(cell)->ChangeTypeTo(EBlockObjectType::SPECIAL, 1, ETileDrawType::IDLE);
    std::string log;
    const int listener =
        platform::Log::Listen([&log](const platform::LogLine& line) { log += line.message; });
    Request({.Index = cell,
             .TileObjectAttr = ETileObjectAttr::BLOCK_SUB,
             .TileObjectSubType = EBlockObjectSubType::NOTE});
    // The listener writes into a local string, so it must be gone before the test ends.
    platform::Log::StopListening(listener);
    EXPECT_EQ(Block(cell)->SubType(), EBlockObjectSubType::NOTE);
    EXPECT_EQ(log, "");
}

TEST_F(SpawnTest, CountsASubTypeWithoutRoomAsCollected)
{
    Build();
    const int cell = At(5, 5);
    const SpawnTileObject note{.Index = cell,
                               .TileObjectAttr = ETileObjectAttr::BLOCK_SUB,
                               .TileObjectSubType = EBlockObjectSubType::NOTE};
    // One spawn is announced for the cell. Putting the note there takes the announcement back, so
    // the count returns to 0.
    IGData::SpawnInfo::Add(cell);
    Request(note);
    EXPECT_EQ(Block(cell)->SubType(), EBlockObjectSubType::NOTE);
    EXPECT_EQ(ClipOf(Block(cell)), "FX1_NormalBlock_music");
    EXPECT_EQ(IGData::SpawnInfo::Count(), 0);
    EXPECT_FALSE(IGEntityManager::HasData<CheckCollectMissionObject>());

    // The block already carries a note. The second one therefore goes straight to the mission,
    // reported as a BLOCK with sub type NOTE although the request said BLOCK_SUB.
    Request(note);
    const auto collected = IGEntityManager::GetDataList<CheckCollectMissionObject>();
    ASSERT_EQ(collected.size(), 1u);
    EXPECT_EQ(collected[0]->Attribute, ETileObjectAttr::BLOCK);
    EXPECT_EQ(collected[0]->SubType, EBlockObjectSubType::NOTE);
    EXPECT_EQ(collected[0]->Count, 1);
}
}
}
