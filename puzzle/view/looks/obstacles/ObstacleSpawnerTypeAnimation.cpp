/*
 * Shows a spawner only if its tile carries spawn map data, and plays its idle and spawn clips. On
 * CREATED it picks the icon from that data, then scales and places it by kind.
 */
#include "framework/ui/effects/Effector.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/scene/template/Fields.h"
#include "puzzle/hud/IGUiHelper.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/stage/TileObjectMapData.h"
#include "puzzle/model/state/IGData.h"
#include "puzzle/view/ESortingOrder.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using Clip = ETileObjectAnimation;
using platform::SpriteRenderer;

namespace
{
// The mouth above a column, with the icon of what it drops. One that drops only the usual is hidden.
class ObstacleSpawnerTypeAnimation final : public IGBaseAnimationObject
{
public:
    void Draw(uint8_t drawType, TileObject& obstacle, const DrawData&) override
    {
        // Set before the early return, so a hidden spawner gets its order too.
        SetSortingOrder(IGData::IsExpand ? ESortingOrder::OB_OBSTACLE_2 : ESortingOrder::OB_OBSTACLE_3);
        // The cast gives null both for no extra data and for data of another type; either hides
        // the object.
        const auto* mapData = dynamic_cast<const InitializeSpawnMapData*>(obstacle.Look().ExtraData.get());
        GetObject().SetActive(mapData != nullptr);
        if (!mapData)
            return;
        // CREATED starts no clip. It sets the icon only when the data holds exactly one kind, as
        // one icon cannot stand for several.
        if (drawType == ETileDrawType::IDLE)
            PlayAnimation(Clip::OB_SPAWNER_IDLE);
        else if (drawType == ETileDrawType::SPAWNED)
            PlayAnimation({Clip::OB_SPAWNER_CREATE, Clip::OB_SPAWNER_IDLE});
        else if (drawType == ETileDrawType::CREATED && mapData->Data.size() == 1)
            SetObstacleRenderer(mapData->Data.front());
    }

    void OnCreatedObject(TileObject&) override { GetObject().SetScale(0.8f); }

private:
    void SetObstacleRenderer(const TileObjectMapData::ObjectData& kind)
    {
        SpriteRenderer* icon = Effector().GetRendererSprite("block");
        // Without this renderer there is nothing to dress or move.
        if (!icon)
            return;
        SetRendererSprite("block", IGUiHelper::GetMissionIconName(MissionKind::Of(kind)));
        const bool isBlock = ETileObjectAttr::IsBlock(kind.Attribute);
        const bool isNote =
            kind.Attribute == ETileObjectAttr::BLOCK_SUB && EBlockObjectSubType::IsNote(kind.Type);
        // A block sits at the origin at half size, a note at (0, -2) at full size. Other kinds
        // keep this default position, also at full size.
        platform::Vec3 position(1, 1, 1);
        if (isBlock)
            position = {};
        else if (isNote)
            position = {0, -2};
        icon->GetObject().SetScale(isBlock ? 0.5f : 1);
        icon->GetObject().SetPosition(position);
    }
};
}

FIELDS(ObstacleSpawnerTypeAnimation)
}
