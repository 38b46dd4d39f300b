/*
 * Picks a grass sprite at random and plays the clip for its arrival, rest or removal. Nothing
 * remembers the pick, so every IDLE or CREATED draw rolls again and may change the tuft's picture.
 */
#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/Random.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/IGBaseAnimationObject.h"
#include "puzzle/view/Sounds.h"

namespace game
{
using Clip = ETileObjectAnimation;
using platform::Format;

namespace
{
// A tuft of grass, one of three by chance.
class BoardGrassTypeAnimation final : public IGBaseAnimationObject
{
public:
    void Draw(uint8_t drawType, TileObject&, const DrawData&) override
    {
        switch (drawType)
        {
        case ETileDrawType::IDLE:
        case ETileDrawType::CREATED:
            // The upper bound is exclusive: Range(1, 4) gives 1, 2 or 3. ForLooks is the generator
            // for choices that only affect the picture.
            SetRendererSprite("main", Format("OB_grass_main{0}", platform::Random::ForLooks().Range(1, 4)));
            PlayAnimation(drawType == ETileDrawType::IDLE ? Clip::OB_BOARD_GRASS_IDLE
                                                          : Clip::OB_BOARD_GRASS_CREATE);
            break;
        case ETileDrawType::REMOVE:
            PlaySfx("sfx_hit_weed");
            PlayAnimation(Clip::OB_BOARD_GRASS_REMOVE);
            break;
        }
    }
};
}

FIELDS(BoardGrassTypeAnimation)
}
