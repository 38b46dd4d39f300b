#pragma once

#include "platform/scene/Vec.h"
#include "puzzle/model/store/IComponentData.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace game
{
struct TileObjectMapData;

// Something that may count for a mission has left the board.
struct CheckCollectMissionObject : IComponentData
{
    int Index = 0;
    int Count = 1;
    uint8_t Attribute = 0;
    uint8_t Type = 0;
    uint8_t TypeValue = 0;
    uint8_t SubType = 0;
    uint8_t SubTypeValue = 0;
    // The place where its picture sets off; 0, 0 for its cell.
    platform::Vec2 EffectPosition = {};
};

// The HUD updates its mission panel, after a flight when the object is collected, and answers.
struct RequestRemoveMissionCollectEffect : IComponentData
{
    int Index = 0;
    uint8_t Attribute = 0;
    uint8_t Type = 0;
    uint8_t TypeValue = 0;
    uint8_t SubType = 0;
    uint8_t SubTypeValue = 0;
    int Count = 0;
    bool IsCollect = false;
    platform::Vec2 EffectPosition = {};
};

struct FinishedRemoveMissionObjectEffect : IComponentData
{
};

// Told to the mission rules: the missions are complete, the turns are spent, the player wants to leave.

struct RequestClear : IComponentData
{
};

struct RequestWaitToFail : IComponentData
{
};

struct RequestFail : IComponentData
{
};

struct RequestQuit : IComponentData
{
};

struct RequestRetry : IComponentData
{
};

struct RequestContinue : IComponentData
{
};

// The ends of a stage, played by the view.

struct RequestMissionFailEffect : IComponentData
{
    // Every target with the count still missing.
    std::shared_ptr<TileObjectMapData> RemainData = nullptr;

    explicit RequestMissionFailEffect(std::shared_ptr<TileObjectMapData> inRemainData)
        : RemainData(std::move(inRemainData))
    {
    }
};

struct RequestMissionClearEffect : IComponentData
{
};

struct FinishedWaitStableToBonusTime : IComponentData
{
};

struct EndBonusTime : IComponentData
{
};

// Point at the objects of the mission after a time without a touch.

struct RequestShowMissionNotifyEffect : IComponentData
{
    std::vector<int> NotiIndices = {};
};

struct RequestHideMissionNotifyEffect : IComponentData
{
};
}
