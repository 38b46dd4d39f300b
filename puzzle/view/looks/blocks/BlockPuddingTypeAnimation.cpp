/*
 * Draws the pudding in two states told apart by the type value, 2 for covered and 1 for bare. Draw
 * first does what both share, then hands the code to DrawCovered or DrawBare, and last to the base
 * class, whatever they did. Clips and the skeleton run side by side, and the skeleton's routine is
 * kept in _wobble so that a new one can replace it.
 */
#include "puzzle/view/looks/blocks/BlockPuddingTypeAnimation.h"

#include "platform/scene/template/Fields.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/Sounds.h"

namespace game
{
using Clip = ETileObjectAnimation;

FIELDS(BlockPuddingTypeAnimation)

void BlockPuddingTypeAnimation::Draw(uint8_t drawType, TileObject& object, const DrawData& data)
{
    constexpr uint8_t BARE = 1;
    constexpr uint8_t COVERED = 2;
    if (drawType == ETileDrawType::THROUGH_WARP)
        FadeOut(object);
    if (drawType == ETileDrawType::REMOVE)
        StopStretch(); // It may land while it is hit, which nothing draws.
    if (drawType == ETileDrawType::TOUCH)
        PlaySfx("sfx_touch_pudding");
    // A return inside DrawCovered or DrawBare ends only that method. Other type values get just
    // the shared steps and the base class.
    if (object.TypeValue() == COVERED)
        DrawCovered(drawType);
    if (object.TypeValue() == BARE)
        DrawBare(drawType);
    BlockBaseTypeAnimation::Draw(drawType, object, data);
}

void BlockPuddingTypeAnimation::DrawCovered(uint8_t drawType)
{
    switch (drawType)
    {
    case ETileDrawType::IDLE:
    case ETileDrawType::CREATED:
        return PlayAnimation(Clip::OB_PUDDING_IDLE2);
    case ETileDrawType::CHANGED_TO_UPDATE_TRANSFORM:
        // Only a pudding with an alpha of 0 is put back into its idle clip. One in sight keeps the
        // clip it is in.
        if (_rendererAlpha == 0)
            PlayAnimation(Clip::OB_PUDDING_IDLE2);
        return;
    case ETileDrawType::REMOVE:
        PlaySfx("sfx_hit_pudding_cover");
        PlayAnimation(Clip::OB_PUDDING_REMOVE2);
        // The cover is gone after this, so the bare idle clip follows once the skeleton is done.
        return Wobble(Clip::OB_PUDDING_SPINE_EXPLODE2, true);
    case ETileDrawType::TOUCH:
        return PlayAnimation({Clip::OB_PUDDING_TOUCH2, Clip::OB_PUDDING_IDLE2});
    }
}

void BlockPuddingTypeAnimation::DrawBare(uint8_t drawType)
{
    switch (drawType)
    {
    case ETileDrawType::IDLE:
    case ETileDrawType::CREATED:
        return PlayAnimation(Clip::OB_PUDDING_IDLE1);
    case ETileDrawType::REMOVE:
        PlaySfx("sfx_hit_pudding");
        PlayAnimation(Clip::OB_PUDDING_REMOVE1);
        // Nothing remains after the burst, hence no idle clip.
        return Wobble(Clip::OB_PUDDING_SPINE_EXPLODE1, false);
    case ETileDrawType::TOUCH:
        PlayAnimation(Clip::OB_PUDDING_TOUCH1);
        // The way back to idle hangs on the end of the skeleton's clip, not on a list of clips as
        // for the covered one.
        return Wobble(Clip::OB_PUDDING_SPINE_TOUCH, true);
    }
}

// The end of the wobble before must not bring back a pudding that is bursting by then.
void BlockPuddingTypeAnimation::Wobble(std::string_view skeletonClip, bool thenIdleBare)
{
    // Stays empty when no idle clip is to follow.
    std::function<void()> then;
    if (thenIdleBare)
        then = [this] { PlayAnimation(Clip::OB_PUDDING_IDLE1); };
    _wobble.Stop();
    _wobble = StartRoutine(Co_PlaySpineAnimation(std::string(skeletonClip), std::move(then)));
}
}
