/*
 * Chooses between two sets of clips by the number of layers in the floor's TypeValue. It keeps no
 * count of its own, so the value at the time of the draw decides.
 */
#include "platform/scene/template/Fields.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/IGBaseAnimationObject.h"
#include "puzzle/view/Sounds.h"

namespace game
{
using Clip = ETileObjectAnimation;

namespace
{
// Ice under a block, in one or two layers.
class BoardIceTypeAnimation final : public IGBaseAnimationObject
{
public:
    void Draw(uint8_t drawType, TileObject& floor, const DrawData&) override
    {
        // Comes before the check of the layers, so a REMOVE is heard even when the count has no
        // clip.
        if (drawType == ETileDrawType::REMOVE)
            PlaySfx("sfx_hit_air_cap");
        const int layers = floor.TypeValue();
        if (layers != 1 && layers != 2)
            return;
        if (drawType == ETileDrawType::IDLE)
            PlayAnimation(layers == 1 ? Clip::OB_BOARD_AIRCAP_IDLE : Clip::OB_BOARD_AIRCAP_IDLE2);
        else if (drawType == ETileDrawType::REMOVE)
            PlayAnimation(layers == 1 ? Clip::OB_BOARD_AIRCAP_REMOVE : Clip::OB_BOARD_AIRCAP_REMOVE2);
    }
};
}

FIELDS(BoardIceTypeAnimation)
}
