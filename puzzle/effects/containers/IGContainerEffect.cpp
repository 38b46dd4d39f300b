/*
 * Holds the shared steps of obstacles that give out an item. Co_TakeOut posts the item at the
 * clip's trigger, redraws the obstacle and then posts its trigger to the rules, while Dismiss
 * frees an obstacle that has nothing to give.
 */
#include "puzzle/effects/containers/IGContainerEffect.h"

#include "puzzle/effects/IGEffectController.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using platform::Routine;
using platform::Seconds;
using platform::Vec2;

void IGContainerEffect::PostItem(Vec2 position, uint8_t subTypeValue) const
{
    EngineExtension::CreateEntityData(CheckCollectMissionObject{.Index = Target().Index(),
                                                                .Attribute = Target().Attribute(),
                                                                .Type = Target().Type(),
                                                                .TypeValue = 1,
                                                                .SubType = Target().SubType(),
                                                                .SubTypeValue = subTypeValue,
                                                                .EffectPosition = position});
}

// A clip without a trigger is the last one: the item leaves at once, the obstacle at its completion.
Routine IGContainerEffect::Co_TakeOut(Vec2 position, uint8_t subTypeValue, ClipTimes hit)
{
    constexpr float AT_ONCE = 0.016f;
    const bool hasTrigger = hit.trigger > 0;
    co_await Seconds(hasTrigger ? hit.trigger : AT_ONCE);
    PostItem(position, subTypeValue);
    co_await platform::NextFrame();
    // The obstacle may have left the board during the waits above.
    if (IsOnBoard(Target()))
        Target().Look().DrawType(ETileDrawType::SET_RENDERER);
    // With trigger 0 and complete 0.5 the item leaves after 0.016 s, and the trigger waits another
    // 0.5 s after the redraw.
    if (!hasTrigger && hit.complete > 0)
        co_await Seconds(hit.complete);
    PostTrigger(Target());
}

void IGContainerEffect::Dismiss()
{
    const auto hits =
        Effects().FindEffect([this](IGBaseEffect& effect) { return effect.RefObject == RefObject; });
    // While another effect also plays on this object, it is not freed here.
    if (hits.size() == 1)
        Free(Target());
}
}
