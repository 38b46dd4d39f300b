/*
 * Draws idle, hit and touch clips from a table by level, then adds what the table's three columns
 * lack: the clips for creation and the sounds. If Play answers false, neither is reached.
 */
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

namespace
{
// Rows follow the level from 1 to 3, columns are idle, remove, touch.
constexpr LevelClips JAIL_CLIPS{{{
    {Clip::OB_PRISON_IDLE1, Clip::OB_PRISON_REMOVE1, Clip::OB_PRISON_TOUCH1},
    {Clip::OB_PRISON_IDLE2, Clip::OB_PRISON_REMOVE2, Clip::OB_PRISON_TOUCH2},
    {Clip::OB_PRISON_IDLE3, Clip::OB_PRISON_REMOVE3, Clip::OB_PRISON_TOUCH3},
}}};
// Kept apart because a table row has no column for creation.
constexpr std::string_view CREATE_CLIPS[] = {Clip::OB_PRISON_CREATE1, Clip::OB_PRISON_CREATE2,
                                             Clip::OB_PRISON_CREATE3};

// A cage over a block.
class ObstacleJailTypeAnimation final : public IGBaseAnimationObject
{
public:
    void Draw(uint8_t drawType, TileObject& obstacle, const DrawData&) override
    {
        // Levels count from 1 and CREATE_CLIPS from 0, so level 3 takes entry 2. Only levels 1 to
        // 3 have an entry.
        const int level = obstacle.TypeValue();
        if (!JAIL_CLIPS.Play(*this, drawType, level))
            return;
        if (drawType == ETileDrawType::CREATED)
            PlayAnimation(CREATE_CLIPS[level - 1]);
        else if (drawType == ETileDrawType::REMOVE)
            PlaySfx("sfx_hit_prison");
        else if (drawType == ETileDrawType::TOUCH)
            PlaySfx("sfx_touch_prison");
    }
};
}

FIELDS(ObstacleJailTypeAnimation)
}
