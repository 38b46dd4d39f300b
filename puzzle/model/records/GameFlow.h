#pragma once

#include "puzzle/model/store/IComponentData.h"

#include <cstdint>

namespace game
{
// What the in-game root acts on at the ends of a stage.

// A versus game is over for the player.
struct BlitzGameOver : IComponentData
{
};

struct QuitGame : IComponentData
{
};

// Stays stored once it is handled; the flag keeps it from being handled again.
struct ClearGame : IComponentData
{
    bool IsAlreadyProcess = false;
};

struct FailGame : IComponentData
{
};

struct RetryGame : IComponentData
{
};

struct ContinueGame : IComponentData
{
};

// The clear leads into bonus time: wait for the board, then set off the special blocks.
struct RequestWaitMovementToBonusTime : IComponentData
{
};

struct SkipBonusTime : IComponentData
{
};

struct RequestSkipToBonusTime : IComponentData
{
    int RemainTurn = 0;
};

struct FinishedSkipToBonusTime : IComponentData
{
    int RemainTurn = 0;
};

struct CreateBonusCoinEffect : IComponentData
{
    int Index = 0;
    uint8_t Type = 0;
    uint8_t TypeValue = 0;
};
}
