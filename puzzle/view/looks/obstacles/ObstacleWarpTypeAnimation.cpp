/*
 * Sets six sprites... by value on CREATED; the idle clip is the same for all values.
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
// A door whose value is its colour. No kind of obstacle has this look yet.
class ObstacleWarpTypeAnimation final : public IGBaseAnimationObject
{
public:
    void Draw(uint8_t drawType, TileObject& obstacle, const DrawData&) override
    {
        if (drawType == ETileDrawType::IDLE)
            PlayAnimation("OB_obstacle_warp1_idle1");
        if (drawType != ETileDrawType::CREATED)
            return;
        // Value 2 and part door1 give obstacle_warp1_2_door1. Renderers and sprites share the part
        // names, so one list serves both.
        const auto sprite = [&](const char* part)
        { return Format("obstacle_warp1_{0}_{1}", obstacle.TypeValue(), part); };
        for (const char* part : {"body1", "body2", "door1", "door2"})
            SetRendererSprite(part, sprite(part));
        // This renderer has no sprite of its own and repeats that of body2.
        SetRendererSprite("body2fx1", sprite("body2"));
    }
};
}

FIELDS(ObstacleWarpTypeAnimation)
}
