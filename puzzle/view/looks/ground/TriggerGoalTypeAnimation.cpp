#include "platform/scene/template/Fields.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/IGBaseAnimationObject.h"

namespace game
{
namespace
{
// The mark under the cell at which flowers leave the board.
class TriggerGoalTypeAnimation final : public IGBaseAnimationObject
{
public:
    void Draw(uint8_t drawType, TileObject&, const DrawData&) override
    {
        GetObject().SetPosition({0, -50});
        if (drawType == ETileDrawType::IDLE)
            PlayAnimation("OB_flower_goal");
    }
};
}

FIELDS(TriggerGoalTypeAnimation)
}
