/*
 * Posts the trigger as soon as the hit is drawn, and the completion once hit.AfterTrigger() has
 * passed.
 */
#include "puzzle/effects/obstacles/IGJailObstacleEffect.h"

namespace game
{
using platform::Routine;
using platform::Seconds;

Routine IGJailObstacleEffect::Co_Remove()
{
    const bool isLast = IsLastLayer();
    const ClipTimes hit = DrawHit();
    PostTrigger(Target());
    co_await Seconds(hit.AfterTrigger());
    PostComplete(Target(), isLast);
}
}
