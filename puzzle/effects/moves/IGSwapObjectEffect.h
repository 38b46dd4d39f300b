#pragma once

#include "puzzle/effects/IGBaseEffect.h"
#include "puzzle/model/records/Swap.h"

namespace game
{
// Two blocks change places, the dragged one in front. Of two that combine only that one moves.
class IGSwapObjectEffect : public IGBaseEffect
{
public:
    // With `isRecovery` both come back.
    platform::Routine Co_PlayEffect(SwapInfo swap, bool isRecovery = false);
};
}
