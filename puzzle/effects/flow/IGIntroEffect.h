#pragma once

#include "puzzle/effects/IGBaseEffect.h"

namespace game
{
// Hands out what the player has bought or earned: turns onto the counter, special blocks onto the board.
// At the start of a stage these are his items and his winning streak, else what comes with a continue.
class IGIntroEffect : public IGBaseEffect
{
public:
    platform::Routine Co_PlayEffect(bool isStart = true);

private:
    using Routine = platform::Routine;
    using Kinds = std::vector<uint8_t>; // Kinds of special blocks.

    Routine Co_ActiveSelectedPasiveItems();
    Routine Co_WinningSpecialBlocks();
    Routine Co_ContinueTicket();

    Routine Co_AdditionalTurn(int turns, bool isPassiveItem);
    Routine Co_FlyTurns(int turns, platform::Vec2 target);
    Routine Co_CreateSpecialBlockFromPassiveItem(Kinds kinds);
    Routine Co_CreateItemFromWinningStreak(platform::Vec2 start, Kinds kinds, bool hasTurns);

    std::vector<int> PickCells(const Kinds& kinds) const; // Picks a cell for each, or fewer.
    void MakeSpecialBlocks(const std::vector<int>& cells, const Kinds& kinds) const;
    void AddPassiveTurns() const;
    platform::Vec2 TurnCounterPosition() const;
};
}
