/*
 * Draws blocks of text, either as sprites or as letters from the glyph pages. Letters are first
 * baked: Baker turns a layout into boxes, places on the pages and colours, which stay with the
 * layout and serve again until the scale or the pages' number changes. AddLetters then only moves
 * these boxes to their place and hands them on as polygons. Both baking and drawing take the scale
 * from the painter's current place, so that has to be set before either.
 */
#include "platform/draw/Painter.h"
#include "platform/draw/text/GlyphPages.h"
#include "platform/draw/text/TextLayout.h"

namespace platform
{
namespace
{
// One shade of all letters: shadow, outline or face.
struct Shade
{
    // In the style's units; Add turns it into pixels.
    float outline = 0;
    Vec2 offset;
    std::optional<Color> color; // If unset, each letter's own.
};

class Baker
{
public:
    Baker(const TextLayout& text, const TextStyle& style, float scale)
        : _text(text), _style(style), _scale(scale), _pages(GlyphPages::Current())
    {
        _baked.pixelsPerUnit = scale;
        // Page numbers in the baked letters hold only as long as this number does, so it is kept
        // with them.
        _baked.pagesNumber = _pages.Number();
    }

    BakedText Run()
    {
        const bool hasShadow = _style.shadowOffset != Vec2{};
        const bool hasOutline = _style.outlineWidth > 0;
        // Ten places with shadow and outline make room for 30 letters. Blanks are skipped, so
        // there may be fewer.
        _baked.letters.reserve(_text.places.size() * (1 + hasShadow + hasOutline));
        // Letters are drawn in the order of the list, so the shadow comes first and the faces
        // last. The shadow is as wide as the outline, to match the letter that casts it.
        if (hasShadow)
            Add({_style.outlineWidth, _style.shadowOffset, _style.shadow});
        if (hasOutline)
            Add({_style.outlineWidth, {}, _style.outline});
        // Marks where the faces begin, for the gradient colours only them.
        const size_t faces = _baked.letters.size();
        Add({});
        if (!_style.gradient.IsEmpty())
            Recolor(std::span(_baked.letters).subspan(faces));
        return std::move(_baked);
    }

private:
    void Add(const Shade& shade)
    {
        for (const TextLayout::Place& place : _text.places)
        {
            const StyledCharacter& look = place.look;
            const GlyphPages::Glyph& glyph = _pages.Get(look.character, look.bold, look.size * _scale,
                                                        shade.outline * _text.scale * _scale);
            // Remembered so that BakeText bakes this text again, even at the same scale.
            _baked.lacksLetters |= glyph.page == GlyphPages::Glyph::LATE;
            if (glyph.page < 0)
                continue;
            // Whole pixels from the box's corner keep the letters crisp.
            const float left = std::round((place.pen.x + shade.offset.x) * _scale) + glyph.offset.x;
            // The layout's y goes up and the glyph's offset down, hence the minus. With the pen at
            // 20, a scale of 2, an offset of -15 and a height of 18, the top is 40 + 15 = 55 and
            // the box begins at (55 - 18) / 2 = 18.5.
            const float top = std::round((place.pen.y + shade.offset.y) * _scale) - glyph.offset.y;
            const Vec2 page = _pages.Page(glyph.page).Size();
            const Rect& area = glyph.area;
            const Color color = shade.color ? *shade.color : look.color;
            _baked.letters.push_back(
                {glyph.page,
                 {left / _scale, (top - area.height) / _scale, area.width / _scale, area.height / _scale},
                 {area.x / page.x, area.y / page.y, area.width / page.x, area.height / page.y},
                 {color, color, color, color}});
        }
    }

    void Recolor(std::span<BakedText::Letter> letters) const
    {
        // Begins inside out, so that the first letter's box replaces it. The gradient spans all
        // faces together and not each letter by itself.
        Vec2 low{1e9f, 1e9f};
        Vec2 high{-1e9f, -1e9f};
        for (const BakedText::Letter& letter : letters)
        {
            low = {std::min(low.x, letter.box.x), std::min(low.y, letter.box.y)};
            high = {std::max(high.x, letter.box.Right()), std::max(high.y, letter.box.Top())};
        }
        const Rect area{low.x, low.y, high.x - low.x, high.y - low.y};
        const auto colorAt = [&](float x, float y) { return _style.gradient.At({x, y}, area); };
        for (BakedText::Letter& letter : letters)
        {
            const Rect& box = letter.box;
            // Lower left, lower right, upper right, upper left: AddLetters relies on this order.
            letter.colors = {colorAt(box.x, box.y), colorAt(box.Right(), box.y),
                             colorAt(box.Right(), box.Top()), colorAt(box.x, box.Top())};
        }
    }

    const TextLayout& _text;
    const TextStyle& _style;
    float _scale;
    GlyphPages& _pages;
    BakedText _baked;
};

float ScaleOf(const Affine& place)
{
    // The root of the factor by which areas grow. Turning and mirroring don't change it, and a
    // stretch by 4 in one direction alone gives 2.
    return std::sqrt(std::abs(place.a * place.d - place.b * place.c));
}

// Letters are drawn for the very scale at which they are seen. While that changes, steps of a
// coarse ladder serve, so that a growing popup doesn't draw its letters anew in each frame. The lowest is
// the screen's own scale, at which most texts come to rest.
float ScaleToBake(float scale, float lastScale, float screenScale)
{
    constexpr float SAME = 1e-4f;
    const auto isSame = [scale](float other) { return std::abs(scale - other) <= SAME * scale; };
    // A scale that equals the last one has come to rest and is worth exact letters.
    if (isSame(lastScale) || isSame(screenScale))
        return scale;
    constexpr float STEPS_PER_DOUBLING = 2;
    // Rounds up, so letters are shrunk rather than enlarged. At a screen scale of 2, a scale of 3
    // gives log2(1.5) * 2 = 1.17, so step 2 and a baked scale of 4. SAME keeps a scale that lies
    // on a step from slipping to the next.
    const float step = std::ceil(std::log2(scale / screenScale) * STEPS_PER_DOUBLING - SAME);
    return screenScale * std::exp2(std::max(step, 0.f) / STEPS_PER_DOUBLING);
}
}

void Painter::DrawText(TextBlock& text, const Rect& box)
{
    text.SetBox(box.Size());
    if (_color.a <= 0 || text.Text().empty())
        return;
    if (text.Style().sprites)
        DrawSpriteText(text, box);
    else
        AddLetters(text, box);
}

void Painter::DrawSpriteText(const TextBlock& text, const Rect& box)
{
    const Color outer = _color;
    for (const TextLayout::Place& place : text.Laid().text.places)
    {
        const Sprite sprite = text.Style().sprites->Of(place.look.character);
        // Starts from the outer colour each time, or the letters' colours would pile up.
        _color = outer * place.look.color;
        DrawSprite(sprite, {box.x + place.pen.x, box.y + place.pen.y, sprite.Size().x, sprite.Size().y});
    }
    _color = outer;
}

void Painter::BakeText(const TextBlock& text)
{
    const float scale = ScaleOf(_place);
    if (scale <= 0 || text.Text().empty() || text.Style().sprites)
        return;
    TextBlock::Layout& layout = text.Laid();
    BakedText& baked = layout.baked;
    const float bakedScale = ScaleToBake(scale, baked.lastScale, _screenScale);
    if (baked.pixelsPerUnit != bakedScale || baked.pagesNumber != GlyphPages::Current().Number() ||
        baked.lacksLetters)
        baked = Baker(layout.text, text.Style(), bakedScale).Run();
    // Has to follow the baking, which replaces the whole of `baked`, and ScaleToBake, which needs
    // the former value.
    baked.lastScale = scale;
}

void Painter::AddLetters(const TextBlock& text, const Rect& box)
{
    const float scale = ScaleOf(_place);
    if (scale <= 0)
        return;
    const BakedText& baked = text.Laid().baked;
    if (baked.lastScale != scale || baked.pagesNumber != GlyphPages::Current().Number())
        BakeText(text);

    const Affine place = _place;
    Vec2 corner = ToPixels({box.x, box.y});
    // Baked letters lie whole pixels from the corner, so rounding the corner puts them on the
    // screen's pixels. That holds only at the exact scale and without a turn.
    if (baked.pixelsPerUnit == scale && place.b == 0 && place.c == 0)
        corner = {std::round(corner.x), std::round(corner.y)};
    // From here on ToPixels counts from the box's corner, as the baked boxes do. The corner itself
    // had to be worked out with the old origin.
    _place.origin = corner;
    for (const BakedText::Letter& letter : baked.letters)
    {
        if (!Use(GlyphPages::Current().Page(letter.page)))
            continue;
        const Rect& b = letter.box;
        const Rect& uv = letter.uv;
        const auto& colors = letter.colors;
        // The page's y goes down and the box's up, so the lower corners take the greater v.
        AddPolygon(std::array{Corner{ToPixels({b.x, b.y}), ToBytes(colors[0]), {uv.x, uv.Top()}},
                              Corner{ToPixels({b.Right(), b.y}), ToBytes(colors[1]), {uv.Right(), uv.Top()}},
                              Corner{ToPixels({b.Right(), b.Top()}), ToBytes(colors[2]), {uv.Right(), uv.y}},
                              Corner{ToPixels({b.x, b.Top()}), ToBytes(colors[3]), {uv.x, uv.y}}});
    }
    _place = place;
}
}
