/*
 * Plays the hit and its sound, then posts trigger and completion together at the clip's trigger,
 * without waiting for the rest.
 */
#include "puzzle/effects/obstacles/IGBubbleObstacleEffect.h"

#include "platform/data/Format.h"
#include "puzzle/view/Sounds.h"

namespace game
{
using platform::Format;
using platform::Routine;
using platform::Seconds;

Routine IGBubbleObstacleEffect::Co_Remove()
{
    const bool isLast = IsLastLayer();
    // The layer count picks the sound: a value of 2 plays object_prison2.
    PlaySfx(Format("object_prison{0}", Target().TypeValue()));
    co_await Seconds(DrawHit().trigger);
    PostTrigger(Target());
    PostComplete(Target(), isLast);
}
}
