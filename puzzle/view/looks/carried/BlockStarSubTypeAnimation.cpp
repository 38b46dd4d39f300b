/*
 * Plays the star's idle and hint clips, and leaves other codes, CREATED and REMOVE among them, to
 * BlockBaseTypeAnimation::Draw. The landing code is the exception: it is dropped here.
 */
#include "puzzle/view/looks/carried/BlockStarSubTypeAnimation.h"

#include "platform/scene/template/Fields.h"
#include "puzzle/view/ETileDrawType.h"

namespace game
{
FIELDS(BlockStarSubTypeAnimation)

namespace
{
constexpr std::string_view IDLE_CLIP = "OB_block_star1_idle1";
}

void BlockStarSubTypeAnimation::OnCreatedObject(TileObject&)
{
    // The idle clip has to be chosen before the sampling that follows.
    PlayAnimation(IDLE_CLIP);
    SamplingDefaultAnimation();
}

void BlockStarSubTypeAnimation::Draw(uint8_t drawType, TileObject& object, const DrawData& data)
{
    switch (drawType)
    {
    case ETileDrawType::IDLE:
        return PlayAnimation(IDLE_CLIP);
    case ETileDrawType::HINT_TOP:
        // The hint names of the star have a pattern of their own, with "hint1" and a closing
        // number, so LeaningClip can't build them.
        return PlayAnimation({"OB_block_star1_hint1_top1", IDLE_CLIP});
    case ETileDrawType::HINT_BOTTOM:
        return PlayAnimation({"OB_block_star1_hint1_bottom1", IDLE_CLIP});
    case ETileDrawType::HINT_LEFT:
        return PlayAnimation({"OB_block_star1_hint1_left1", IDLE_CLIP});
    case ETileDrawType::HINT_RIGHT:
        return PlayAnimation({"OB_block_star1_hint1_right1", IDLE_CLIP});
    case ETileDrawType::COMPLETE_TO_UPDATE_TRANSFORM:
        return; // The block bounces for both.
    }
    BlockBaseTypeAnimation::Draw(drawType, object, data);
}
}
