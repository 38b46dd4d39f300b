/*
 * Dresses the chest once, on CREATED, in sprites picked by its value; the idle clip is shared by
 * all values.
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
// The chest for the key of the same value.
class ObstacleKeyBoxTypeAnimation final : public IGBaseAnimationObject
{
public:
    void Draw(uint8_t drawType, TileObject& obstacle, const DrawData&) override
    {
        if (drawType == ETileDrawType::IDLE)
            PlayAnimation("OB_obstacle_keybox1_idle1");
        if (drawType != ETileDrawType::CREATED)
            return;
        // The value picks the set and the part its piece: value 2 puts obstacle_keybox2_3 on the
        // renderer box3.
        for (const int part : {1, 2, 3})
            SetRendererSprite(Format("box{0}", part),
                              Format("obstacle_keybox{0}_{1}", obstacle.TypeValue(), part));
    }
};
}

FIELDS(ObstacleKeyBoxTypeAnimation)
}
