#include "platform/scene/template/Fields.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/IGBaseAnimationObject.h"

namespace game
{
namespace
{
// A switch; the draw data tells whether it is thrown. No kind of obstacle has this look yet.
class ObstacleSwitchTypeAnimation final : public IGBaseAnimationObject
{
public:
    void Draw(uint8_t drawType, TileObject& obstacle, const DrawData& data) override
    {
        if (drawType != ETileDrawType::REVERSE)
            return;
        const bool changesRoad = EObstacleObjectTypeValue::Switch::IsChangeRoad(obstacle.TypeValue());
        SetRendererSprite("body3", changesRoad ? "obstacle_switch1_red1" : "obstacle_switch1_blue1");
        PlayAnimation(data.Get<bool>() ? "OB_obstacle_switch1_idle2" : "OB_obstacle_switch1_idle1");
    }
};
}

FIELDS(ObstacleSwitchTypeAnimation)
}
