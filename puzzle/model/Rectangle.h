/*
 * Does whole-number arithmetic on rectangles, also at compile time. Only position and size are
 * stored; the far edges are computed from them, so moving x or y moves the opposite edge too.
 * Intersect builds on the inclusive test, and containment builds on Intersect.
 */
#pragma once

#include <algorithm>
#include <string>

namespace game
{
// A rectangle of cells; y grows downwards. `right` and `bottom` are the first cells outside.
struct Rectangle
{
    int x = 0;
    int y = 0;
    int width = 0;
    int height = 0;

    static const Rectangle Empty;

    static constexpr Rectangle FromLTRB(int left, int top, int right, int bottom)
    {
        // Edges 2 and 5 give a width of 3, which covers cells 2, 3 and 4.
        return {left, top, right - left, bottom - top};
    }

    constexpr int left() const { return x; }
    constexpr int top() const { return y; }
    constexpr int right() const { return x + width; }
    constexpr int bottom() const { return y + height; }

    constexpr void Offset(int dx, int dy)
    {
        x += dx;
        y += dy;
    }
    constexpr void Inflate(int w, int h) { *this = Inflate(*this, w, h); }
    static constexpr Rectangle Inflate(const Rectangle& r, int w, int h)
    {
        // The size grows by twice the amount because both sides move: x = 2 and width = 3,
        // inflated by 1, become 1 and 5. Negative amounts shrink it.
        return {r.x - w, r.y - h, r.width + 2 * w, r.height + 2 * h};
    }

    constexpr bool Contains(int px, int py) const
    {
        return x <= px && px < right() && y <= py && py < bottom();
    }
    constexpr bool Contains(const Rectangle& other) const { return Intersect(*this, other) == other; }

    // Rectangles that only touch share an edge of width or height 0.
    static constexpr Rectangle Intersect(const Rectangle& a, const Rectangle& b)
    {
        // Without this test, a gap between the two would come out as a negative width or height.
        if (!a.IntersectsWithInclusive(b))
            return {};
        return FromLTRB(std::max(a.x, b.x), std::max(a.y, b.y), std::min(a.right(), b.right()),
                        std::min(a.bottom(), b.bottom()));
    }
    constexpr void Intersect(const Rectangle& other) { *this = Intersect(*this, other); }

    constexpr bool IntersectsWith(const Rectangle& o) const
    {
        return x < o.right() && o.x < right() && y < o.bottom() && o.y < bottom();
    }
    constexpr bool IntersectsWithInclusive(const Rectangle& o) const
    {
        return x <= o.right() && o.x <= right() && y <= o.bottom() && o.y <= bottom();
    }

    constexpr bool operator==(const Rectangle&) const = default;
    std::string ToString() const;
};

// Defined out here because the type is still incomplete inside its own body.
inline constexpr Rectangle Rectangle::Empty{};
}
