/*
 * Dresses one template in the sprite of the block's colour and plays its idle and removal clips.
 * The colour comes from the sub-type value, while the type value decides whether those clips play
 * at all.
 */
#include "puzzle/view/looks/blocks/BlockMacaronTypeAnimation.h"

#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/Sounds.h"

namespace game
{
FIELDS(BlockMacaronTypeAnimation)

void BlockMacaronTypeAnimation::OnCreatedObject(TileObject& object)
{
    PlayIdleAnimation(object);
    SamplingDefaultAnimation();
}

void BlockMacaronTypeAnimation::Draw(uint8_t drawType, TileObject& object, const DrawData& data)
{
    switch (drawType)
    {
    case ETileDrawType::IDLE:
    case ETileDrawType::CREATED:
        // The sprite is put on before the clip starts, so that a block with a new colour doesn't
        // idle in the old one.
        SetBlockRenderer(object.SubTypeValue());
        return PlayIdleAnimation(object);
    case ETileDrawType::SPAWNED:
        SetBlockRenderer(object.SubTypeValue());
        break;
    case ETileDrawType::REMOVE:
        // With another type value a removal has neither sound nor clip, and the base class isn't
        // told of it either.
        if (object.TypeValue() != TileObject::DEFAULT_TYPE_VALUE)
            return;
        PlaySfx("object_pot1");
        return PlayAnimation("OB_block_macaron1_remove1_2");
    }
    BlockBaseTypeAnimation::Draw(drawType, object, data);
}

void BlockMacaronTypeAnimation::SetBlockRenderer(uint8_t colour)
{
    // Colour 3 gives "PaperAirplane_block_03", which both renderers share.
    const std::string sprite = platform::Format("PaperAirplane_block_{0:D2}", colour);
    SetRendererSprite("centerUL1", sprite);
    SetRendererSprite("centerULFX1", sprite);
}

void BlockMacaronTypeAnimation::PlayIdleAnimation(const TileObject& block)
{
    if (block.TypeValue() == TileObject::DEFAULT_TYPE_VALUE)
        PlayAnimation("OB_block_macaron1_idle1_2");
}
}
