/*
 * Turns sprites, boxes and meshes into coloured polygons in screen pixels and hands them to
 * _batches. A draw call first selects its texture, which also sets up _pixel or _tiled for the
 * steps after it. Sprites then go through AddPart, which works in shares of the sprite's size, and
 * on to AddQuad, directly or by way of AddTiles; meshes skip these steps. Where a mask is set,
 * AddPolygon cuts each polygon to it last. Colour, blend, place, mask and gradient are read during
 * the call, so they must be set before it.
 */
#include "platform/draw/Painter.h"

#include "platform/draw/Gradient.h"
#include "platform/draw/pictures/TextureData.h"

#include <numbers>

namespace platform
{
namespace
{
// One of the three parts of a nine-slice picture along an axis, as shares of its size, and where it
// comes to lie in the frame.
struct Slice
{
    float from, to;
    float drawnFrom, drawnTo;
};

// With size 100, borders of 20, a frame of 200 and no shrinking, the parts span 0 to 0.2, 0.2 to
// 0.8 and 0.8 to 1 of the sprite, and are drawn at 0 to 0.1, 0.1 to 0.9 and 0.9 to 1 of the frame.
// The divisions need a size and a frame above zero.
std::array<Slice, 3> SliceAlong(float size, float frame, float start, float end, float shrink, float pixels)
{
    const float a = start / size;
    const float b = 1 - end / size;
    const float drawnA = start * shrink / frame;
    const float drawnB = 1 - end * shrink / frame;
    // The middle is stretched: half a pixel less on both sides keeps its neighbours out of it.
    const float inset = std::min(0.5f / pixels, (b - a) * 0.49f);
    // The cap at 0.49 keeps the middle's start below its end even in a tiny picture. Where the
    // borders meet, the middle comes out empty and AddPart drops it.
    return {Slice{0, a, 0, drawnA}, {a + inset, b - inset, drawnA, drawnB}, {b, 1, drawnB, 1}};
}

// The part of a share that lies between two others, as a share of that part.
float Within(float value, float from, float to)
{
    return to > from ? std::clamp((value - from) / (to - from), 0.f, 1.f) : 0;
}
}

void Painter::SetGradient(const Gradient* gradient, const Rect& area)
{
    // Only the pointer is kept, so the gradient must live until another one, or none, is set.
    _gradient = gradient;
    _gradientArea = area;
}

bool Painter::Use(const Texture& texture)
{
    SDL_Texture* onDevice = _color.a > 0 ? texture.OnDevice() : nullptr;
    if (!onDevice)
        return false;
    const Vec2 size = texture.Size();
    _pixel = {1 / size.x, 1 / size.y};
    Use(onDevice, texture._data->isOpaque);
    return true;
}

bool Painter::UseForSprites(const Texture& texture)
{
    // Assigned on every call, also to none, because AddPart decides by it whether to go through
    // AddTiles. A tiled texture isn't selected here: AddTiles does that tile by tile.
    _tiled = texture.IsTiled() ? texture : Texture();
    return _tiled ? _color.a > 0 && !_tiled.IsLate() : Use(texture);
}

void Painter::Use(SDL_Texture* texture, bool isOpaque)
{
    _batches.Use(texture, _blend == Blend::MULTIPLY ? Batches::Mode::MULTIPLY : Batches::Mode::COVER,
                 isOpaque);
}

Painter::Bytes Painter::ToBytes(const Color& color) const
{
    const Color c = color * _color;
    // The colour is multiplied by its alpha here. Additive drawing shares the COVER mode with
    // normal drawing and differs only in its alpha byte of 0.
    return {Color::ToByte(c.r * c.a), Color::ToByte(c.g * c.a), Color::ToByte(c.b * c.a),
            _blend == Blend::ADDITIVE ? uint8_t(0) : Color::ToByte(c.a)};
}

// ---- Pictures

void Painter::DrawSprite(const Sprite& sprite, const Rect& frame)
{
    if (UseForSprites(sprite.Texture()))
        AddPart(sprite.Data(), frame, {0, 0}, {1, 1}, {0, 0}, {1, 1});
}

void Painter::DrawSliced(const Sprite& sprite, const Rect& frame, bool withCenter)
{
    // SliceAlong divides by the frame's sides, so an empty frame has to end here.
    if (frame.width <= 0 || frame.height <= 0 || !UseForSprites(sprite.Texture()))
        return;
    const SpriteData& data = sprite.Data();
    const Border& border = data.border;
    // Borders that don't fit into the frame shrink together.
    const float shrink = std::min({1.f, frame.width / std::max(border.left + border.right, 1.f),
                                   frame.height / std::max(border.bottom + border.top, 1.f)});
    // With left and right borders of 30 in a frame 40 wide and enough height, shrink is 2/3 and
    // each border is drawn 20 wide. One factor for both axes keeps the corners' proportions.
    const auto columns =
        SliceAlong(data.size.x, frame.width, border.left, border.right, shrink, data.area.width);
    const auto rows =
        SliceAlong(data.size.y, frame.height, border.bottom, border.top, shrink, data.area.height);
    for (const Slice& row : rows)
    {
        for (const Slice& column : columns)
        {
            if (withCenter || &row != &rows[1] || &column != &columns[1])
                AddPart(data, frame, {column.from, row.from}, {column.to, row.to},
                        {column.drawnFrom, row.drawnFrom}, {column.drawnTo, row.drawnTo});
        }
    }
}

void Painter::DrawFilled(const Sprite& sprite, const Rect& frame, const Fill& fill)
{
    const float amount = std::clamp(fill.amount, 0.f, 1.f);
    // The texture is selected before the methods part, as FillRadial relies on it.
    if (amount <= 0 || !UseForSprites(sprite.Texture()))
        return;
    if (fill.method == Fill::Method::RADIAL)
        return FillRadial(sprite, frame, fill);

    const bool isAcross = fill.method == Fill::Method::HORIZONTAL;
    Vec2 from{0, 0};
    Vec2 to{isAcross ? amount : 1, isAcross ? 1 : amount};
    if (fill.from == Fill::From::END)
    {
        // An amount of 0.3 across, from the end, gives 0.7 to 1.
        from = Vec2{1, 1} - to;
        to = {1, 1};
    }
    // The same shares serve for picture and frame, so the picture is cut off, not squeezed.
    AddPart(sprite.Data(), frame, from, to, from, to);
}

// Four quarters, each a convex piece of the frame, cut out of the picture one by one.
void Painter::FillRadial(const Sprite& sprite, const Rect& frame, const Fill& fill)
{
    // The shapes below are built for a start at the top that turns clockwise, and these signs
    // mirror them. From the lower edge clockwise both are -1: the sweep begins downwards and turns
    // to the left.
    const float up = fill.from == Fill::From::END ? 1.f : -1.f;
    const float side = fill.clockwise ? up : -up;
    const MaskShape* outer = _mask;
    for (int quarter = 0; quarter < 4; ++quarter)
    {
        // An amount of 0.4 makes 1.6 quarters: the first is whole, the second has part 0.6 and the
        // third ends the loop.
        const float part = std::clamp(fill.amount * 4 - static_cast<float>(quarter), 0.f, 1.f);
        if (part <= 0)
            break;
        // Along the frame's edge in a quarter that begins upwards and turns towards +x.
        constexpr float RIGHT_ANGLE = std::numbers::pi_v<float> / 2;
        std::array<Vec2, 4> shape{Vec2{0, 0}, {0, 0.5f}};
        int count = 2;
        if (part > 0.5f)
            shape[count++] = {0.5f, 0.5f};
        // The point where the sweep's edge leaves the square. Part 0.5 lands on the corner (0.5,
        // 0.5); beyond that the point runs down the side and reaches (0.5, 0) at part 1.
        shape[count++] = part > 0.5f ? Vec2{0.5f, std::tan((1 - part) * RIGHT_ANGLE) / 2}
                                     : Vec2{std::tan(part * RIGHT_ANGLE) / 2, 0.5f};
        for (int i = 0; i < count; ++i)
        {
            // Each turn is a right angle clockwise: (0, 0.5) becomes (0.5, 0).
            for (int turn = 0; turn < quarter; ++turn)
                shape[i] = {shape[i].y, -shape[i].x};
            // In pixels, because AddPolygon compares the mask with corners that have gone through
            // ToPixels.
            shape[i] = ToPixels(frame.At({0.5f + shape[i].x * side, 0.5f + shape[i].y * up}));
        }
        MaskShape piece(std::span(shape.data(), static_cast<size_t>(count)));
        if (outer)
            piece.Intersect(*outer);
        _mask = &piece;
        AddPart(sprite.Data(), frame, {0, 0}, {1, 1}, {0, 0}, {1, 1});
        // `piece` ends with this pass, so the pointer to it must not stay behind.
        _mask = outer;
    }
}

void Painter::DrawBox(const Rect& box)
{
    if (_color.a <= 0)
        return;
    Use(nullptr, true);
    AddQuad(box, {}, {});
}

void Painter::DrawMesh(const Texture& texture, std::span<const Vertex> vertices, std::span<const int> indices)
{
    // No texture means plain colour, but one that is set and can't be used now draws nothing
    // instead of untextured triangles.
    if (texture == Texture())
        Use(nullptr, true);
    else if (!Use(texture))
        return;
    const auto toCorner = [this](const Vertex& vertex)
    {
        return Corner{ToPixels(vertex.position),
                      ToBytes(vertex.color),
                      {std::clamp(vertex.uv.x, 0.f, 1.f), std::clamp(vertex.uv.y, 0.f, 1.f)}};
    };
    if (_mask)
    {
        // Under a mask each triangle is cut on its own. Indices left over after the last full
        // three are passed over.
        for (size_t i = 0; i + 2 < indices.size(); i += 3)
            AddPolygon(std::array{toCorner(vertices[indices[i]]), toCorner(vertices[indices[i + 1]]),
                                  toCorner(vertices[indices[i + 2]])});
        return;
    }
    _mesh.resize(vertices.size());
    std::ranges::transform(vertices, _mesh.begin(), toCorner);
    _batches.AddTriangles(_mesh, indices);
}

// ---- Corners

void Painter::AddPart(const SpriteData& sprite, const Rect& frame, Vec2 from, Vec2 to, Vec2 drawnFrom,
                      Vec2 drawnTo)
{
    // The picture may cover less than the frame.
    const Rect& picture = sprite.picture;
    // A sprite of width 100 whose picture covers 10 to 90 is cut to the shares 0.1 to 0.9; drawn
    // whole in a frame 200 wide, its box runs from 20 to 180.
    const Vec2 low{std::max(from.x, picture.x / sprite.size.x), std::max(from.y, picture.y / sprite.size.y)};
    const Vec2 high{std::min(to.x, picture.Right() / sprite.size.x),
                    std::min(to.y, picture.Top() / sprite.size.y)};
    if (low.x >= high.x || low.y >= high.y)
        return;

    const auto toFrame = [&](Vec2 share)
    {
        return frame.At({Lerp(drawnFrom.x, drawnTo.x, Within(share.x, from.x, to.x)),
                         Lerp(drawnFrom.y, drawnTo.y, Within(share.y, from.y, to.y))});
    };
    const auto toPixel = [&](Vec2 share)
    {
        const Vec2 inPicture{Within(share.x * sprite.size.x, picture.x, picture.Right()),
                             Within(share.y * sprite.size.y, picture.y, picture.Top())};
        // Shares run upwards and the area's pixels downwards, so the picture's lower edge lands on
        // the area's largest y.
        return sprite.area.At({inPicture.x, 1 - inPicture.y});
    };
    const Vec2 start = toFrame(low);
    const Vec2 end = toFrame(high);
    const Rect box{start.x, start.y, end.x - start.x, end.y - start.y};
    if (_tiled)
        AddTiles(box, toPixel(low), toPixel(high));
    else
        AddQuad(box, toPixel(low) * _pixel, toPixel(high) * _pixel);
}

// Both corners' pixels count downwards, so the low one has the larger y.
void Painter::AddTiles(const Rect& box, Vec2 low, Vec2 high)
{
    const auto toBox = [&](Vec2 pixel)
    { return box.At({(pixel.x - low.x) / (high.x - low.x), (low.y - pixel.y) / (low.y - high.y)}); };
    for (const Texture::Tile& tile : _tiled.Tiles())
    {
        // `from` is the lower left corner and so has the larger y, which is why y takes the
        // smaller value here and the larger one in `to`.
        const Vec2 from{std::max(low.x, tile.drawn.x), std::min(low.y, tile.drawn.Top())};
        const Vec2 to{std::min(high.x, tile.drawn.Right()), std::max(high.y, tile.drawn.y)};
        // Use also sets _pixel for this tile, so it must come before the uv are worked out. A tile
        // that can't be used is left out alone; the loop goes on with the others.
        if (from.x >= to.x || to.y >= from.y || !Use(tile.texture))
            continue;
        const Vec2 start = toBox(from);
        const Vec2 end = toBox(to);
        AddQuad({start.x, start.y, end.x - start.x, end.y - start.y}, (from - tile.corner) * _pixel,
                (to - tile.corner) * _pixel);
    }
}

void Painter::AddQuad(const Rect& box, Vec2 uvLow, Vec2 uvHigh)
{
    // Without a gradient one colour serves all four corners. A gradient is read at the object's
    // own coordinates, before ToPixels, so it moves and turns with the object.
    const Bytes plain = ToBytes({});
    const auto corner = [&](Vec2 place, Vec2 uv)
    { return Corner{ToPixels(place), _gradient ? ToBytes(_gradient->At(place, _gradientArea)) : plain, uv}; };
    AddPolygon(std::array{corner({box.x, box.y}, uvLow), corner({box.Right(), box.y}, {uvHigh.x, uvLow.y}),
                          corner({box.Right(), box.Top()}, uvHigh),
                          corner({box.x, box.Top()}, {uvLow.x, uvHigh.y})});
}

void Painter::AddPolygon(std::span<const Corner> corners)
{
    if (!_mask)
        return _batches.AddPolygon(corners);

    Vec2 low = corners[0].position;
    Vec2 high = low;
    for (const Corner& corner : corners)
    {
        low = {std::min(low.x, corner.position.x), std::min(low.y, corner.position.y)};
        high = {std::max(high.x, corner.position.x), std::max(high.y, corner.position.y)};
    }
    // The bounding box settles the simple cases: NONE passes the polygon on uncut, ALL drops it,
    // and only the rest is clipped.
    const MaskShape::Cut cut = _mask->Test(low, high);
    if (cut == MaskShape::Cut::NONE)
        return _batches.AddPolygon(corners);
    if (cut == MaskShape::Cut::ALL)
        return;

    const int count = static_cast<int>(corners.size());
    MaskShape::Polygon polygon;
    const auto addLeft = [&](int left)
    { _batches.AddPolygon(std::span(polygon.data(), static_cast<size_t>(left))); };
    // Apply and ApplyRim cut within the array, so each of them starts from a fresh copy of the
    // corners, which must fit into it. What each rim edge leaves is added as a polygon of its own.
    std::ranges::copy(corners, polygon.begin());
    addLeft(_mask->Apply(polygon, count));
    for (int edge = 0; edge < _mask->RimCount(); ++edge)
    {
        std::ranges::copy(corners, polygon.begin());
        addLeft(_mask->ApplyRim(polygon, count, edge));
    }
}
}
