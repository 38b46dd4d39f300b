#pragma once

#include "platform/draw/Rect.h"

#include <array>
#include <cstdint>
#include <span>

namespace platform
{
// A corner of what goes to the graphics device. Places are pixels, y down.
struct Corner
{
    Vec2 position;
    std::array<uint8_t, 4> color; // Already multiplied by alpha.
    Vec2 uv;
};

// The part of the picture that may be drawn on: a convex shape in pixels. Pictures are cut along
// it, so that clipping costs no extra batch and works for turned and rounded areas.
class MaskShape
{
public:
    static constexpr int MOST_CORNERS = 64;
    using Polygon = std::array<Corner, 2 * MOST_CORNERS + 8>;

    MaskShape() = default;
    // The shape is convex; its corners may run in either direction.
    explicit MaskShape(std::span<const Vec2> corners);
    // `area` in the coordinates that `place` turns into pixels; `radius` rounds its corners.
    MaskShape(const Affine& place, const Rect& area, float radius);
    // Leaves only what lies in both.
    void Intersect(const MaskShape& other);

    enum class Cut
    {
        NONE, // The box is wholly inside.
        PART,
        ALL, // The box is wholly outside.
    };
    Cut Test(Vec2 low, Vec2 high) const; // Tests a box.
    // Cuts a convex polygon of `count` corners; returns the number that is left.
    int Apply(Polygon& polygon, int count) const;

    // A rounded or turned shape fades out across its edges, one pixel wide: Apply leaves what is
    // inside of that, and this what lies on the rim along one edge.
    int RimCount() const { return _fade > 0 ? _count : 0; }
    int ApplyRim(Polygon& polygon, int count, int edge) const;

private:
    // How many pixels inside the edge that begins at a corner; negative is outside.
    float Inside(int edge, Vec2 point) const { return Dot(_inward[edge], point - _corners[edge]); }
    static float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
    // Keeps what lies at least so far on the inner side of a line through `point`.
    static int CutAlong(Polygon& polygon, int count, Vec2 point, Vec2 inward, float least);
    void Finish();

    std::array<Vec2, MOST_CORNERS> _corners;
    std::array<Vec2, MOST_CORNERS> _inward; // Vectors of length 1 across each edge.
    int _count = 0;
    float _fade = 0; // Half the width of the rim.
};
}
