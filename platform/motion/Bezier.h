#pragma once

#include "platform/scene/Vec.h"

#include <array>

namespace platform
{
// The place at a share of the way from the first point to the last, drawn by those between.
// Any number of points will do; shares outside 0..1 go on beyond the ends.
template <class Point, size_t N>
Point Bezier(std::array<Point, N> points, float share)
{
    for (size_t left = N - 1; left > 0; --left)
    {
        for (size_t i = 0; i < left; ++i)
            points[i] = Lerp(points[i], points[i + 1], share);
    }
    return points[0];
}
}
