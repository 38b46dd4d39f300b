#pragma once

#include "platform/scene/Vec.h"

#include <algorithm>

namespace platform
{
// Begins at its lower left corner; y runs up, unless the owner says otherwise.
struct Rect
{
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    static constexpr Rect Around(Vec2 center, Vec2 size)
    {
        return {center.x - size.x / 2, center.y - size.y / 2, size.x, size.y};
    }

    float Right() const { return x + width; }
    float Top() const { return y + height; }
    Vec2 Size() const { return {width, height}; }
    Vec2 Center() const { return {x + width / 2, y + height / 2}; }
    bool Contains(Vec2 p) const { return p.x >= x && p.x < Right() && p.y >= y && p.y < Top(); }
    // The point at a share of the width and the height.
    Vec2 At(Vec2 share) const { return {x + width * share.x, y + height * share.y}; }
    bool operator==(const Rect&) const = default;
};
}
