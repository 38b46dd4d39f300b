/*
 * Builds the look from three renderers according to the level, and plays one idle and one remove
 * clip for all levels.
 */
#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/IGBaseAnimationObject.h"

namespace game
{
using platform::Format;

namespace
{
// A bubble around a block, with a net for every further hit that it takes.
class ObstaclePrisonTypeAnimation final : public IGBaseAnimationObject
{
public:
    void Draw(uint8_t drawType, TileObject& obstacle, const DrawData&) override
    {
        // A REMOVE draw does not touch the sprites, so the net changes only with the next IDLE or
        // CREATED.
        if (drawType == ETileDrawType::CREATED || drawType == ETileDrawType::IDLE)
            ShowLevel(obstacle.TypeValue());
        if (drawType == ETileDrawType::IDLE)
            PlayAnimation("OB_obstacle_prison1_idle1");
        else if (drawType == ETileDrawType::REMOVE)
            PlayAnimation("OB_obstacle_prison1_remove1");
    }

private:
    void ShowLevel(int level)
    {
        SetRendererSprite("body1", "bubble");
        SetRendererSprite("body2", "bubble");
        // Level 2 gives obstacle_prison1_prison1 and level 3 obstacle_prison1_prison2. Other
        // levels name no net.
        const bool hasNet = level == 2 || level == 3;
        SetRendererSprite("body3", hasNet ? Format("obstacle_prison1_prison{0}", level - 1) : "");
    }
};
}

FIELDS(ObstaclePrisonTypeAnimation)
}
