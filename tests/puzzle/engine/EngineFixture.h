/*
 * Builds a small stage in memory and starts the engine on it, so that a test can play a board
 * without a stage file. A test hands Build a function that changes the view from MakeView, or
 * hands Play several views; Play puts them into a stage, gives that to IGData and then brings the
 * engine up. IGData and IGEntityManager are reached statically and outlive the fixture object, so
 * the destructor clears them along with the engine.
 */
#pragma once

#include "platform/data/JsonNode.h"
#include "platform/scene/World.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/match/IGMatchableController.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/stage/MissionData.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/model/store/IGIndexBuffer.h"
#include "puzzle/view/TileDisplayObject.h"

#include <gtest/gtest.h>

#include <functional>

namespace game
{
// An engine without the rest of the game, on an 11 x 11 view whose outer ring is no part of the field.
//
//     Build([](ViewData& view) { view.SetObstacleType(At(3, 4), EObstacleObjectType::BOX); });
class EngineFixture : public testing::Test
{
protected:
    static constexpr int SIZE = 11;
    // Cells are numbered row by row: At(3, 4) is 3 + 4 * 11 = 47, and the cell below it is SIZE
    // further on.
    static constexpr int At(int x, int y) { return x + y * SIZE; }

    EngineFixture()
    {
        IGEntityManager::Initialize();
        engine.InitializeController(nullptr);
        engine.SetSharedIndexBuffer(&indexBuffer);
    }
    ~EngineFixture() override
    {
        // Runs while the index buffer that the engine was given still exists, since members are
        // destroyed only after this body.
        engine.ClearController();
        IGData::Clear();
        IGEntityManager::Clear();
    }

    // Every cell holds a normal block; two colours in a pattern without a match.
    static std::shared_ptr<ViewData> MakeView(int number = 0)
    {
        auto view = std::make_shared<ViewData>();
        view->ViewNum = number;
        view->Col = view->Row = SIZE;
        view->LeftTopWorldCoord = {1, 1};
        view->SpawnData = std::make_shared<SpawnData>();
        view->SpawnData->RespawnTypes = {1, 2, 3, 4};
        view->TileData.resize(SIZE * SIZE);
        // Only these layers get room. A test that sets roads has to resize that layer first.
        for (const int layer : {ETileObjectAttr::BLOCK, ETileObjectAttr::BLOCK_SUB, ETileObjectAttr::BOARD,
                                ETileObjectAttr::BOARD_SUB, ETileObjectAttr::OBSTACLE,
                                ETileObjectAttr::TRIGGER, ETileObjectAttr::BOUNDARY})
        {
            view->TileObjectTypeData[layer].resize(SIZE * SIZE);
            view->TileObjectValueData[layer].resize(SIZE * SIZE);
        }
        for (int y = 1; y < SIZE - 1; ++y)
        {
            for (int x = 1; x < SIZE - 1; ++x)
            {
                view->TileData[At(x, y)].IsAllowedControl = true;
                view->SetBlockType(At(x, y), EBlockObjectType::NORMAL);
                // Odd rows alternate between 3 and 4, even rows between 1 and 2, so neighbours
                // differ both ways. Column 1 reads 4, 1, 3, 2 from the top and then repeats.
                view->SetBlockTypeValue(At(x, y), 1 + (x + y / 2) % 2 + 2 * (y % 2));
            }
        }
        return view;
    }

    static void SetObstacle(ViewData& view, int index, uint8_t type, uint8_t typeValue = 1)
    {
        view.SetObstacleType(index, type);
        view.SetObstacleTypeValue(index, typeValue);
    }
    static void SetGround(ViewData& view, int index, uint8_t type, uint8_t typeValue = 1)
    {
        view.SetBoardType(index, type);
        view.SetBoardTypeValue(index, typeValue);
    }
    static void SetBlock(ViewData& view, int index, uint8_t type, uint8_t typeValue = 1)
    {
        view.SetBlockType(index, type);
        view.SetBlockTypeValue(index, typeValue);
    }
    static void SetSpecial(ViewData& view, int index, uint8_t kind)
    {
        SetBlock(view, index, EBlockObjectType::SPECIAL, kind);
    }

    void Build(const std::function<void(ViewData&)>& change = nullptr)
    {
        auto view = MakeView();
        if (change)
            change(*view);
        Play({view});
    }
    void Play(std::vector<std::shared_ptr<ViewData>> views)
    {
        auto stage = std::make_shared<StageData>();
        stage->TurnCount = 20;
        for (auto& view : views)
            stage->Data.push_back(view);
        auto mission = std::make_shared<MissionData>();
        // Counted before the mission itself is added: one view gives 1 + 1 = 2, two views give 3.
        mission->ExtraId = static_cast<int>(stage->Data.size()) + 1;
        stage->Data.push_back(mission);
        stage->Data.push_back(std::make_shared<MissionObjectMapData>());

        // The stage, the view number and the corner have to be set before the engine gets ready,
        // because it takes the board from them.
        IGData::SetStageData(stage, 1);
        IGData::SetStageViewNum(0);
        IGData::SetLeftTopWorldCoord(views[0]->LeftTopWorldCoord);
        engine.ReadyToStartGame();
        // Comes after the engine is ready and before it starts, so that no frame can shuffle the
        // pattern that a test relies on.
        if (!shufflesAtStart)
            engine.MatchableController()->ClearController();
        engine.StartEngine();
    }

    BlockObject* Block(int index) { return engine.SharedBoard()->Get<BlockObject>(index); }
    static std::string_view ClipOf(const TileObject* object)
    {
        return object->Look().GetTypeAnimatorClipName();
    }
    void Tick() { engine.AdvanceTime(1.0f / 60); }

    bool shufflesAtStart = false; // Shuffles in the first frames, which also draws the blocks.

    platform::World world;
    IGIndexBuffer indexBuffer{2 * 81};
    // Only a reference, so the fixture doesn't delete the engine. The world is declared above it
    // and therefore exists when the object is created.
    IGEngine& engine = platform::Object::Create("IGMain").Add<IGEngine>();
};
}
