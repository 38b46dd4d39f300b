/*
 * Draws the hit on the grass, posts ReduceInfo at the trigger if the last layer goes, and
 * completes the removal when the clip is over.
 */
#include "puzzle/effects/ground/IGGrassBoardEffect.h"

#include "puzzle/model/records/Turn.h"
#include "puzzle/model/state/IGDataResult.h"

namespace game
{
using platform::Routine;
using platform::Seconds;

Routine IGGrassBoardEffect::Co_Remove()
{
    // Taken before the hit and the waits, so that ReduceInfo and the completion rest on the same
    // answer.
    const bool isLast = IsLastLayer();
    const ClipTimes hit = DrawHit();
    co_await Seconds(hit.trigger);
    if (isLast)
        EngineExtension::CreateEntityData(
            ReduceInfo{.Turn = IGData::Result::RemainTurn, .Index = Target().Index()});
    PostTrigger(Target());
    co_await Seconds(hit.AfterTrigger());
    PostComplete(Target(), isLast);
}
}
