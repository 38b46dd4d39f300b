/*
 * Turns the steps of a removal into records for the rest of the game: its start, trigger and
 * completion, a collected mission object, a projectile's hit and its arrival. Each call ends in
 * one new record and returns at once; nothing here changes the board or waits for an answer. The
 * three steps of a removal name the object itself, while the records for collecting and for
 * projectiles carry an index.
 */
#pragma once

#include "puzzle/model/TileObject.h"
#include "puzzle/model/records/Mission.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/store/IGEntityManager.h"

namespace game
{
// The records with which a view reports the life of a removal.

inline void PostStart(TileObject& object, const RemoveInfo& info, bool specialRemoveRange = false)
{
    // Only these two flags of the info travel with the record; its other fields stay with the
    // caller.
    EngineExtension::CreateEntityData(StartRemoveEffect{.TargetObject = &object,
                                                        .SensorCheck = info.SensorCheck,
                                                        .IncludePaint = info.IncludePaint,
                                                        .SpecialRemoveRange = specialRemoveRange});
}

// Without a combine index the record carries -1, which can't be mistaken for a cell, as cells
// count from 0.
inline void PostTrigger(TileObject& object, int combineIndex = -1)
{
    EngineExtension::CreateEntityData(
        TriggerRemoveEffect{.TargetObject = &object, .CombineIndex = combineIndex});
}

inline void PostComplete(TileObject& object, bool availableRemove = true)
{
    EngineExtension::CreateEntityData(
        CompleteRemoveEffect{.TargetObject = &object, .AvailableRemove = availableRemove});
}

// One of the mission's objects was collected from this one. Its picture leaves from here, also when no cell
// is named.
inline void PostCollected(const TileObject& object, int index, uint8_t typeValue, uint8_t subTypeValue)
{
    // Taken from the object's own index and not from the parameter, which may differ from it.
    const platform::Vec2 place = IGData::Coordinate::WorldIndexToScreenPosition(object.Index());
    EngineExtension::CreateEntityData(CheckCollectMissionObject{.Index = index,
                                                                .Attribute = object.Attribute(),
                                                                .Type = object.Type(),
                                                                .TypeValue = typeValue,
                                                                .SubType = object.SubType(),
                                                                .SubTypeValue = subTypeValue,
                                                                .EffectPosition = place});
}

inline void PostCollected(const TileObject& object)
{
    // Reports the object's own cell and subtype value, with a fixed type value of 1.
    PostCollected(object, object.Index(), 1, object.SubTypeValue());
}

// A projectile hits what was reserved for it.
inline void PostHit(int target, RemoveInfo info)
{
    // Set on this function's own copy, so the caller's info keeps its value, and a hit goes out as
    // delayed whatever the caller had put there.
    info.DelayedRemove = true;
    EngineExtension::CreateEntityData(RequestSingleRemove{
        .Index = target, .RemoveInfo = IGEntityManager::MakeRecord<RemoveInfo>(std::move(info))});
}

// Carries nothing but the cell; unlike PostHit it doesn't ask for a removal.
inline void PostArrival(int target)
{
    EngineExtension::CreateEntityData(RemoveProjectileUsedList{.Index = target});
}
}
