/*
 * Finds a donut in the box's look and takes it out through Co_TakeOut; a box with no hit points or
 * no donut is dismissed.
 */
#include "puzzle/effects/containers/IGColorBoxObstacleEffect.h"

#include "puzzle/view/TileDisplayObject.h"
#include "puzzle/view/looks/collecting/ObstacleColorBoxTypeAnimation.h"

namespace game
{
using platform::Routine;

Routine IGColorBoxObstacleEffect::Co_Remove()
{
    auto* box = Target().Look().GetRendererComponent<ObstacleColorBoxTypeAnimation>(
        IGResources::OBSTACLE_TYPE_COLOR_BOX);
    if (!box || box->GetCurrentHp() <= 0)
        co_return Dismiss();
    const ClipTimes hit = DrawHit({&Info()});
    const auto donut = box->GetDonutPosition();
    if (!donut)
        co_return Dismiss();
    // A DstTypeValue of 0 leaves the choice to the donut: with a donut of colour 5 the item is 5.
    co_await Co_TakeOut(donut->position, Info().DstTypeValue ? Info().DstTypeValue : donut->color, hit);
}
}
