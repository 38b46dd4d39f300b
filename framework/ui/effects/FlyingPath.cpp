/*
 * Computes angles, distances and curve points for flights, from its arguments alone except where
 * it draws random numbers or reads the clock. The curves hand their points in order to Bezier, and
 * the random control point is built from the turning and measuring functions.
 */
#include "framework/ui/effects/FlyingPath.h"

#include "platform/motion/Bezier.h"
#include "platform/time/Random.h"
#include "platform/time/Time.h"

#include <numbers>

namespace game::FlyingPath
{
using platform::Bezier;
using platform::Random;

float GetRandomRadius(float min, float max)
{
    const float radius = Random::Range(min, max);
    // The second draw picks the side: a range of 2 to 5 gives 2 to 5 or -5 to -2.
    return Random::Range(0, 2) == 0 ? radius : -radius;
}

Vec3 GetRandomControlPointWithAngle(const Vec3& startPos, const Vec3& endPos, float min, float max)
{
    // The number drawn serves as an angle in radians, not a length. The result is startPos swung
    // about endPos, equally far from it, and depth plays no part.
    return PullPointReferenceToLineWithAngle(startPos, endPos, GetRandomRadius(min, max));
}

Vec2 PullPointReferenceToLineWithAngle(Vec2 point, Vec2 center, float angle)
{
    // Turning (2, 0) about (0, 0) by half of pi gives an angle of pi / 2 at distance 2, so (0, 2).
    const float turned = AngleBetweenPoints(center, point) + angle;
    return center + Vec2{std::cos(turned), std::sin(turned)} * DistanceBetweenPoints(center, point);
}

float AngleBetweenPoints(Vec2 from, Vec2 to)
{
    // Lies between -pi and pi; from (0, 0) to (0, 1) it is pi / 2.
    return std::atan2(to.y - from.y, to.x - from.x);
}

float DistanceBetweenPoints(Vec2 a, Vec2 b)
{
    return (b - a).Length();
}

double Hypotenuse(double a, double b)
{
    return std::hypot(a, b);
}

Vec2 Bezier2(Vec2 start, Vec2 control, Vec2 end, float t)
{
    return Bezier(std::array{start, control, end}, t);
}

Vec3 Bezier3(const Vec3& start, const Vec3& startTangent, const Vec3& endTangent, const Vec3& end, float t)
{
    return Bezier(std::array{start, startTangent, endTangent, end}, t);
}

Vec3 Bezier4(Vec2 p0, Vec2 p1, Vec2 p2, Vec2 p3, Vec2 p4, float t)
{
    return Bezier(std::array{p0, p1, p2, p3, p4}, t);
}

Vec3 Bezier5(Vec2 p0, Vec2 p1, Vec2 p2, Vec2 p3, Vec2 p4, Vec2 p5, float t)
{
    return Bezier(std::array{p0, p1, p2, p3, p4, p5}, t);
}

Vec3 Bezier2SineWave(const platform::Object& object, const Vec3& start, const Vec3& control, const Vec3& end,
                     float t, float frequency, float amplitude)
{
    const auto wave = [frequency](double time)
    { return static_cast<float>(std::sin(2 * std::numbers::pi * frequency * time)); };
    const double now = platform::Time::Now();
    // With frequency 1, a frame from 0 to 0.25 seconds changes the wave from 0 to 1, so an
    // amplitude of 10 adds 10 along the object's up.
    const float change = wave(now) - wave(now - platform::Time::Delta());
    const platform::Affine& place = object.World();
    // Scaled to length 1, so the object's size doesn't change the wobble. The lower bound avoids
    // dividing by zero when it is scaled flat.
    const Vec2 up = Vec2{place.c, place.d} * (1 / std::max(Vec2{place.c, place.d}.Length(), 1e-6f));
    return Bezier(std::array{start, control, end}, t) + Vec3(up * (amplitude * change));
}
}
