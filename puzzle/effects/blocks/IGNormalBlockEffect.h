#pragma once

#include "puzzle/effects/IGRemovalEffect.h"

namespace game
{
// A normal block bursts. The blocks of a match that leaves a special block gather at its centre instead.
class IGNormalBlockEffect : public IGRemovalEffect
{
    platform::Routine Co_Remove() override;
    platform::Routine Co_Burst();
    platform::Routine Co_Gather();
    platform::Routine Co_BurstBubble();
    platform::Routine Co_CreateSpecialBlock();
    platform::Routine Co_WinTime(uint8_t kind);
    platform::Routine RequestRemoveByNearRange(int index);
    bool RingNote(); // False if there is no note.

    EffectPiece DequeueNormalEffect(uint8_t colour);
};
}
