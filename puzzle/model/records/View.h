#pragma once

#include "puzzle/model/IComponentData.h"

#include <cstdint>
#include <memory>

namespace game
{
class Board;
struct TriggerToData;

// The board of the next view has taken the place of the shared one.
struct ChangedSharedBoard : IComponentData
{
    Board* SharedBoard = nullptr;

    explicit ChangedSharedBoard(Board* inSharedBoard) : SharedBoard(inSharedBoard) {}
};

// The trigger that moves the board to another view.
struct RequestChangeViewEffect : IComponentData
{
    std::shared_ptr<TriggerToData> TriggerData = nullptr;

    explicit RequestChangeViewEffect(std::shared_ptr<TriggerToData> inTriggerData)
        : TriggerData(std::move(inTriggerData))
    {
    }
};

struct TriggerInfo : IComponentData
{
    int Index = 0;

    explicit TriggerInfo(int inIndex) : Index(inIndex) {}
};

struct RequestTrigger : TriggerInfo
{
    using TriggerInfo::TriggerInfo;
};

struct FinishedCameraMoveTrigger : IComponentData
{
};

// Shakes the board for half a second.
struct RequestShakeCameraEffect : IComponentData
{
};

struct ShowCameraShakeEX : IComponentData
{
    uint8_t Type = 1;
};

struct RequestStarBlockAnimation : IComponentData
{
};

struct RequestRocketBoxAnimation : IComponentData
{
};
}
