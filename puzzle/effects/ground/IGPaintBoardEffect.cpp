/*
 * Changes an unpainted cell to painted, then posts the collection, the trigger, the paint change
 * and the completion in that order.
 */
#include "puzzle/effects/ground/IGPaintBoardEffect.h"

#include "puzzle/model/kinds/EBoardObjectType.h"
#include "puzzle/model/records/Turn.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using platform::Routine;
using platform::Seconds;

Routine IGPaintBoardEffect::Co_Remove()
{
    using Paint = EBoardObjectTypeValue::Paint;
    TileObject& ground = Target();
    // A second hit on a painted cell only frees it, so the cell isn't collected twice.
    if (Paint::IsPainted(ground.TypeValue()))
        co_return Free(ground);
    ground.ChangeTypeTo(ground.Type(), Paint::PAINT_ON, ETileDrawType::REMOVE);
    PostCollected(ground);
    co_await Seconds(ground.Look().TypeTimes().trigger);
    PostTrigger(ground);
    EngineExtension::CreateEntityData(PaintChangeInfo{.Index = ground.Index()});
    PostComplete(ground);
}
}
