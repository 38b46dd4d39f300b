#pragma once

#include "puzzle/effects/IGBaseEffect.h"

namespace game
{
// The mission is done: counts the stars, keeps the clear until the server has it, and shows the banner.
class IGMissionClearBeginEffect : public IGBaseEffect
{
public:
    // False in his first two stages, after which the player goes straight on.
    static bool PlayerHasBonusTime();

    platform::Routine Co_PlayEffect();
    int Turn() const { return _turn; } // The turns that were left.

private:
    static void StoreClear();
    void OfferSkip();

    int _turn = 0;
};
}
