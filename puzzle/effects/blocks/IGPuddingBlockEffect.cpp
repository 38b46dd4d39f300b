/*
 * Plays the pudding's own wobble and a splash side by side: the splash's trigger posts the
 * trigger, the wobble's end posts the completion.
 */
#include "puzzle/effects/blocks/IGPuddingBlockEffect.h"

#include "puzzle/model/TileObject.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using platform::Seconds;
using Clip = ETileObjectAnimation;

platform::Routine IGPuddingBlockEffect::Co_Remove()
{
    TileObject& pudding = Target();
    const bool isLast = IsLastLayer();
    pudding.Look().DrawType(ETileDrawType::REMOVE);
    const float wobble = pudding.Look().GetTypeCurrentSpineLength();
    const ClipTimes splash = DequeueAt(IGResources::FX_BLOCK_TYPE_PUDDING, pudding.Index())
                                 .Play(isLast ? Clip::OB_PUDDING_EFFECT1 : Clip::OB_PUDDING_EFFECT2);
    co_await Seconds(splash.trigger);
    PostTrigger(pudding);
    // With a wobble of 0.6 s and a splash trigger at 0.2 s, 0.4 s of wobble remain.
    const float rest = wobble - splash.trigger;
    co_await Seconds(rest);
    PostComplete(pudding, isLast);
    co_await Seconds(splash.length - rest);
}
}
