/*
 * Carries news of view changes, trigger steps and small animations between the rules and the view
 * as plain records. The trigger records build on one another: TriggerInfo holds an index,
 * TriggerStep adds the shared trigger data, and the camera and road steps add what their effect
 * works on. Records without members of their own differ only by type, and that type is their whole
 * message.
 */
#pragma once

#include "platform/scene/Object.h"
#include "puzzle/model/store/IComponentData.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace game
{
class Board;
class RoadObject;
struct TriggerToData;

// The board of the next view has taken the place of the shared one.
struct ChangedSharedBoard : IComponentData
{
    // The record does not own the board and does not prolong its life.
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

// The steps of a trigger's effect.
struct TriggerStep : TriggerInfo
{
    // Shared ownership keeps the trigger's data alive for as long as a step that refers to it
    // exists.
    std::shared_ptr<TriggerToData> TriggerData;

    TriggerStep(int inIndex, std::shared_ptr<TriggerToData> inTriggerData)
        : TriggerInfo(inIndex), TriggerData(std::move(inTriggerData))
    {
    }
};

struct TriggerStartEffect : TriggerStep
{
    using TriggerStep::TriggerStep;
};

struct TriggerStartCameraEffect : TriggerStep
{
    platform::Ref<platform::Object> Transform;

    TriggerStartCameraEffect(int inIndex, std::shared_ptr<TriggerToData> inTriggerData,
                             platform::Object* inTransform)
        : TriggerStep(inIndex, std::move(inTriggerData)), Transform(inTransform)
    {
    }
};

struct TriggerHideRoadEffect : TriggerStep
{
    // The list is the record's own, but the roads in it belong to others.
    std::vector<RoadObject*> RoadObjects;

    TriggerHideRoadEffect(int inIndex, std::shared_ptr<TriggerToData> inTriggerData,
                          std::vector<RoadObject*> inRoadObjects)
        : TriggerStep(inIndex, std::move(inTriggerData)), RoadObjects(std::move(inRoadObjects))
    {
    }
};

struct FinishedTrigger : TriggerStep
{
    using TriggerStep::TriggerStep;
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
    static constexpr uint8_t STRONG = 1;
    static constexpr uint8_t SMALL = 2;

    // A sender that sets nothing asks for the strong shake.
    uint8_t Type = STRONG;
};

struct RequestStarBlockAnimation : IComponentData
{
};

struct RequestRocketBoxAnimation : IComponentData
{
};
}
