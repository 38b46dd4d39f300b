/*
 * Sets the sprites by value on CREATED and plays one idle clip for all values, so a new colour
 * needs only a sprite.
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
// A key. Its value is its colour.
class ObstacleKeyTypeAnimation final : public IGBaseAnimationObject
{
public:
    void Draw(uint8_t drawType, TileObject& obstacle, const DrawData&) override
    {
        if (drawType == ETileDrawType::IDLE)
            PlayAnimation("OB_obstacle_key1_idle1");
        if (drawType != ETileDrawType::CREATED)
            return;
        // Both renderers take the same sprite: value 3 gives obstacle_key3 to each.
        for (const char* renderer : {"key1", "keyfx1"})
            SetRendererSprite(renderer, Format("obstacle_key{0}", obstacle.TypeValue()));
    }
};
}

FIELDS(ObstacleKeyTypeAnimation)
}
