/*
 * Draws a puddle and the pieces that join it to painted neighbours. Draw hands the shape to
 * SetBoardRenderer, which sets the sprites, rolls for a decoration once and passes the shape on to
 * Join. Join works out which of the twelve pieces are needed, and SetActiveRendererEdge shows,
 * grows or hides each one. Clear undoes all of this before the base class clears.
 */
#include "puzzle/view/looks/ground/BoardPaintTypeAnimation.h"

#include "framework/ui/effects/Effector.h"
#include "platform/data/Format.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/motion/Tween.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/Random.h"
#include "puzzle/model/TileObject.h"
#include "puzzle/model/kinds/EBoardObjectType.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/Sounds.h"

namespace game
{
using Clip = ETileObjectAnimation;
using platform::Format;
using platform::SpriteRenderer;
using platform::Tween;

FIELDS(BoardPaintTypeAnimation, _edgeSprites, _connectionSprites, _fillSprites)

namespace
{
constexpr int NO_DECORATION = 0;
constexpr int DECORATION_COUNT = 3;
constexpr float JOIN_DELAY = 0.3f; // The puddle itself spreads first.

void GrowEdge(platform::Object& edge)
{
    edge.SetScale(0);
    edge.SetActive(true);
    Tween::Scale(edge, 1, 0.4f).SetDelay(JOIN_DELAY);
}

// The piece stays inactive through the delay, as at scale 0.6 it would already be seen. The
// sequence is owned by the piece, so that killing the piece's tweens also stops the pending
// SetActive.
void GrowConnection(platform::Object& connection)
{
    connection.SetScale(0.6f);
    Tween::Sequence()
        .AppendDelay(JOIN_DELAY)
        .AppendCall([&connection] { connection.SetActive(true); })
        .Append(Tween::Scale(connection, 1, 0.3f))
        .SetOwner(connection);
}
}

void BoardPaintTypeAnimation::Clear()
{
    Join({}, false);
    ShowDecoration(NO_DECORATION);
    // Zero means not rolled yet, so the next painted draw rolls again.
    _decoVisibleProbability = 0;
    IGBaseAnimationObject::Clear();
}

void BoardPaintTypeAnimation::Draw(uint8_t drawType, TileObject& floor, const DrawData& data)
{
    const auto shape = data.Get<StaticWayShapeResult>();
    switch (drawType)
    {
    case ETileDrawType::IDLE:
        PlayAnimation(Clip::OB_BOARD_PAINT_IDLE);
        break;
    case ETileDrawType::CREATED:
        // Without a second value in the draw data, new joints grow.
        SetBoardRenderer(floor.TypeValue(), shape, data.Get<bool>(1, true));
        break;
    case ETileDrawType::REMOVE:
        PlaySfx("sfx_action_paint");
        SetBoardRenderer(floor.TypeValue(), shape, false);
        PlayAnimation(Clip::OB_BOARD_PAINT_CREATE);
        break;
    }
}

void BoardPaintTypeAnimation::SetBoardRenderer(uint8_t typeValue, const StaticWayShapeResult& shape,
                                               bool animated)
{
    if (!EBoardObjectTypeValue::Paint::IsPainted(typeValue))
    {
        SetRendererSprite("body1", platform::Sprite());
        SetRendererSprite("front", platform::Sprite());
        ShowDecoration(NO_DECORATION);
        return;
    }
    SetRendererSprite("body1", "OB_board_paint_base");
    SetRendererSprite("front", "paint_front");
    // Rolled only once, so that redrawing a puddle for a new neighbour doesn't change its
    // decoration.
    if (_decoVisibleProbability == 0)
        RollDecoration();
    if (shape.type >= 1)
        Join(shape, animated);
}

// Every second puddle has one.
void BoardPaintTypeAnimation::RollDecoration()
{
    platform::Generator& chance = platform::Random::ForLooks();
    // The added 1 gives 1 to 100 and keeps a roll apart from the 0 for not rolled. A roll of 50
    // stays bare, 51 gets a decoration.
    _decoVisibleProbability = chance.Range(0, 100) + 1;
    if (_decoVisibleProbability > 50)
        ShowDecoration(chance.Range(1, DECORATION_COUNT + 1));
}

void BoardPaintTypeAnimation::ShowDecoration(int number)
{
    for (int i = 1; i <= DECORATION_COUNT; ++i)
    {
        if (SpriteRenderer* decoration = Effector().GetRendererSprite(Format("{0:D2}", i)))
            decoration->GetObject().SetActive(i == number);
    }
}

void BoardPaintTypeAnimation::Join(const StaticWayShapeResult& shape, bool animated)
{
    const bool sides[] = {shape.top, shape.bottom, shape.left, shape.right};
    // Same clockwise order as the diagonals and the corner sprites, so one index serves all three.
    // With paint above and to the right only, corner 0 gets its edge piece; if the upper right
    // cell is painted too, it gets the fill instead.
    const bool corners[] = {shape.top && shape.right, shape.right && shape.bottom, shape.bottom && shape.left,
                            shape.left && shape.top};
    const bool diagonals[] = {shape.rightTop, shape.rightBottom, shape.leftBottom, shape.leftTop};
    for (size_t i = 0; i < std::size(sides); ++i)
    {
        SetActiveRendererEdge(corners[i] && !diagonals[i], *_edgeSprites[i], animated, Piece::EDGE);
        SetActiveRendererEdge(sides[i], *_connectionSprites[i], animated, Piece::CONNECTION);
        SetActiveRendererEdge(corners[i] && diagonals[i], *_fillSprites[i], false, Piece::FILL);
    }
}

void BoardPaintTypeAnimation::SetActiveRendererEdge(bool on, SpriteRenderer& renderer, bool animated,
                                                    Piece kind)
{
    platform::Object& piece = renderer.GetObject();
    // Leaves finished joints alone, and edges that are still growing, which are active from the
    // start.
    if (on && piece.IsActiveSelf())
        return;
    // Must come before the piece is hidden, or a delayed connection could switch itself on again
    // afterwards.
    Tween::Kill(piece);
    // Fills never get here, since Join passes false for them.
    if (on && animated)
        return kind == Piece::EDGE ? GrowEdge(piece) : GrowConnection(piece);
    piece.SetScale(1);
    piece.SetActive(on);
}
}
