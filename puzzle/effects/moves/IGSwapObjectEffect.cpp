/*
 * Starts the slides of the swapped blocks through MoveTileObject, then waits until they are over.
 */
#include "puzzle/effects/moves/IGSwapObjectEffect.h"

#include "puzzle/effects/moves/MoveTileObject.h"
#include "puzzle/model/TileObjects.h"
#include "puzzle/model/state/IGDataCoordinate.h"

namespace game
{
platform::Routine IGSwapObjectEffect::Co_PlayEffect(SwapInfo swap, bool isRecovery)
{
    constexpr float DURATION = EConfig::Config::SWAPPING_TIME;
    constexpr float IN_FRONT = 1.2f;
    constexpr float BEHIND = 0.8f;
    // A recovery keeps both blocks at normal size, so neither passes in front or behind.
    const auto move = [isRecovery](TileObject* block, int to, float scale)
    {
        MoveTileObject(block, {.position = IGData::Coordinate::WorldIndexToPosition(to),
                               .scale = isRecovery ? 1 : scale,
                               .duration = DURATION,
                               .isRecovery = isRecovery});
    };
    move(swap.PrevBlockObject, swap.CurrIndex, IN_FRONT);
    if (!swap.CombineBlock)
        move(swap.CurrBlockObject, swap.PrevIndex, BEHIND);
    // The tweens run on their own, so this wait has to match them: a recovery makes two passes of
    // DURATION.
    co_await platform::Seconds(isRecovery ? 2 * DURATION : DURATION);
}
}
