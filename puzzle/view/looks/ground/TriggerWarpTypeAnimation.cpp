/*
 * Tells the two ends of a warp apart by the trigger's type and gives each its own place and clips.
 * OnCreatedObject sets the place once; Draw then only plays the idle or the start clip.
 */
#include "platform/scene/template/Fields.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/model/kinds/ETriggerObjectType.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/IGBaseAnimationObject.h"

namespace game
{
using Clip = ETileObjectAnimation;

namespace
{
// The mouth of a warp: under the cell that blocks leave, or over the one that they come to.
class TriggerWarpTypeAnimation final : public IGBaseAnimationObject
{
public:
    void Draw(uint8_t drawType, TileObject& trigger, const DrawData&) override
    {
        const bool isEntry = trigger.Type() == ETriggerObjectType::WARP_IN;
        // Triggers of any other type are left alone, here and in OnCreatedObject.
        if (!isEntry && trigger.Type() != ETriggerObjectType::WARP_OUT)
            return;
        if (drawType == ETileDrawType::IDLE)
            PlayAnimation(isEntry ? Clip::OB_WARP_IN_IDLE : Clip::OB_WARP_OUT_IDLE);
        else if (drawType == ETileDrawType::ACTIVE)
            PlayAnimation(isEntry ? Clip::OB_WARP_IN_START : Clip::OB_WARP_OUT_START);
    }

    void OnCreatedObject(TileObject& trigger) override
    {
        // Measured from the middle of the cell; y grows upwards, so the entry gets the negative
        // value.
        constexpr float DISTANCE = 52;
        if (trigger.Type() == ETriggerObjectType::WARP_IN)
            GetObject().SetPosition({0, -DISTANCE});
        else if (trigger.Type() == ETriggerObjectType::WARP_OUT)
            GetObject().SetPosition({0, DISTANCE});
    }
};
}

FIELDS(TriggerWarpTypeAnimation)
}
