/*
 * Shows a wall of wood or steel on the side of the cell given in the draw data. SPAWNED and
 * CREATED set its sprite and move it to that side; later draws only choose between horizontal and
 * vertical clips. The side isn't stored, so IDLE and REMOVE need it in their data as well.
 */
#include "platform/scene/template/Fields.h"
#include "puzzle/model/EConfig.h"
#include "puzzle/model/EDirection.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/model/kinds/EBoundaryObjectType.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/IGAssetBundleManager.h"
#include "puzzle/view/IGBaseAnimationObject.h"
#include "puzzle/view/Sounds.h"

namespace game
{
using Clip = ETileObjectAnimation;

namespace
{
// The wall on one side of a cell. Every draw tells which.
class BoundaryWallTypeAnimation final : public IGBaseAnimationObject
{
public:
    void Draw(uint8_t drawType, TileObject& wall, const DrawData& data) override
    {
        const auto side = data.Get<uint32_t>();
        const bool isHorizontal = side == EDirection::TOP || side == EDirection::BOTTOM;
        // Anything but exactly one of the four sides is ignored, whatever the draw type.
        if (!isHorizontal && side != EDirection::LEFT && side != EDirection::RIGHT)
            return;
        const bool isWood = EBoundaryObjectType::IsWoodWall(wall.Type());
        switch (drawType)
        {
        case ETileDrawType::SPAWNED:
        case ETileDrawType::CREATED:
            Build(side, isWood);
            break;
        case ETileDrawType::IDLE:
            PlayAnimation(isHorizontal ? Clip::OB_WALL_H_IDLE : Clip::OB_WALL_V_IDLE);
            break;
        case ETileDrawType::REMOVE:
            ShowHit(isHorizontal, isWood);
            break;
        }
    }

private:
    void Build(uint32_t side, bool isWood)
    {
        // If the sprite isn't found, the wall keeps the one it has but is still moved into place.
        if (const platform::Sprite sprite =
                IGAssetBundleManager::it().GetSprite(isWood ? "OB_wall_wood" : "boundary_wall_steel2"))
        {
            SetRendererSprite("body", sprite);
            SetRendererSprite("fx", sprite);
        }
        // The y step changes its sign on the way from board to scene: a StepY of -1 gives an
        // offset of plus HALF_HEIGHT.
        const platform::Vec3 outwards(EDirection::StepX(side), -EDirection::StepY(side));
        GetObject().SetPosition(outwards * EConfig::TileObject::HALF_HEIGHT);
    }

    void ShowHit(bool isHorizontal, bool isWood)
    {
        // Steel only shakes, without a sound, and stays.
        if (!isWood)
            return PlayAnimation(isHorizontal ? Clip::OB_WALL_H_SHAKE : Clip::OB_WALL_V_SHAKE);
        PlaySfx("sfx_hit_wall");
        PlayAnimation(isHorizontal ? Clip::OB_WALL_H_REMOVE : Clip::OB_WALL_V_REMOVE);
    }
};
}

FIELDS(BoundaryWallTypeAnimation)
}
