/*
 * Stateless arithmetic and geometry: limits, a range test, points on curves and the crossing of
 * two segments. The curves are left to the platform's Bezier, which gets the control points in
 * order from start to end.
 */
#include "framework/core/math/QELMath.h"

#include "platform/motion/Bezier.h"

#include <algorithm>

namespace game
{
int64_t QELMath::Max(int64_t a, int64_t b)
{
    return std::max(a, b);
}

int64_t QELMath::Min(int64_t a, int64_t b)
{
    return std::min(a, b);
}

bool QELMath::CheckInnerValue(double value, double bound1, double bound2, bool includeMinimum,
                              bool includeMaximum)
{
    const auto [low, high] = std::minmax(bound1, bound2);
    // Each edge counts only with its own flag. Where both bounds are equal, that one value needs
    // both flags to pass.
    return (value > low || (includeMinimum && value == low)) &&
           (value < high || (includeMaximum && value == high));
}

platform::Vec2 QELMath::Bezier2(Vec2 start, Vec2 control, Vec2 end, float t)
{
    return platform::Bezier(std::array{start, control, end}, t);
}

platform::Vec3 QELMath::Bezier3(const Vec3& start, const Vec3& startTangent, const Vec3& endTangent,
                                const Vec3& end, float t)
{
    return platform::Bezier(std::array{start, startTangent, endTangent, end}, t);
}

std::optional<platform::Vec2> QELMath::GetIntersectPoint(Vec2 a1, Vec2 a2, Vec2 b1, Vec2 b2)
{
    const Vec2 a = a2 - a1;
    const Vec2 b = b2 - b1;
    const Vec2 gap = a1 - b1;
    // The cross product of the directions: 0 if they are parallel or if either segment is a mere
    // point, so it must be tested before the divisions below.
    const float denominator = a.x * b.y - a.y * b.x;
    const float alongB = a.x * gap.y - a.y * gap.x;
    const float alongA = gap.y * b.x - gap.x * b.y;
    if (denominator == 0 || (alongA == 0 && alongB == 0))
        return std::nullopt;

    // Shares of the way along each segment; both must lie in 0 to 1. For (0,0)-(4,0) and
    // (1,-1)-(1,1), t is 2 / 8 = 0.25 and u is 4 / 8 = 0.5, so they meet at (1,0).
    const float t = alongA / denominator;
    const float u = alongB / denominator;
    if (t < 0 || t > 1 || u < 0 || u > 1)
        return std::nullopt;
    return a1 + a * t;
}

bool QELMath::HasIntersectPoint(Vec2 a1, Vec2 a2, Vec2 b1, Vec2 b2)
{
    return GetIntersectPoint(a1, a2, b1, b2).has_value();
}
}
