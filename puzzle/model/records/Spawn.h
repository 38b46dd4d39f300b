#pragma once

#include "puzzle/model/IComponentData.h"

#include <cstdint>
#include <string>

namespace game
{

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
    std::uint8_t TileObjectType = 0;
    std::uint8_t TileObjectTypeValue = 0;
    std::uint8_t TileObjectSubType = 0;
    std::uint8_t TileObjectSubTypeValue = 0;
    // The attacker of a versus attack.
    std::string AdditionalInfo = {};
};

}
