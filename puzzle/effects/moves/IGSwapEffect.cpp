/*
 * Plays one swipe clip on the cell that the swap goes to, turned by the direction between the two
 * cells, and waits for it.
 */
#include "puzzle/effects/moves/IGSwapEffect.h"

#include "puzzle/model/EDirection.h"
#include "puzzle/model/IGDirectionManager.h"

namespace game
{
// It is drawn for a swap to the left.
platform::Routine IGSwapEffect::Co_PlayEffect(int from, int to)
{
    const uint32_t direction = IGDirectionManager::GetDirectionBetweenIndexes(from, to);
    const EffectPiece swipe = DequeueAt(IGResources::FX_SWAPPED_EFFECT, to);
    if (direction == EDirection::TOP)
        swipe.SetRotation(-90);
    if (direction == EDirection::BOTTOM)
        swipe.SetRotation(90);
    // Right is left mirrored along x, so it is flipped instead of turned. Left needs no change.
    if (direction == EDirection::RIGHT)
        swipe.SetScale({-1, 1});
    co_await Co_PlayOnce(swipe, "FX1_block_swipe");
}
}
