/*
 * Starts the hit and a burst together, and times both answers by the burst. The layer count names
 * the sound and the burst clip, so it is read before anything changes.
 */
#include "puzzle/effects/obstacles/IGPrisonObstacleEffect.h"

#include "platform/data/Format.h"
#include "puzzle/view/Sounds.h"

namespace game
{
using platform::Format;
using platform::Routine;
using platform::Seconds;

Routine IGPrisonObstacleEffect::Co_Remove()
{
    const bool isLast = IsLastLayer();
    const int layers = Target().TypeValue();
    PlaySfx(Format("object_prison{0}", layers));
    DrawHit();
    const ClipTimes burst = DequeueAt(IGResources::FX_OBSTACLE_TYPE_PRISON, Target().Index())
                                .Play(Format("FX_obstacle_prison1_remove{0}", layers));
    co_await Seconds(burst.trigger);
    // Comes before the trigger is posted, as it works from the current count. Below 2 it does
    // nothing.
    ShowNextLayer();
    PostTrigger(Target());
    co_await Seconds(burst.AfterTrigger());
    PostComplete(Target(), isLast);
}
}
