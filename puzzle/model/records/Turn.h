#pragma once

#include "puzzle/model/store/IComponentData.h"

namespace game
{
// A change of the remaining turns, negative when turns are spent.
struct Turn : IComponentData
{
    int Count = 0;

    explicit Turn(int inCount) : Count(inCount) {}
};

// Told to the mission rules.

struct CostTurn : Turn
{
    using Turn::Turn;
};

struct BonusTurn : Turn
{
    using Turn::Turn;
};

// Shown by the HUD.

struct CostTurnEffect : Turn
{
    using Turn::Turn;
};

struct BonusTurnEffect : Turn
{
    using Turn::Turn;
};

struct SkillTurnEffect : Turn
{
    bool SubSkill = false;

    SkillTurnEffect(int inCount, bool inSubSkill) : Turn(inCount), SubSkill(inSubSkill) {}
};

// The rules that run after a turn, once the board is at rest. `Turn` is the number of turns left.

// Grass may spread.
struct SpreadInfo : IComponentData
{
    int Turn = 0;
};

// A grass board was removed in this turn, so that grass does not spread after it.
struct ReduceInfo : IComponentData
{
    int Turn = 0;
    int Index = 0;
};

// The fish bowls act.
struct ActivateInfo : IComponentData
{
    int Turn = 0;
};

// A paint board has been painted.
struct PaintChangeInfo : IComponentData
{
    int Index = 0;
};
}
