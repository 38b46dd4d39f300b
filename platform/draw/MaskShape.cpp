/*
 * Keeps a convex shape in pixels and cuts polygons to it, with a soft rim where the shape is
 * rounded or turned. The constructors and Intersect end in Finish, which tidies the corners and
 * works out unit vectors across the edges. Apply leaves the full-strength inner part, and ApplyRim
 * the fading strip along one edge. Both cut the polygon in place, so the inner part and each strip
 * need their own copy of the picture.
 */
#include "platform/draw/MaskShape.h"

#include <numbers>

namespace platform
{
namespace
{
Corner Between(const Corner& from, const Corner& to, float share)
{
    Corner result;
    result.position = Lerp(from.position, to.position, share);
    result.uv = Lerp(from.uv, to.uv, share);
    for (size_t i = 0; i < 4; ++i)
        result.color[i] = static_cast<uint8_t>(std::lround(
            static_cast<float>(from.color[i]) + share * static_cast<float>(to.color[i] - from.color[i])));
    return result;
}
}

MaskShape::MaskShape(std::span<const Vec2> corners) : _count(static_cast<int>(corners.size()))
{
    // At most MOST_CORNERS fit, and the copy does not check. A shape made this way keeps a fade of
    // 0, so it has hard edges and no rim.
    std::ranges::copy(corners, _corners.begin());
    Finish();
}

MaskShape::MaskShape(const Affine& place, const Rect& area, float radius)
{
    constexpr int STEPS = 8; // The steps of each rounded corner.
    radius = std::min({radius, area.width / 2, area.height / 2});
    // Nine points for each rounded corner make 36 in all, well within MOST_CORNERS.
    const int steps = radius > 0 ? STEPS : 0;
    const Vec2 centers[]{{area.Right() - radius, area.Top() - radius},
                         {area.x + radius, area.Top() - radius},
                         {area.x + radius, area.y + radius},
                         {area.Right() - radius, area.y + radius}};
    for (int corner = 0; corner < 4; ++corner)
    {
        for (int step = 0; step <= steps; ++step)
        {
            const float turn = static_cast<float>(corner) + (steps ? static_cast<float>(step) / STEPS : 0);
            const float angle = turn * std::numbers::pi_v<float> / 2;
            const Vec2 onArc{radius * std::cos(angle), radius * std::sin(angle)};
            _corners[_count++] = place * Vec3(centers[corner] + onArc);
        }
    }
    const bool isUpright = place.b == 0 && place.c == 0;
    // Slanted and curved edges would look jagged, so they fade over half a pixel to either side;
    // upright edges stay sharp.
    _fade = radius > 0 || !isUpright ? 0.5f : 0;
    Finish();
}

// Drops corners that coincide, then finds each edge's inner side from the direction in which the
// corners run.
void MaskShape::Finish()
{
    constexpr float SAME = 0.01f;
    int kept = 0;
    for (int i = 0; i < _count; ++i)
    {
        // A corner too close to the next would give an edge of almost no length, by which the loop
        // below divides. This happens when the radius is half the width: one arc ends where the
        // next begins.
        if ((_corners[i] - _corners[(i + 1) % _count]).Length() > SAME)
            _corners[kept++] = _corners[i];
    }
    // Fewer than three corners enclose nothing, so the shape counts as empty.
    _count = kept >= 3 ? kept : 0;

    float area = 0;
    for (int i = 0; i < _count; ++i)
    {
        const Vec2 a = _corners[i];
        const Vec2 b = _corners[(i + 1) % _count];
        area += a.x * b.y - b.x * a.y;
    }
    for (int i = 0; i < _count; ++i)
    {
        const Vec2 along = _corners[(i + 1) % _count] - _corners[i];
        // Dividing by the length makes Inside measure pixels, which comparing with `_fade` relies
        // on. The edge from (0, 0) to (4, 0) gives (0, 1), or (0, -1) if the corners run the other
        // way.
        _inward[i] = Vec2{-along.y, along.x} * ((area < 0 ? -1 : 1) / along.Length());
    }
}

void MaskShape::Intersect(const MaskShape& other)
{
    Polygon shape;
    for (int i = 0; i < _count; ++i)
        shape[i].position = _corners[i];
    int count = _count;
    for (int edge = 0; edge < other._count; ++edge)
        count = CutAlong(shape, count, other._corners[edge], other._inward[edge], 0);
    _count = other._count ? std::min(count, MOST_CORNERS) : 0;
    for (int i = 0; i < _count; ++i)
        _corners[i] = shape[i].position;
    // One fade serves the whole shape, so sharp edges turn soft when met by a soft shape.
    _fade = std::max(_fade, other._fade);
    Finish();
}

MaskShape::Cut MaskShape::Test(Vec2 low, Vec2 high) const
{
    Cut result = _count ? Cut::NONE : Cut::ALL;
    for (int i = 0; i < _count; ++i)
    {
        const bool right = _inward[i].x > 0;
        const bool down = _inward[i].y > 0;
        // The rim reaches `_fade` beyond the edge, so a box counts as outside only past that. In
        // the same way, one 0.3 pixels inside an edge with a fade of 0.5 is PART, as it still
        // touches the rim.
        if (Inside(i, {right ? high.x : low.x, down ? high.y : low.y}) < -_fade)
            return Cut::ALL;
        if (Inside(i, {right ? low.x : high.x, down ? low.y : high.y}) < _fade)
            result = Cut::PART;
    }
    return result;
}

int MaskShape::Apply(Polygon& polygon, int count) const
{
    for (int edge = 0; edge < _count; ++edge)
        count = CutAlong(polygon, count, _corners[edge], _inward[edge], _fade);
    return _count ? count : 0;
}

// The rim's pieces meet halfway between the directions of two edges.
int MaskShape::ApplyRim(Polygon& polygon, int count, int edge) const
{
    const int next = (edge + 1) % _count;
    const int last = (edge + _count - 1) % _count;
    const auto along = [this](int a, int b)
    {
        // The sum of two inward vectors points along the line that halves their corner. Turned by
        // a quarter, it measures which side of that line a point is on, and the sign is chosen to
        // point along edge `a`.
        const Vec2 across = _inward[a] + _inward[b];
        const Vec2 way = _corners[(a + 1) % _count] - _corners[a];
        const Vec2 turned{across.y, -across.x};
        return Dot(turned, way) > 0 ? turned : turned * -1;
    };
    // These two cuts leave the strip from `_fade` outside the edge to `_fade` inside it.
    count = CutAlong(polygon, count, _corners[edge], _inward[edge], -_fade);
    count = CutAlong(polygon, count, _corners[edge], _inward[edge] * -1, -_fade);
    // The strip's ends are cut along the halving lines. The neighbouring strips use the same
    // lines, so they meet without a gap or a doubled, darker patch.
    count = CutAlong(polygon, count, _corners[edge], along(edge, last), 0);
    count = CutAlong(polygon, count, _corners[next], along(edge, next) * -1, 0);
    for (int i = 0; i < count; ++i)
    {
        // With a fade of 0.5 the share is 0 at half a pixel outside, 0.5 on the edge and 1 at half
        // a pixel inside. The division needs a fade above 0, so `edge` must be below RimCount.
        const float share = std::clamp((Inside(edge, polygon[i].position) + _fade) / (2 * _fade), 0.f, 1.f);
        // The colour is already multiplied by alpha, so all four parts have to shrink together.
        for (uint8_t& part : polygon[i].color)
            part = static_cast<uint8_t>(std::lround(static_cast<float>(part) * share));
    }
    return count;
}

int MaskShape::CutAlong(Polygon& polygon, int count, Vec2 point, Vec2 inward, float least)
{
    const auto inside = [&](const Corner& corner) { return Dot(inward, corner.position - point) - least; };
    const std::span corners(polygon.data(), static_cast<size_t>(count));
    // If no corner is cut off, the polygon stays untouched and nothing is copied. An empty polygon
    // ends here too.
    if (std::ranges::all_of(corners, [&](const Corner& corner) { return inside(corner) >= 0; }))
        return count;

    // Shared by all calls, so two threads must not cut at the same time.
    static Polygon left; // To clear one for each cut would take longer than the cut.
    int kept = 0;
    for (int i = 0; i < count && kept + 2 <= static_cast<int>(left.size()); ++i)
    {
        const Corner& from = polygon[i];
        const Corner& to = polygon[(i + 1) % count];
        const float fromInside = inside(from);
        const float toInside = inside(to);
        if (fromInside >= 0)
            left[kept++] = from;
        if ((fromInside >= 0) != (toInside >= 0))
            left[kept++] = Between(from, to, fromInside / (fromInside - toInside));
    }
    std::copy_n(left.begin(), kept, polygon.begin());
    return kept;
}
}
