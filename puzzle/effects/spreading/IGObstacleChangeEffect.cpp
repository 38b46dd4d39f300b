/*
 * Brings the obstacles of one type to a given step and ends when their foam has played. The step
 * an obstacle shows is read from the name of its current clip. Type and step are kept in the
 * effect so that IsPlaying can find it among the running ones.
 */
#include "puzzle/effects/spreading/IGObstacleChangeEffect.h"

#include "platform/data/Text.h"
#include "puzzle/effects/IGEffectController.h"
#include "puzzle/effects/spreading/LargeObstacle.h"
#include "puzzle/model/Board.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/Sounds.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using platform::Routine;
using platform::Seconds;
using platform::Vec2;
using Clip = ETileObjectAnimation;

bool IGObstacleChangeEffect::IsPlaying(const IGEffectController& effects, uint8_t type, uint8_t step)
{
    const auto isIt = [&](IGBaseEffect& effect)
    {
        const auto* change = dynamic_cast<IGObstacleChangeEffect*>(&effect);
        return change && change->_type == type && change->currentStep >= step;
    };
    return !effects.FindEffect(isIt).empty();
}

Routine IGObstacleChangeEffect::Co_PlayEffect(uint8_t type, uint8_t step)
{
    _type = type;
    currentStep = step;
    float duration = 0;
    for (const TileObject* obstacle : SharedBoard().GetTileObjectsListInLayer<TileObject>(
             ObstacleObject::LAYER, [type](TileObject& obstacle) { return obstacle.Type() == type; }))
    {
        const std::string_view clip = obstacle->Look().GetTypeAnimatorClipName();
        // The last character of the clip name is the step, so a name ending in 2 shows step 2.
        // Obstacles whose clip has no such digit are left as they are.
        if (clip.empty() || !platform::IsDigit(clip.back()))
            continue;
        if (clip.back() - '0' == step)
            break; // They all show the same.
        const Vec2 center = CellPosition(obstacle->Index()) + LargeObstacle::CENTER;
        duration = DequeueAt(IGResources::FX_OBSTACLE_TYPE_WASHING_MACHINE, center)
                       .Play(Clip::OB_WASHER_EFFECT)
                       .length;
        PlaySfx("sfx_action_washer");
        obstacle->Look().DrawType(ETileDrawType::CREATED, {step});
    }
    // All clouds play the same clip at the same time, so one wait covers them. It is 0 if no
    // obstacle had to change.
    if (duration > 0)
        co_await Seconds(duration);
}
}
