/*
 * Picks clips by the obstacle's level from a table and adds the sounds itself. Play goes first,
 * and its answer decides whether a sound is considered at all.
 */
#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/IGBaseAnimationObject.h"
#include "puzzle/view/Sounds.h"
#include "puzzle/view/looks/obstacles/LevelClips.h"

namespace game
{
using Clip = ETileObjectAnimation;
using platform::Format;

namespace
{
// Rows rise from level 1 to 3; within a row the order is idle, hit, touch.
constexpr LevelClips CRACKER_CLIPS{{{
    {Clip::OB_FIRECRACKER_IDLE1, Clip::OB_FIRECRACKER_HIT1, Clip::OB_FIRECRACKER_TOUCH1},
    {Clip::OB_FIRECRACKER_IDLE2, Clip::OB_FIRECRACKER_HIT2, Clip::OB_FIRECRACKER_TOUCH2},
    {Clip::OB_FIRECRACKER_IDLE3, Clip::OB_FIRECRACKER_HIT3, Clip::OB_FIRECRACKER_TOUCH3},
}}};

// A bundle of crackers, one for each hit that it takes.
class ObstacleFireCrackerTypeAnimation final : public IGBaseAnimationObject
{
public:
    void Draw(uint8_t drawType, TileObject& obstacle, const DrawData&) override
    {
        const int level = obstacle.TypeValue();
        if (!CRACKER_CLIPS.Play(*this, drawType, level))
            return;
        if (drawType == ETileDrawType::TOUCH)
            PlaySfx("sfx_touch_box");
        if (drawType != ETileDrawType::REMOVE)
            return;
        // The level names the sound: a hit at level 2 plays sfx_hit_firecracker_2 and then the box
        // sound, one at level 1 only sfx_hit_firecracker_1.
        PlaySfx(Format("sfx_hit_firecracker_{0}", level));
        if (level > 1)
            PlaySfx("sfx_hit_box_a");
    }
};
}

FIELDS(ObstacleFireCrackerTypeAnimation)
}
