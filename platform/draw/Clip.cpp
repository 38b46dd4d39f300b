/*
 * Keeps a convex area of the picture as corners and one inward vector per edge, and cuts polygons
 * down to it. The constructors and Intersect fill the corners and then end in Finish, which works
 * out the vectors anew; Test and Apply would judge by stale edges without that. Test sorts a box
 * as inside, outside or crossing, and Apply does the exact cut. A clip without corners lets
 * nothing through.
 */
#include "platform/draw/Clip.h"

#include <numbers>

namespace platform
{
namespace
{
Corner Between(const Corner& from, const Corner& to, float share)
{
    // Position, uv and colour move by the same share, so a cut picture keeps its texture and
    // shading in place. A colour part of 100 towards 200 at share 0.25 becomes 125.
    Corner result;
    result.position = Lerp(from.position, to.position, share);
    result.uv = Lerp(from.uv, to.uv, share);
    for (size_t i = 0; i < 4; ++i)
        result.color[i] = static_cast<uint8_t>(std::lround(
            static_cast<float>(from.color[i]) + share * static_cast<float>(to.color[i] - from.color[i])));
    return result;
}
}

Clip::Clip(std::span<const Vec2> corners) : _count(static_cast<int>(corners.size()))
{
    // The copy does not check the number, so the caller must pass no more corners than `_corners`
    // holds.
    std::ranges::copy(corners, _corners.begin());
    Finish();
}

Clip::Clip(const Affine& place, const Rect& area, float radius)
{
    constexpr int STEPS = 8; // of each rounded corner
    // A radius above half the shorter side would make the arcs overlap, so it is capped there.
    radius = std::min({radius, area.width / 2, area.height / 2});
    const int steps = radius > 0 ? STEPS : 0;
    const Vec2 centers[]{{area.Right() - radius, area.Top() - radius},
                         {area.x + radius, area.Top() - radius},
                         {area.x + radius, area.y + radius},
                         {area.Right() - radius, area.y + radius}};
    for (int corner = 0; corner < 4; ++corner)
    {
        for (int step = 0; step <= steps; ++step)
        {
            // Counted in quarter turns: corner 1 at step 4 gives 1.5, which is 135 degrees, the
            // middle of the upper left arc. A rounded area gets 4 * 9 = 36 corners, a square one
            // 4.
            const float turn = static_cast<float>(corner) + (steps ? static_cast<float>(step) / STEPS : 0);
            const float angle = turn * std::numbers::pi_v<float> / 2;
            const Vec2 onArc{radius * std::cos(angle), radius * std::sin(angle)};
            _corners[_count++] = place * Vec3(centers[corner] + onArc);
        }
    }
    Finish();
}

// Finds each edge's inner side from the direction in which the corners run.
void Clip::Finish()
{
    float area = 0;
    for (int i = 0; i < _count; ++i)
    {
        const Vec2 a = _corners[i];
        const Vec2 b = _corners[(i + 1) % _count];
        area += a.x * b.y - b.x * a.y;
        // The edge turned by a quarter: from (0, 0) to (4, 0) it gives (0, 4). It keeps the edge's
        // length, which cancels out where Apply divides.
        _inward[i] = {a.y - b.y, b.x - a.x};
    }
    // A negative sum means that the corners run the other way round, so the vectors point outwards
    // until they are flipped.
    if (area < 0)
    {
        for (int i = 0; i < _count; ++i)
            _inward[i] = _inward[i] * -1;
    }
}

void Clip::Intersect(const Clip& other)
{
    Polygon shape;
    for (int i = 0; i < _count; ++i)
        shape[i].position = _corners[i];
    // This shape is the polygon that the other one cuts, and only its positions matter here. If
    // either is empty, so is the result.
    _count = std::min(other.Apply(shape, _count), MOST_CORNERS);
    for (int i = 0; i < _count; ++i)
        _corners[i] = shape[i].position;
    Finish();
}

Clip::Cut Clip::Test(Vec2 low, Vec2 high) const
{
    Cut result = _count ? Cut::NONE : Cut::ALL;
    for (int i = 0; i < _count; ++i)
    {
        const bool right = _inward[i].x > 0;
        const bool down = _inward[i].y > 0;
        // This is the box's corner farthest inwards. If even that one is outside a single edge,
        // the whole box is.
        if (Inside(i, {right ? high.x : low.x, down ? high.y : low.y}) < 0)
            return Cut::ALL;
        if (Inside(i, {right ? low.x : high.x, down ? low.y : high.y}) < 0)
            result = Cut::PART;
    }
    return result;
}

int Clip::Apply(Polygon& polygon, int count) const
{
    Polygon left;
    for (int edge = 0; edge < _count && count > 0; ++edge)
    {
        int kept = 0;
        // One step can add two corners, the start and the crossing, so the loop ends while both
        // still fit.
        for (int i = 0; i < count && kept + 2 <= static_cast<int>(left.size()); ++i)
        {
            const Corner& from = polygon[i];
            const Corner& to = polygon[(i + 1) % count];
            const float fromInside = Inside(edge, from.position);
            const float toInside = Inside(edge, to.position);
            if (fromInside >= 0)
                left[kept++] = from;
            // The edge crosses the line here. With 3 inside and -1 outside, the share is 3 / 4 of
            // the way.
            if ((fromInside >= 0) != (toInside >= 0))
                left[kept++] = Between(from, to, fromInside / (fromInside - toInside));
        }
        count = kept;
        std::copy_n(left.begin(), count, polygon.begin());
    }
    return _count ? count : 0;
}
}
