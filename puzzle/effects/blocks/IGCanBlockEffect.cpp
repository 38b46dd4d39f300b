/*
 * Plays a can's removal clip and, from its trigger on, a spray over the cell; trigger and
 * completion are posted together when the clip is over.
 */
#include "puzzle/effects/blocks/IGCanBlockEffect.h"

#include "puzzle/model/TileObject.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using platform::Seconds;

platform::Routine IGCanBlockEffect::Co_Remove()
{
    TileObject& can = Target();
    const bool isLast = IsLastLayer();
    can.Look().DrawType(ETileDrawType::REMOVE);
    const ClipTimes hit = can.Look().TypeTimes();
    co_await Seconds(hit.trigger);

    const float spray =
        DequeueAt(IGResources::FX_BLOCK_TYPE_CAN, can.Index()).PlaySpine(ETileObjectAnimation::OB_CAN_EFFECT);
    co_await Seconds(hit.AfterTrigger());
    PostTrigger(can);
    PostComplete(can, isLast);
    // The spray began at the clip's trigger: of 1.0 s with 0.4 s after the trigger, 0.6 s remain.
    co_await Seconds(spray - hit.AfterTrigger());
}
}
