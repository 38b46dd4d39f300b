#pragma once

#include "platform/scene/Vec.h"
#include "platform/time/Random.h"

#include <cmath>
#include <cstdint>
#include <limits>
#include <optional>
#include <utility>
#include <vector>

namespace game::QELMath
{
using platform::Vec2;
using platform::Vec3;

// A key drawn with a chance in proportion to its weight; the default key where there is none.
template <class K>
K GetWeightedRandom(const std::vector<std::pair<K, double>>& weights,
                    platform::Generator& generator = platform::Random::Current())
{
    // Each key runs for a random time that its weight shortens; the first one home is drawn.
    double best = std::numeric_limits<double>::max();
    K choice{};
    for (const auto& [key, weight] : weights)
    {
        const double score = -std::log(generator.Share()) / weight;
        if (score < best)
        {
            best = score;
            choice = key;
        }
    }
    return choice;
}

// ---- Given by the interface, not used by the game
int64_t Max(int64_t a, int64_t b);
int64_t Min(int64_t a, int64_t b);
// The bounds may come in either order.
bool CheckInnerValue(double value, double bound1, double bound2, bool includeMinimum, bool includeMaximum);

Vec2 Bezier2(Vec2 start, Vec2 control, Vec2 end, float t);
Vec3 Bezier3(const Vec3& start, const Vec3& startTangent, const Vec3& endTangent, const Vec3& end, float t);

// Where the segments a1-a2 and b1-b2 meet. Parallel ones never do, nor do two with the same start.
std::optional<Vec2> GetIntersectPoint(Vec2 a1, Vec2 a2, Vec2 b1, Vec2 b2);
bool HasIntersectPoint(Vec2 a1, Vec2 a2, Vec2 b1, Vec2 b2);
}
