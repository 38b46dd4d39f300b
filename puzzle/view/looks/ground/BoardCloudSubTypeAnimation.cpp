/*
 * Plays the idle clip of a cloud on IDLE and its cushion clip once a transform update is complete;
 * it keeps no state, and other draw types leave the running clip alone.
 */
#include "platform/scene/template/Fields.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/IGBaseAnimationObject.h"

namespace game
{
namespace
{
// A cloud that gives way when something lands on it.
class BoardCloudSubTypeAnimation final : public IGBaseAnimationObject
{
public:
    void Draw(uint8_t drawType, TileObject&, const DrawData&) override
    {
        if (drawType == ETileDrawType::IDLE)
            PlayAnimation("OB_board_cloud1_idle1");
        else if (drawType == ETileDrawType::COMPLETE_TO_UPDATE_TRANSFORM)
            PlayAnimation("OB_board_cloud1_cushion1");
    }
};
}

FIELDS(BoardCloudSubTypeAnimation)
}
