/*
 * Maps each handled draw type to a clip and, for all but idling, a sound. A hit or a touch lists
 * the idle clip after its own, so the look comes to rest without another draw.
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
// The popcorn machine. It stays until the mission has enough.
class ObstacleChainPopBoxTypeAnimation final : public IGBaseAnimationObject
{
public:
    // The tile is not read, so a hit looks the same whatever its value.
    void Draw(uint8_t drawType, TileObject&, const DrawData&) override
    {
        switch (drawType)
        {
        case ETileDrawType::IDLE:
            PlayAnimation(Clip::OB_POPCORN_IDLE);
            break;
        case ETileDrawType::REMOVE:
            PlaySfx("sfx_hit_popcorn");
            PlayAnimation({Clip::OB_POPCORN_HIT, Clip::OB_POPCORN_IDLE});
            break;
        case ETileDrawType::TOUCH:
            PlaySfx("sfx_touch_popcorn");
            PlayAnimation({Clip::OB_POPCORN_TOUCH, Clip::OB_POPCORN_IDLE});
            break;
        case ETileDrawType::TO_EMPTY:
            PlaySfx("sfx_action_popcorn");
            // No idle clip follows, since the obstacle is leaving.
            PlayAnimation(Clip::OB_POPCORN_REMOVE);
            break;
        }
    }
};
}

FIELDS(ObstacleChainPopBoxTypeAnimation)
}
