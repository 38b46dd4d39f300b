#pragma once

#include "puzzle/effects/IGBaseEffect.h"

namespace game
{
// Every turn that is left after a clear becomes a special block, one after another.
class IGBonusTimeCreateSpecialBlockEffect : public IGBaseEffect
{
public:
    platform::Routine Co_PlayEffect();
    int Turn() const { return _turn; } // The turns that are still to be converted.

private:
    bool ConvertTurn();      // False while no block is free.
    void SendRay(int cell);  // The ray starts from the counter.
    bool FireSpecialBlock(); // False if there is none.

    int _turn = 0;
};
}
