/*
 * Draws a box through the shared BOX_CLIPS and adds its sounds and, on the last hit, a picture of
 * the content. Draw stops early when the level has no clips, so the code after that can rely on a
 * level from 1 to 3. SpriteName turns the content's type and value into the name of a sprite.
 */
#include "framework/core/behaviours/SceneExtension.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/scene/template/Fields.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/stage/SpawnData.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/IGAssetBundleManager.h"
#include "puzzle/view/IGBaseAnimationObject.h"
#include "puzzle/view/Sounds.h"
#include "puzzle/view/looks/obstacles/LevelClips.h"

namespace game
{
using Clip = ETileObjectAnimation;
using platform::Format;
using platform::SpriteRenderer;

namespace
{
// Indexed by level - 1, so it needs an entry for each level in BOX_CLIPS.
constexpr std::string_view HIT_SOUNDS[] = {"sfx_hit_box_a", "sfx_hit_box_tape", "sfx_hit_box_Waybill"};

// A normal or random block with value 3 gives block_03. A special one is looked up by its value,
// counted from 1. Other kinds give an empty name without a log entry.
std::string SpriteName(const TileObjectMapData::ObjectData& block)
{
    constexpr const char* SPECIALS[] = {"FX2_moon_All", "FX2_cross_All", "FX2_sun_All", "FX2_random_All",
                                        "FX2_cosmic_body"};
    if (EBlockObjectType::IsNormal(block.Type) || EBlockObjectType::IsRandom(block.Type))
        return Format("block_0{0}", block.TypeValue);
    if (!EBlockObjectType::IsSpecial(block.Type))
        return {};
    // Value 5 is the last in the table; 0 or 6 is logged and gives an empty name.
    if (block.TypeValue >= 1 && block.TypeValue <= std::size(SPECIALS))
        return SPECIALS[block.TypeValue - 1];
    platform::Log::Error(Format("invalid createBlock Type {0}", block.TypeValue));
    return {};
}

// A parcel. Its last hit may show what it holds, which the draw data tells.
class ObstacleBoxTypeAnimation final : public IGBaseAnimationObject
{
public:
    void Draw(uint8_t drawType, TileObject& obstacle, const DrawData& data) override
    {
        const int level = obstacle.TypeValue();
        if (!BOX_CLIPS.Play(*this, drawType, level))
            return;
        if (drawType == ETileDrawType::TOUCH)
            PlaySfx("sfx_touch_box");
        if (drawType != ETileDrawType::REMOVE)
            return;
        PlaySfx(HIT_SOUNDS[level - 1]);
        // Content that comes with a hit at level 2 or 3 is ignored, as the box still stands after
        // it.
        if (const auto* content = data.Get<const SpawnAssignData*>(); content && level == 1)
        {
            // Asked for after BOX_CLIPS has already started the plain hit clip of level 1, so the
            // order matters.
            PlayAnimation(Clip::OB_BOX_HIT4);
            createObj->SetSprite(IGAssetBundleManager::it().GetSprite(SpriteName(content->ObjectData)));
        }
    }

    void OnCreated() override
    {
        IGBaseAnimationObject::OnCreated();
        createObj = QelExtensionMethod::Get<SpriteRenderer>(GetObject(), "root/root4/block");
    }

private:
    platform::Ref<SpriteRenderer> createObj;
};
}

FIELDS(ObstacleBoxTypeAnimation)
}
