#pragma once

#include "puzzle/model/store/IComponentData.h"

#include <cstdint>
#include <string>

namespace game
{
// The player attacks, from a cell of his board.
struct BlitzAttack : IComponentData
{
    std::string TargetId = {};
    int Index = 0;
    int BlockType = 0;
    int AttackCount = 0;
};

// One opponent attacks another.
struct BlitzWatchingAttack : IComponentData
{
    std::string FromId = {};
    std::string TargetId = {};
};

// The player has turned his attack points into time.
struct BlitzUseAttackPoint : IComponentData
{
};

// An attack reaches the player in three steps: the HUD tells of it, the versus rules choose a cell, and
// the HUD shows the bomb arrive there.
struct BlitzUnderAttack : IComponentData
{
    std::string SenderId = {};
    int AttackBlockType = 0;
    bool IsCounter = false;
};

struct BlitzSpawnBomb : IComponentData
{
    std::string SenderId = {};
    int AttackBlockType = 0;
    bool IsCounter = false;
};

struct BlitzStartBombEffect : IComponentData
{
    std::string SenderId = {};
    int TargetIndex = 0;
    int AttackBlockType = 0;
    bool IsCounter = false;
};

// The fuse of an opponent's bomb has burnt. Told to the versus rules.
struct BlitzBombExplosion : IComponentData
{
    int Index = 0;
    uint8_t AttackBlockType = 0;
    bool IsCounter = false;
    // The id of the player who has sent it.
    std::string AdditionalInfo = {};
};
}
