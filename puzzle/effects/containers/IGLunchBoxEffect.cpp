/*
 * Draws each hit on a lunch box and posts its trigger at once, before the clip reaches that point.
 * A box that still holds something then posts the collection at the clip's trigger and the
 * completion at its end.
 */
#include "puzzle/effects/containers/IGLunchBoxEffect.h"

#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/view/TileDisplayObject.h"
#include "puzzle/view/looks/collecting/ObstacleLunchBoxTypeAnimation.h"

namespace game
{
using platform::Routine;
using platform::Seconds;

bool IGLunchBoxEffect::IsEmptied(const TileObject& obstacle)
{
    if (!EObstacleObjectType::IsLunchBox(obstacle.Type()))
        return false;
    const auto* box = obstacle.Look().GetRendererComponent<ObstacleLunchBoxTypeAnimation>(
        IGResources::OBSTACLE_TYPE_LUNCH_BOX);
    return box && box->IsEmpty();
}

Routine IGLunchBoxEffect::Co_Remove()
{
    const ClipTimes hit = DrawHit();
    PostTrigger(Target());
    // An emptied box ends here, with neither collection nor completion.
    if (IsEmptied(Target()))
        co_return;
    co_await Seconds(hit.trigger);
    PostCollected(Target());
    co_await Seconds(hit.AfterTrigger());
    PostComplete(Target(), false);
}
}
