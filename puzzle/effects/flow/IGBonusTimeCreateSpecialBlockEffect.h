#pragma once

#include "puzzle/effects/IGBaseEffect.h"

namespace game
{
// Every turn that is left after a clear becomes a special block, one after another.
class IGBonusTimeCreateSpecialBlockEffect : public IGBaseEffect
{
public:
    platform::Routine Co_PlayEffect();
    int Turn() const { return _turn; } // still to be converted

private:
    bool ConvertTurn();      // false while no block is free
    void SendRay(int cell);  // from the counter
    bool FireSpecialBlock(); // false when there is none

    int _turn = 0;
};
}
