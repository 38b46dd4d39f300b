/*
 * Takes its clips from the shared box table by level, and sets the cracks as a separate body
 * sprite.
 */
#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/IGBaseAnimationObject.h"
#include "puzzle/view/Sounds.h"
#include "puzzle/view/looks/obstacles/LevelClips.h"

namespace game
{
using platform::Format;

namespace
{
// A stone that cracks further with every hit.
class ObstacleStoneBoxTypeAnimation final : public IGBaseAnimationObject
{
public:
    void Draw(uint8_t drawType, TileObject& obstacle, const DrawData&) override
    {
        const int level = obstacle.TypeValue();
        if (!BOX_CLIPS.Play(*this, drawType, level))
            return;
        if (drawType == ETileDrawType::IDLE)
            ShowBody(level);
        if (drawType != ETileDrawType::REMOVE)
            return;
        // The level is still the one before the hit, so a hit at 3 shows body 2 at once. At 1 no
        // lower body exists.
        if (level > 1)
            ShowBody(level - 1);
        PlaySfx(level > 1 ? "sfx_hit_box_tape" : "sfx_hit_box_a");
    }

private:
    // D2 pads to two digits: level 2 gives OB_stone_cat_02.
    void ShowBody(int level) { SetRendererSprite("body", Format("OB_stone_cat_{0:D2}", level)); }
};
}

FIELDS(ObstacleStoneBoxTypeAnimation)
}
