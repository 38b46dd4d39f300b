/*
 * Answers idle, hit and touch draws with a clip, the last two with a sound as well. They list the
 * idle clip second, which brings the box back to rest.
 */
#include "platform/scene/template/Fields.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/IGBaseAnimationObject.h"
#include "puzzle/view/Sounds.h"

namespace game
{
using Clip = ETileObjectAnimation;

namespace
{
// The music box, which no hit wears down.
class ObstacleInstrumentTypeAnimation final : public IGBaseAnimationObject
{
public:
    // There is no case for TO_EMPTY or CREATED: such draws leave the current clip as it is.
    void Draw(uint8_t drawType, TileObject&, const DrawData&) override
    {
        switch (drawType)
        {
        case ETileDrawType::IDLE:
            PlayAnimation(Clip::OB_MUSICBOX_IDLE);
            break;
        case ETileDrawType::REMOVE:
            PlaySfx("sfx_hit_musicbox");
            PlayAnimation({Clip::OB_MUSICBOX_HIT, Clip::OB_MUSICBOX_IDLE});
            break;
        case ETileDrawType::TOUCH:
            PlaySfx("sfx_touch_box");
            PlayAnimation({Clip::OB_MUSICBOX_TOUCH, Clip::OB_MUSICBOX_IDLE});
            break;
        }
    }
};
}

FIELDS(ObstacleInstrumentTypeAnimation)
}
