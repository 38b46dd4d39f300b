#pragma once

#include "puzzle/model/store/IComponentData.h"

#include <cstdint>
#include <string>
#include <vector>

namespace game
{
class TileObject;

// Decide anew whether the balancing of spawns is active.
struct SpawnObjectFix : IComponentData
{
};

// The values of the spawn balancing have changed.
struct SpawnFixDataModified : IComponentData
{
};

// Put an object on a cell, as some obstacles and versus attacks do.
struct SpawnTileObject : IComponentData
{
    int Index = 0;
    int TileObjectAttr = 0;
    uint8_t TileObjectType = 0;
    uint8_t TileObjectTypeValue = 0;
    uint8_t TileObjectSubType = 0;
    uint8_t TileObjectSubTypeValue = 0;
    // The attacker of a versus attack.
    std::string AdditionalInfo = {};
};

// The objects that appeared in one frame, for the view to draw. One record serves the whole game.
struct SpawnEventData : IComponentData
{
    struct Spawn
    {
        game::TileObject* TileObject = nullptr;
    };

    std::vector<Spawn> Data = {};
};
}
