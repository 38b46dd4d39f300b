#include "platform/data/Format.h"
#include "platform/draw/pictures/Sprite.h"
#include "platform/scene/template/Fields.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/model/stage/CellListData.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using platform::Format;

namespace
{
// One cell of an accordion: its base, a fold, or the button at its end.
class ObstacleAccordionTypeAnimation final : public IGBaseAnimationObject
{
public:
    void Draw(uint8_t drawType, TileObject& obstacle, const DrawData&) override
    {
        // A hit asks for it too, and the part may be on its way out.
        if (drawType == ETileDrawType::IDLE && !ETileObjectState::IsDestroyingState(obstacle.State()))
            PlayAnimation("OB_accordion_idle");
        else if (drawType == ETileDrawType::CREATED)
            SetAccordionRenderer(obstacle);
    }

private:
    static constexpr int BASE = 1;
    static constexpr int FOLD = 2;
    static constexpr int BUTTON = 3;

    void SetAccordionRenderer(const TileObject& part)
    {
        const auto* chain = dynamic_cast<const ObjectGroupIndicesData*>(part.Look().ExtraData.get());
        if (!chain || chain->IsEmpty())
            return;
        int piece = FOLD;
        if (part.Index() == chain->Indices.front())
            piece = BASE;
        else if (part.Index() == part.ExtraId)
            piece = BUTTON;
        SetRendererSprite("road1", Format("obstacle_accordion_dir_{0}_{1}", part.Look().Direction, piece));
        SetRendererSprite("roadsfx1", platform::Sprite());
    }
};
}

FIELDS(ObstacleAccordionTypeAnimation)
}
