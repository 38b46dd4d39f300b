/*
 * Plays the clips and sounds of a bubble by draw code alone, without a look at the object or the
 * data. Codes without a case are tried as leaning codes, and those that aren't do nothing.
 */
#include "puzzle/view/looks/carried/BlockBubbleSubTypeAnimation.h"

#include "platform/scene/template/Fields.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/Sounds.h"
#include "puzzle/view/looks/blocks/LeaningClips.h"

namespace game
{
using Clip = ETileObjectAnimation;

FIELDS(BlockBubbleSubTypeAnimation)

void BlockBubbleSubTypeAnimation::Draw(uint8_t drawType, TileObject&, const DrawData&)
{
    switch (drawType)
    {
    case ETileDrawType::IDLE:
        return PlayAnimation(Clip::OB_WASHER_BUBBLE_IDLE);
    case ETileDrawType::CREATED:
        return PlayAnimation({Clip::OB_WASHER_BUBBLE_CREATE, Clip::OB_WASHER_BUBBLE_IDLE});
    case ETileDrawType::REMOVE:
        PlaySfx("sfx_hit_bubble");
        return PlayAnimation(Clip::OB_WASHER_BUBBLE_HIT);
    case ETileDrawType::TOUCH:
        PlaySfx("sfx_touch_bubble_b");
        // A touch is only heard: the clip that is playing goes on.
        return;
    }
    // The idle clip is queued behind the lean, so no further draw is needed to end it.
    if (const std::string lean = LeaningClip("OB_washer_bubble", drawType); !lean.empty())
        PlayAnimation({lean, Clip::OB_WASHER_BUBBLE_IDLE});
}
}
