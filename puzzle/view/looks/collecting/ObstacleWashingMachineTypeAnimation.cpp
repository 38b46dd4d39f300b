/*
 * Plays the clips of a washing machine in the variant for its current step. Draw takes the step
 * from the draw data and names clips without it; Co_PlayAnimation adds it as each clip starts.
 * Clear goes back to step 1.
 */
#include "puzzle/view/looks/collecting/ObstacleWashingMachineTypeAnimation.h"

#include "framework/ui/effects/Effector.h"
#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/Sounds.h"
#include "puzzle/view/TileDisplayObject.h"
#include "puzzle/view/looks/collecting/IsDeactivated.h"

namespace game
{
using Clip = ETileObjectAnimation;
using platform::Format;

FIELDS(ObstacleWashingMachineTypeAnimation)

void ObstacleWashingMachineTypeAnimation::Clear()
{
    currentStep = 1;
    IGBaseAnimationObject::Clear();
}

void ObstacleWashingMachineTypeAnimation::Draw(uint8_t drawType, TileObject& obstacle, const DrawData& data)
{
    // A deactivated machine takes in no new step either.
    if (IsDeactivated(obstacle.Look()))
        return;
    // Draw data without a step leaves the old one in force, as the current value is its own
    // default.
    currentStep = data.Get<uint8_t>(0, currentStep);
    switch (drawType)
    {
    case ETileDrawType::CREATED:
        PlayAnimation(Clip::OB_WASHER_IDLE);
        break;
    case ETileDrawType::REMOVE:
        PlaySfx("sfx_hit_washer");
        PlayAnimation(Clip::OB_WASHER_HIT);
        break;
    case ETileDrawType::TOUCH:
        PlaySfx("sfx_touch_washer");
        PlayAnimation({Clip::OB_WASHER_TOUCH, Clip::OB_WASHER_IDLE});
        break;
    case ETileDrawType::TO_EMPTY:
        PlaySfx("sfx_action_washer");
        PlayAnimation(Clip::OB_WASHER_REMOVE);
        break;
    case ETileDrawType::DEACTIVE:
        PlayAnimation(Clip::OB_WASHER_DEACTIVATE);
        break;
    }
}

platform::Routine ObstacleWashingMachineTypeAnimation::Co_PlayAnimation(ClipNames names)
{
    for (const std::string& name : names)
    {
        // These two clips exist once for all steps, so their names stay bare. For the others, step
        // 2 puts a 2 at the end.
        const bool hasSteps = name != Clip::OB_WASHER_REMOVE && name != Clip::OB_WASHER_DEACTIVATE;
        // The step is read anew for each clip, so a change during a touch clip already shows in
        // the idle clip after it.
        Effector().PlayAnimation(hasSteps ? Format("{0}{1}", name, currentStep) : name);
        co_await platform::Seconds(GetCurrentAnimatorLength());
    }
}
}
