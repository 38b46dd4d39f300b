/*
 * Chooses clips and sound by the number of layers, which is the block's type value. Creation and
 * the idle codes show the clip of the present layer, REMOVE plays the loss of one, and other codes
 * go to the base class.
 */
#include "puzzle/view/looks/blocks/BlockHoneyTypeAnimation.h"

#include "platform/scene/template/Fields.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/Sounds.h"

namespace game
{
FIELDS(BlockHoneyTypeAnimation)

namespace
{
struct Level
{
    std::string_view idle;
    std::string_view remove;
    std::string_view sound;
};
// Row 0 is for one layer and row 2 for three, so the order of the rows matters.
constexpr Level LEVELS[] = {
    {"OB_block_honey1_idle1_2", "OB_block_honey1_remove1_2", "object_pot1"},
    {"OB_block_honey1_idle2", "OB_block_honey1_remove2_2", "object_pot2"},
    {"OB_block_honey1_idle3", "OB_block_honey1_remove3_1", "object_pot3"},
};

const Level* LevelOf(int layers)
{
    // A count of 0 or above 3 gives null, and the callers then leave the clip as it is.
    return layers >= 1 && layers <= std::ssize(LEVELS) ? &LEVELS[layers - 1] : nullptr;
}
}

void BlockHoneyTypeAnimation::OnCreatedObject(TileObject& object)
{
    PlayIdleAnimation(object);
    SamplingDefaultAnimation();
}

void BlockHoneyTypeAnimation::Draw(uint8_t drawType, TileObject& object, const DrawData& data)
{
    if (drawType == ETileDrawType::IDLE || drawType == ETileDrawType::CREATED)
        PlayIdleAnimation(object);
    else if (drawType == ETileDrawType::REMOVE)
        LoseLayer(object.TypeValue());
    else
        BlockBaseTypeAnimation::Draw(drawType, object, data);
}

void BlockHoneyTypeAnimation::PlayIdleAnimation(const TileObject& block)
{
    if (const Level* level = LevelOf(block.TypeValue()))
        PlayAnimation(level->idle);
}

void BlockHoneyTypeAnimation::LoseLayer(uint8_t layers)
{
    const Level* level = LevelOf(layers);
    if (!level)
        return;
    PlaySfx(level->sound);
    // The count is the one before the hit: 3 plays the removal of row 2, then the idle clip of two
    // layers. With 1 nothing is left to idle in.
    if (const Level* next = LevelOf(layers - 1))
        PlayAnimation({level->remove, next->idle});
    else
        PlayAnimation(level->remove);
}
}
