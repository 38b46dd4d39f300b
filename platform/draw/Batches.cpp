/*
 * Collects corners and triangles into batches and draws them in the order they came, leaving out
 * what later opaque boxes hide. Begin comes first, then Use before the first Add, since adding
 * goes to the last batch. NoteCover remembers large opaque boxes meanwhile. Send then finds what
 * is still seen of each batch, draws that through DrawSeen and Draw, and empties the lists for the
 * next picture.
 */
#include "platform/draw/Batches.h"

#include <SDL.h>

#include <limits>

namespace platform
{
namespace
{
SDL_BlendMode ModeOf(Batches::Mode mode, bool replaces)
{
    static const SDL_BlendMode COVER = SDL_ComposeCustomBlendMode(
        SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE,
        SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
    // A solid white source leaves what is behind as it is, a solid half grey halves it, and a
    // clear one changes nothing. The alpha behind is kept.
    static const SDL_BlendMode MULTIPLY = SDL_ComposeCustomBlendMode(
        SDL_BLENDFACTOR_DST_COLOR, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
        SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_ONE, SDL_BLENDOPERATION_ADD);
    if (mode == Batches::Mode::MULTIPLY)
        return MULTIPLY;
    return replaces ? SDL_BLENDMODE_NONE : COVER; // The device needn't read what is replaced.
}

// Also takes what is no number, as a damaged file may have it.
int Whole(float pixel)
{
    // Comparisons with NaN are false, so min returns its first argument and NaN becomes 10000. The
    // limit also keeps the cast and later products within an int.
    constexpr float FAR = 10'000;
    return static_cast<int>(std::max(-FAR, std::min(FAR, pixel)));
}

bool IsUprightBox(std::span<const Corner> corners)
{
    if (corners.size() != 4)
        return false;
    const Vec2 a = corners[0].position, b = corners[1].position, c = corners[2].position,
               d = corners[3].position;
    // The corners go around the box, so its first side is either level or upright.
    return (a.y == b.y && b.x == c.x && c.y == d.y && d.x == a.x) ||
           (a.x == b.x && b.y == c.y && c.x == d.x && d.y == a.y);
}
}

PixelBox PixelBox::In(const PixelBox& other) const
{
    return {std::max(left, other.left), std::max(top, other.top), std::min(right, other.right),
            std::min(bottom, other.bottom)};
}

// A side moves only if the other box spans the full width or height there. From 0..100 both ways,
// a box over the full width and 0..30 down leaves 30..100 down; one in the middle or in a corner
// takes nothing. If the other covers all, the sides cross and the rest is empty.
PixelBox PixelBox::Without(const PixelBox& other) const
{
    PixelBox rest = *this;
    if (other.left <= left && other.right >= right)
    {
        if (other.top <= top)
            rest.top = std::max(top, other.bottom);
        if (other.bottom >= bottom)
            rest.bottom = std::min(bottom, other.top);
    }
    if (other.top <= top && other.bottom >= bottom)
    {
        if (other.left <= left)
            rest.left = std::max(left, other.right);
        if (other.right >= right)
            rest.right = std::min(right, other.left);
    }
    return rest;
}

void Batches::Begin(SDL_Renderer* device)
{
    _device = device;
    // One large batch of empty triangles, so that no buffer has to grow in the frame of a great blast.
    if (_corners.capacity() == 0)
    {
        // All indices are 0, so each triangle is a single point and nothing shows. Clear keeps the
        // capacity, so this happens once.
        constexpr size_t QUADS = 8192;
        Use(nullptr, Mode::COVER, false);
        _corners.resize(4 * QUADS);
        _indices.resize(6 * QUADS);
        Draw(0);
        Clear();
    }
    _count = 0;
}

void Batches::Use(SDL_Texture* texture, Mode mode, bool isOpaque)
{
    if (_batches.empty() || texture != _batches.back().texture || mode != _batches.back().mode)
        _batches.push_back({texture, mode, isOpaque, _corners.size(), _indices.size()});
}

void Batches::AddPolygon(std::span<const Corner> corners)
{
    NoteCover(corners);
    const int first = static_cast<int>(_corners.size() - _batches.back().firstCorner);
    const int count = static_cast<int>(corners.size());
    _corners.insert(_corners.end(), corners.begin(), corners.end());
    // A fan around the first corner: four corners give the triangles 0 1 2 and 0 2 3, counted from
    // the batch's first corner.
    for (int i = 2; i < count; ++i)
        _indices.insert(_indices.end(), {first, first + i - 1, first + i});
}

void Batches::AddTriangles(std::span<const Corner> corners, std::span<const int> indices)
{
    // Nothing checks these triangles for clear corners, so the whole batch is blended and notes no
    // more covers.
    _batches.back().isOpaque = false;
    const int first = static_cast<int>(_corners.size() - _batches.back().firstCorner);
    _corners.insert(_corners.end(), corners.begin(), corners.end());
    for (const int index : indices)
        _indices.push_back(first + index);
}

// Only whole pixels count: those on the edge may show what lies behind.
void Batches::NoteCover(std::span<const Corner> corners)
{
    constexpr int LEAST_PIXELS = 20'000;
    Batch& batch = _batches.back();
    const bool isSolid = batch.mode == Mode::COVER && std::ranges::all_of(corners, [](const Corner& corner)
                                                                          { return corner.color[3] == 255; });
    // A batch has one blend mode, so a single clear corner makes all of it blend.
    batch.isSolid &= isSolid;
    if (!batch.isOpaque || !isSolid || !IsUprightBox(corners))
        return;
    const auto [left, right] = std::minmax(corners[0].position.x, corners[2].position.x);
    const auto [top, bottom] = std::minmax(corners[0].position.y, corners[2].position.y);
    // Rounded inwards: 10.2 to 99.7 covers only the pixels from 11 to 99.
    const PixelBox box{Whole(std::ceil(left)), Whole(std::ceil(top)), Whole(std::floor(right)),
                       Whole(std::floor(bottom))};
    // Each batch is compared with the covers, so small ones aren't worth keeping. A box of 200 by
    // 100 just counts.
    if (box.Pixels() >= LEAST_PIXELS)
        _covers.push_back({box, _batches.size() - 1});
}

std::span<const Corner> Batches::CornersOf(size_t batch) const
{
    const size_t first = _batches[batch].firstCorner;
    const size_t end = batch + 1 < _batches.size() ? _batches[batch + 1].firstCorner : _corners.size();
    return std::span(_corners).subspan(first, end - first);
}

std::span<const int> Batches::IndicesOf(size_t batch) const
{
    const size_t first = _batches[batch].firstIndex;
    const size_t end = batch + 1 < _batches.size() ? _batches[batch + 1].firstIndex : _indices.size();
    return std::span(_indices).subspan(first, end - first);
}

PixelBox Batches::BoundsOf(size_t batch) const
{
    // Without corners the box stays inside out, from 10000 to -10000, and so counts as empty.
    constexpr float FAR = std::numeric_limits<float>::infinity();
    Vec2 low{FAR, FAR};
    Vec2 high{-FAR, -FAR};
    for (const Corner& corner : CornersOf(batch)) // One that is no number changes nothing.
    {
        low = {std::min(low.x, corner.position.x), std::min(low.y, corner.position.y)};
        high = {std::max(high.x, corner.position.x), std::max(high.y, corner.position.y)};
    }
    // Rounded outwards, so that no pixel touched in part is lost.
    return {Whole(std::floor(low.x)), Whole(std::floor(low.y)), Whole(std::ceil(high.x)),
            Whole(std::ceil(high.y))};
}

// What one cover leaves may be covered by another that was of no use before.
PixelBox Batches::FindSeen(size_t batch, const PixelBox& bounds) const
{
    PixelBox seen = bounds;
    // Say a cover hides the left 40 of a 100 by 100 box, but only in its lower half. It is of use
    // once another has taken the upper half, so the covers are gone through again until nothing
    // changes.
    for (PixelBox before; !seen.IsEmpty() && seen != before;)
    {
        before = seen;
        for (const Cover& cover : _covers)
        {
            // Only what is drawn later can hide this batch; its own covers don't count.
            if (cover.batch > batch)
                seen = seen.Without(cover.box);
        }
    }
    return seen;
}

void Batches::Send()
{
    SDL_Rect view{};
    SDL_RenderGetViewport(_device, &view);
    for (size_t i = 0; i < _batches.size(); ++i)
    {
        // Use may have opened a batch that then got no triangles.
        if (!IndicesOf(i).empty())
            DrawSeen(i, {0, 0, view.w, view.h});
    }
    Clear();
}

void Batches::DrawSeen(size_t number, const PixelBox& picture)
{
    // To draw only a part is a step of its own for the device, so it has to spare so many pixels.
    constexpr int WORTH_CUTTING = 10'000;
    const PixelBox bounds = BoundsOf(number).In(picture);
    const PixelBox seen = FindSeen(number, bounds);
    if (seen.IsEmpty())
        return;
    ++_count;
    // On a picture 720 wide, 10 hidden rows spare 7200 pixels and the batch is drawn whole; 20
    // rows spare 14400 and it is cut.
    if (bounds.Pixels() - seen.Pixels() < WORTH_CUTTING)
        return Draw(number);
    const SDL_Rect part{seen.left, seen.top, seen.right - seen.left, seen.bottom - seen.top};
    SDL_RenderSetClipRect(_device, &part);
    Draw(number);
    // Taken off again, or the next batches would be cut too.
    SDL_RenderSetClipRect(_device, nullptr);
}

void Batches::Draw(size_t number) const
{
    const Batch& batch = _batches[number];
    const SDL_BlendMode mode = ModeOf(batch.mode, batch.isOpaque && batch.isSolid);
    // SDL keeps the blend mode with the texture, and with the renderer only for plain colour.
    if (batch.texture)
        SDL_SetTextureBlendMode(batch.texture, mode);
    else
        SDL_SetRenderDrawBlendMode(_device, mode);
    constexpr int STRIDE = sizeof(Corner);
    const std::span<const Corner> corners = CornersOf(number);
    const std::span<const int> indices = IndicesOf(number);
    // Position, colour and uv are read from the same array of corners, one Corner apart.
    SDL_RenderGeometryRaw(_device, batch.texture, &corners[0].position.x, STRIDE,
                          reinterpret_cast<const SDL_Color*>(corners[0].color.data()), STRIDE,
                          &corners[0].uv.x, STRIDE, static_cast<int>(corners.size()), indices.data(),
                          static_cast<int>(indices.size()), sizeof(int));
}

void Batches::Clear()
{
    _batches.clear();
    _corners.clear();
    _indices.clear();
    _covers.clear();
}
}
