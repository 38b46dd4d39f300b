/*
 * Gives the obstacle effects their shared steps: starting the hit, showing the next layer, freeing
 * a cell, and a burst that runs alongside the hit. Co_Burst combines them and posts the trigger
 * before the completion.
 */
#include "puzzle/effects/obstacles/IGObstacleEffect.h"

#include "puzzle/model/Board.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using platform::Routine;
using platform::Seconds;

bool IGObstacleEffect::IsOnBoard(const TileObject& object) const
{
    // Compares identity, not kind: another object that now stands in the same place does not
    // count.
    return SharedBoard().GetTileObject(object.Attribute(), object.Index()) == &object;
}

ClipTimes IGObstacleEffect::DrawHit(const DrawData& data)
{
    Target().Look().DrawType(ETileDrawType::REMOVE, data);
    return Target().Look().TypeTimes();
}

void IGObstacleEffect::ShowNextLayer()
{
    TileObject& object = Target();
    const uint8_t layers = object.TypeValue();
    if (layers < 2)
        return;
    // The first call draws the lower layer, the second puts the count back without a new drawing.
    // At 3 layers the picture shows 2 while the value is 3 again, so the hit is not counted twice.
    object.ChangeTypeTo(object.Type(), layers - 1, ETileDrawType::IDLE);
    object.ChangeTypeTo(object.Type(), layers, ETileDrawType::NONE);
}

void IGObstacleEffect::Free(TileObject& object)
{
    object.ChangeStateTo(ETileObjectState::IDLE);
    SharedBoard().SetTileAsBusy(object.Index(), false);
}

Routine IGObstacleEffect::Co_Burst(const IGResources& resources, std::string_view clip, ClipTimes hit,
                                   bool isRemoved)
{
    co_await Seconds(hit.trigger);
    const float burst = DequeueAt(resources, Target().Index()).Play(clip).length;
    if (!isRemoved)
        ShowNextLayer();
    PostTrigger(Target());
    co_await Seconds(hit.AfterTrigger());
    PostComplete(Target(), isRemoved);
    // With a hit trigger of 0.2, AfterTrigger 0.3 and a burst of 0.5, the burst starts at 0.2, the
    // completion goes out at 0.5 and the routine ends at 0.7.
    co_await Seconds(burst - hit.AfterTrigger());
}
}
