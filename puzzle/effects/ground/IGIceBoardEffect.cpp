/*
 * Draws the hit on the ice and leaves the rest of the removal to Co_Burst.
 */
#include "puzzle/effects/ground/IGIceBoardEffect.h"

#include "puzzle/view/ETileObjectAnimation.h"

namespace game
{
using platform::Routine;
using Clip = ETileObjectAnimation;

Routine IGIceBoardEffect::Co_Remove()
{
    // Read in a statement of its own, because among the call's arguments DrawHit() might be
    // evaluated first.
    const bool isLast = IsLastLayer();
    return Co_Burst(IGResources::FX_BOARD_TYPE_ICE, Clip::OB_BOARD_AIRCAP_EFFECT_REMOVE, DrawHit(), isLast);
}
}
