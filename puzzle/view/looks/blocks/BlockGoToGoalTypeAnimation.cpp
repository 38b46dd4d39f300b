/*
 * Plays the flower clips for each draw code and keeps the bee in step with the block's sub-type.
 * Codes without a case are left to BlockBaseTypeAnimation::Draw.
 */
#include "puzzle/view/looks/blocks/BlockGoToGoalTypeAnimation.h"

#include "platform/scene/template/Fields.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/Sounds.h"

namespace game
{
using Clip = ETileObjectAnimation;

FIELDS(BlockGoToGoalTypeAnimation, bee)

void BlockGoToGoalTypeAnimation::Draw(uint8_t drawType, TileObject& object, const DrawData& data)
{
    // Stands before the switch because its cases return: the bee is thus right after a draw of
    // whatever code, even one that plays no clip here.
    bee->SetActive(EBlockObjectSubType::IsBee(object.SubType()));
    switch (drawType)
    {
    case ETileDrawType::IDLE:
    case ETileDrawType::CREATED:
        return PlayAnimation(Clip::OB_FLOWER_IDLE);
    case ETileDrawType::COMPLETE_TO_UPDATE_TRANSFORM:
        // This case returns before the base class can draw, so a bounce that is still under way
        // has to be stopped by hand.
        StopBounce();
        return PlayAnimation({Clip::OB_FLOWER_BOUNCE, Clip::OB_FLOWER_IDLE});
    case ETileDrawType::REMOVE:
        PlaySfx("sfx_action_bouquet");
        return PlayAnimation(Clip::OB_FLOWER_START);
    case ETileDrawType::THROUGH_WARP:
        return FadeOut(object);
    case ETileDrawType::TOUCH:
        PlaySfx("sfx_touch_bouquet");
        return PlayAnimation({Clip::OB_FLOWER_TOUCH, Clip::OB_FLOWER_IDLE});
    }
    BlockBaseTypeAnimation::Draw(drawType, object, data);
}
}
