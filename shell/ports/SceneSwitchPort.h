#pragma once

#include "platform/data/JsonNode.h"
#include "platform/device/Port.h"
#include "platform/time/Routine.h"

#include <memory>
#include <string_view>

namespace game
{
struct StageData;

// The way into a game and back, for features that start one or end it. The routines are those that
// LobbyScene tells of; without a lobby nothing changes.
//
//     SceneSwitchPort& lobby = SceneSwitchPort::Current();
//     lobby.ChangeScene(EScene::MATCH3_PUZZLE_SCENE, {}, lobby.Co_SetStageAndReadyGameStart(stage, 0),
//                       lobby.Co_StartGame());
class SceneSwitchPort : public platform::Port<SceneSwitchPort>
{
public:
    using Routine = platform::Routine;

    virtual void ChangeScene(std::string_view scene, Routine previous = {}, Routine current = {},
                             Routine complete = {}, bool force = false)
    {
    }
    virtual Routine Co_SetStageAndReadyGameStart(std::shared_ptr<StageData> stage, int stageNumber)
    {
        co_return;
    }
    virtual Routine Co_SetBlitzStageDataToGame() { co_return; }
    virtual Routine Co_StartGame(platform::JsonNode usedItems = {}, platform::JsonNode winBlocks = {})
    {
        co_return;
    }
};
}
