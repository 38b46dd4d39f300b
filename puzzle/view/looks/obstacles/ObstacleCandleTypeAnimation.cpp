/*
 * Shows a candle lit or unlit by its TypeValue, and the piece of table under it by the shape in
 * the draw data. The table is set up only on SET_RENDERER, which then goes on to the idle clip;
 * CREATED and IDLE leave the table as it is. Clear turns the table back to its plain position.
 */
#include "framework/ui/effects/Effector.h"
#include "platform/data/Format.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/scene/template/Fields.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/IGBaseAnimationObject.h"
#include "puzzle/view/Sounds.h"

namespace game
{
using Clip = ETileObjectAnimation;
using platform::Format;
using platform::SpriteRenderer;

namespace
{
using Candle = EObstacleObjectTypeValue::Candle;

// A candle on its piece of the cake, the table that it shares with its group.
class ObstacleCandleTypeAnimation final : public IGBaseAnimationObject
{
public:
    void Draw(uint8_t drawType, TileObject& obstacle, const DrawData& data) override
    {
        const bool isLit = obstacle.TypeValue() == Candle::LIGHT_ON;
        // With any other value nothing is drawn, not even the table.
        if (!isLit && obstacle.TypeValue() != Candle::LIGHT_OFF)
            return;
        switch (drawType)
        {
        case ETileDrawType::SET_RENDERER: // When a game starts, a candle is told nothing else.
            SetRenderer(data.Get<StaticTileShapeResult>());
            [[fallthrough]];
        case ETileDrawType::CREATED:
        case ETileDrawType::IDLE:
            PlayAnimation(isLit ? Clip::OB_CANDLE_IDLE2 : Clip::OB_CANDLE_IDLE1);
            break;
        case ETileDrawType::TOUCH:
            // An unlit candle doesn't answer to a touch, by clip or by sound.
            if (!isLit)
                break;
            PlaySfx("sfx_touch_candle");
            PlayAnimation({Clip::OB_CANDLE_TOUCH, Clip::OB_CANDLE_IDLE2});
            break;
        }
    }

    void Clear() override
    {
        // Resets only scale and rotation; the sprite stays until the next SET_RENDERER.
        PlaceTable({});
        IGBaseAnimationObject::Clear();
    }

private:
    void SetRenderer(const StaticTileShapeResult& shape)
    {
        SetRendererSprite("table", Format("CandleTable_{0}", shape.type));
        PlaceTable(shape);
    }

    void PlaceTable(const StaticTileShapeResult& shape)
    {
        SpriteRenderer* table = Effector().GetRendererSprite("table");
        if (!table)
            return;
        // A scale of -1 mirrors the sprite on that axis, so one picture serves several places in
        // the table.
        table->GetObject().SetScale({shape.flipX ? -1.0f : 1.0f, shape.flipY ? -1.0f : 1.0f});
        // A negative rotation counts as none: -1 becomes 0, while 90 stays 90.
        table->GetObject().SetRotation(std::max(shape.rotation, 0.0f));
    }
};
}

FIELDS(ObstacleCandleTypeAnimation)
}
