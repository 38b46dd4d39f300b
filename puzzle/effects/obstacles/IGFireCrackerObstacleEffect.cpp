/*
 * Answers at once while crackers remain, and plays a timed explosion for the last one, whose range
 * is requested as that of a SPECIAL_22 at the same cell.
 */
#include "puzzle/effects/obstacles/IGFireCrackerObstacleEffect.h"

#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/view/ETileObjectAnimation.h"

namespace game
{
using platform::Routine;
using platform::Seconds;
using Clip = ETileObjectAnimation;

Routine IGFireCrackerObstacleEffect::Co_Remove()
{
    const bool isLast = IsLastLayer();
    const ClipTimes hit = DrawHit();
    if (!isLast)
    {
        PostTrigger(Target());
        PostComplete(Target(), false);
        co_return;
    }
    co_await Seconds(hit.trigger);
    const ClipTimes bang = DequeueAt(IGResources::FX_OBSTACLE_TYPE_FIRECRACKER, Target().Index())
                               .Play(Clip::OB_FIRECRACKER_EFFECT_HIT);
    co_await Seconds(bang.trigger);
    EngineExtension::CreateEntityData(SpecialBlockRemoveEffect{
        .Index = Target().Index(), .TypeValue = EBlockObjectTypeValue::Special::SPECIAL_22});
    // The waits already made are taken off. With a hit trigger of 0.2, AfterTrigger 0.5, a bang
    // trigger of 0.1 and a bang length of 0.8, the bang starts at 0.2, the range is requested at
    // 0.3, the answers follow at 0.7 and the routine ends at 1.0.
    co_await Seconds(hit.AfterTrigger() - bang.trigger);
    PostTrigger(Target());
    PostComplete(Target());
    co_await Seconds(bang.length - hit.AfterTrigger());
}
}
