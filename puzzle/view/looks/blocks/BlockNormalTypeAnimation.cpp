/*
 * Puts the sprites of a colour onto the shared template and plays the clips of a normal block.
 * CREATED, SPAWNED and SET_RENDERER dress it; later draws only move it. The flag isDangerIdle
 * lasts from one draw to the next and decides which idle clip follows a touch, a shuffle or a
 * hint. Codes that match no case may lean the block and then reach the base class as well.
 */
#include "puzzle/view/looks/blocks/BlockNormalTypeAnimation.h"

#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/IGAssetBundleManager.h"
#include "puzzle/view/Sounds.h"
#include "puzzle/view/looks/blocks/LeaningClips.h"

namespace game
{
FIELDS(BlockNormalTypeAnimation)

namespace
{
using Clip = ETileObjectAnimation;

constexpr std::string_view STEM = "FX1_NormalBlock";
constexpr float SIZE = 1.05f;
constexpr int DANGER_SECONDS = 10; // The last seconds of a versus game.

struct Part
{
    std::string_view renderer;
    std::string_view sprite; // A format that takes the colour.
};
// The name on the left is a renderer in the template, and several may share a sprite, as both
// cheeks do.
constexpr Part PARTS[] = {
    {"block1", "block_{0:D2}"},          {"blockfx1", "FX1_block_{0:D2}"},  {"body", "block_{0:D2}_body"},
    {"eyeblow", "block_{0:D2}_eyeblow"}, {"eye1", "block_{0:D2}_eye1"},     {"eye2", "block_{0:D2}_eye2"},
    {"eye3", "block_{0:D2}_eye3"},       {"eye4", "block_{0:D2}_eye4"},     {"eye5", "block_{0:D2}_eye5"},
    {"cheek_L", "block_{0:D2}_cheek"},   {"cheek_R", "block_{0:D2}_cheek"}, {"mouth", "block_{0:D2}_mouth"},
    {"mouth2", "block_{0:D2}_mouth2"},   {"mouth3", "block_{0:D2}_mouth3"},
};
// Not every colour has these, so their sprites are looked up with FindSprite first. The left arm
// takes the sprite of the right one.
constexpr Part PARTS_OF_SOME[] = {
    {"ear_R", "block_{0:D2}_ear_R"}, {"arm_R", "block_{0:D2}_arm_R"}, {"arm_L", "block_{0:D2}_arm_R"},
    {"nose", "block_{0:D2}_nose"},   {"hair", "block_{0:D2}_hair"},
};

// Most animals mirror their right one.
std::string LeftEar(uint8_t colour)
{
    constexpr uint8_t WITH_ITS_OWN = 3;
    constexpr uint8_t WITHOUT = 5;
    if (colour == WITHOUT)
        return {};
    // Colour 3 gives "block_03_ear_L" and colour 2 gives "block_02_ear_R".
    return platform::Format(colour == WITH_ITS_OWN ? "block_{0:D2}_ear_L" : "block_{0:D2}_ear_R", colour);
}

std::string_view CalmClip(const TileObject& block)
{
    return EBlockObjectSubType::IsNote(block.SubType()) ? Clip::FX1_NORMAL_BLOCK_MUSIC
                                                        : Clip::FX1_NORMAL_BLOCK_IDLE;
}

bool IsTimeRunningOut()
{
    const int seconds = IGData::Result::RoyalLeftTime;
    // Zero doesn't count as running out: only 1 to 10 seconds do.
    return seconds >= 1 && seconds <= DANGER_SECONDS;
}
}

void BlockNormalTypeAnimation::OnCreatedObject(TileObject&)
{
    GetObject().SetScale(SIZE);
}

void BlockNormalTypeAnimation::Draw(uint8_t drawType, TileObject& object, const DrawData& data)
{
    // A draw without the datum keeps the flag as it was. This comes before the switch because the
    // cases read it.
    isDangerIdle = data.Get<bool>(0, isDangerIdle);

    switch (drawType)
    {
    case ETileDrawType::SET_RENDERER:
        return SetBlockRenderer(object.TypeValue());
    case ETileDrawType::CREATED:
        // The type value is the colour here. After dressing, a created block goes on to idle like
        // any other.
        SetBlockRenderer(object.TypeValue());
        [[fallthrough]];
    case ETileDrawType::IDLE:
        return PlayAnimation(IdleClip(object));
    case ETileDrawType::SPAWNED:
        SetBlockRenderer(object.TypeValue());
        // The flag is only ever raised here, so a datum that already said true is not undone by
        // the clock. It lets a block that appears in the last seconds join the others in their
        // fear.
        isDangerIdle = isDangerIdle || IsTimeRunningOut();
        break;
    case ETileDrawType::COMPLETE_TO_UPDATE_TRANSFORM:
        PlayAnimation(isDangerIdle ? Clip::FX1_NORMAL_BLOCK_IDLE2 : Clip::FX1_NORMAL_BLOCK_IDLE);
        break;
    case ETileDrawType::REMOVE:
        return PlayAnimation(Clip::FX1_NORMAL_BLOCK_REMOVE);
    case ETileDrawType::CHANGED_TO_UPDATE_TRANSFORM:
        return StopBounce();
    case ETileDrawType::THROUGH_WARP:
        return FadeOut(object);
    case ETileDrawType::SHUFFLE:
        return PlayAnimation({Clip::FX1_NORMAL_BLOCK_SHUFFLE, IdleClip(object)});
    case ETileDrawType::TOUCH:
        PlaySfx("sfx_block_touch");
        return PlayAnimation({Clip::FX1_NORMAL_BLOCK_TOUCH, IdleClip(object)});
    default:
        // A lean doesn't end the draw: the base class gets the code too.
        Lean(drawType, object);
    }
    BlockBaseTypeAnimation::Draw(drawType, object, data);
}

void BlockNormalTypeAnimation::Clear()
{
    // Without this a block that is used again would start out afraid.
    isDangerIdle = false;
    BlockBaseTypeAnimation::Clear();
}

void BlockNormalTypeAnimation::SetBlockRenderer(uint8_t colour)
{
    const IGAssetBundleManager& sprites = IGAssetBundleManager::it();
    for (const Part& part : PARTS)
        SetRendererSprite(part.renderer, platform::Format(part.sprite, colour));
    for (const Part& part : PARTS_OF_SOME)
        SetRendererSprite(part.renderer, sprites.FindSprite(platform::Format(part.sprite, colour)));
    // The left ear is set apart from the tables because its sprite name depends on the colour in
    // more than its number.
    SetRendererSprite("ear_L", sprites.FindSprite(LeftEar(colour)));
}

std::string_view BlockNormalTypeAnimation::IdleClip(const TileObject& block) const
{
    // Fear goes before the note: a block that carries one loses its music clip while the flag is
    // set.
    return isDangerIdle ? Clip::FX1_NORMAL_BLOCK_IDLE2 : CalmClip(block);
}

void BlockNormalTypeAnimation::Lean(uint8_t drawType, const TileObject& block)
{
    // Codes below HINT_TOP pass this test too, but they get no leaning clip, so the flag goes
    // unused. After a hint the block returns to its present idle clip, after a tension to the calm
    // one.
    const bool isHint = drawType <= ETileDrawType::HINT_RIGHT;
    if (const std::string lean = LeaningClip(STEM, drawType); !lean.empty())
        PlayAnimation({lean, isHint ? IdleClip(block) : CalmClip(block)});
}
}
