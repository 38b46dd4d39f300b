/*
 * Draws the honey's removal and times its trigger and completion by a splash clip chosen from the
 * layers left.
 */
#include "puzzle/effects/blocks/IGHoneyBlockEffect.h"

#include "platform/data/Format.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using platform::Seconds;

platform::Routine IGHoneyBlockEffect::Co_Remove()
{
    TileObject& honey = Target();
    const bool isLast = IsLastLayer();
    honey.Look().DrawType(ETileDrawType::REMOVE);
    // Layer 3 gives FX_block_honey1_remove3_1; the last layer gives remove1_1 with a bee and
    // remove1_2 without. The layer is read before PostTrigger, while it still holds.
    const std::string clip = isLast ? platform::Format("FX_block_honey1_remove1_{0}",
                                                       EBlockObjectSubType::IsBee(honey.SubType()) ? 1 : 2)
                                    : platform::Format("FX_block_honey1_remove{0}_1", honey.TypeValue());
    const ClipTimes splash = DequeueAt(IGResources::FX_BLOCK_TYPE_HONEY, honey.Index()).Play(clip);
    co_await Seconds(splash.trigger);
    PostTrigger(honey);
    co_await Seconds(splash.AfterTrigger());
    PostComplete(honey, isLast);
}
}
