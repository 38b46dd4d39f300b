/*
 * Plays the clips and sounds of a lunch box until TO_EMPTY sets _isEmpty. From then on each draw
 * only puts the obstacle back to IDLE, until Clear resets the flag.
 */
#include "puzzle/view/looks/collecting/ObstacleLunchBoxTypeAnimation.h"

#include "platform/scene/template/Fields.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/Sounds.h"

namespace game
{
using Clip = ETileObjectAnimation;

FIELDS(ObstacleLunchBoxTypeAnimation)

void ObstacleLunchBoxTypeAnimation::Clear()
{
    _isEmpty = false;
    IGBaseAnimationObject::Clear();
}

void ObstacleLunchBoxTypeAnimation::Draw(uint8_t drawType, TileObject& obstacle, const DrawData&)
{
    // Tested before the draw type, so that a late REMOVE or TOUCH can't replace the empty clip.
    if (_isEmpty)
        return obstacle.ChangeStateTo(ETileObjectState::IDLE);
    switch (drawType)
    {
    case ETileDrawType::IDLE:
        PlayAnimation(Clip::OB_LUNCHBOX_MAIN_IDLE);
        break;
    case ETileDrawType::REMOVE:
        PlaySfx("sfx_hit_lunch_box");
        PlayAnimation(Clip::OB_LUNCHBOX_MAIN_HIT);
        break;
    case ETileDrawType::TOUCH:
        PlaySfx("sfx_touch_lunch_box");
        PlayAnimation({Clip::OB_LUNCHBOX_MAIN_TOUCH, Clip::OB_LUNCHBOX_MAIN_IDLE});
        break;
    case ETileDrawType::TO_EMPTY:
        _isEmpty = true;
        // Done here at once, without waiting for the clips: the obstacle is idle while the box is
        // still emptying.
        obstacle.ChangeStateTo(ETileObjectState::IDLE);
        PlaySfx("sfx_action_lunch_box");
        PlayAnimation({Clip::OB_LUNCHBOX_MAIN_REMOVE, Clip::OB_LUNCHBOX_MAIN_EMPTY});
        break;
    }
}
}
