#pragma once

#include "puzzle/model/IComponentData.h"

#include <cstdint>
#include <string>

namespace game
{
// The fuse of an opponent's bomb has burnt. Told to the versus rules.
struct BlitzBombExplosion : IComponentData
{
    int Index = 0;
    uint8_t AttackBlockType = 0;
    bool IsCounter = false;
    // Who has sent it.
    std::string AdditionalInfo = {};
};
}
