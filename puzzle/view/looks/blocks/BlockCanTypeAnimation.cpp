/*
 * Picks the clip and sound of the can for each draw code. A case that returns keeps its code from
 * BlockBaseTypeAnimation::Draw, while SPAWNED, COMPLETE_TO_UPDATE_TRANSFORM and codes without a
 * case go on to it.
 */
#include "puzzle/view/looks/blocks/BlockCanTypeAnimation.h"

#include "platform/scene/template/Fields.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/Sounds.h"

namespace game
{
using Clip = ETileObjectAnimation;

FIELDS(BlockCanTypeAnimation)

void BlockCanTypeAnimation::Draw(uint8_t drawType, TileObject& object, const DrawData& data)
{
    switch (drawType)
    {
    case ETileDrawType::IDLE:
    case ETileDrawType::CREATED:
        return PlayAnimation(Clip::OB_CAN_IDLE);
    case ETileDrawType::SPAWNED:
        PlayAnimation(Clip::OB_CAN_IDLE_HIDE);
        break;
    case ETileDrawType::COMPLETE_TO_UPDATE_TRANSFORM:
        // SPAWNED left the can in OB_CAN_IDLE_HIDE, and this swaps it for the plain idle clip. A
        // can in another clip keeps that one, so a shake is not cut short here.
        if (GetCurrentAnimatorClipName() == Clip::OB_CAN_IDLE_HIDE)
            PlayAnimation(Clip::OB_CAN_IDLE);
        break;
    case ETileDrawType::REMOVE:
        PlaySfx("sfx_hit_cans");
        return PlayAnimation(Clip::OB_CAN_HIT);
    case ETileDrawType::THROUGH_WARP:
        return FadeOut(object);
    case ETileDrawType::SHAKE:
        return PlayAnimation({Clip::OB_CAN_SHAKE, Clip::OB_CAN_IDLE});
    case ETileDrawType::TOUCH:
        PlaySfx("sfx_touch_cans");
        return PlayAnimation({Clip::OB_CAN_TOUCH, Clip::OB_CAN_IDLE});
    }
    BlockBaseTypeAnimation::Draw(drawType, object, data);
}
}
