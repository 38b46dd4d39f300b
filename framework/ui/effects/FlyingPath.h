#pragma once

#include "platform/scene/Object.h"

#include <numbers>

// Points and angles of things that fly. Angles are in radians.
namespace game::FlyingPath
{
using platform::Vec2;
using platform::Vec3;

inline constexpr float DEGREES = 180 / std::numbers::pi_v<float>; // The degrees in a radian.

float AngleBetweenPoints(Vec2 from, Vec2 to);
float DistanceBetweenPoints(Vec2 a, Vec2 b);

// ---- Given by the interface, not used by the game
// Random bends, to either side.
float GetRandomRadius(float min, float max);
Vec3 GetRandomControlPointWithAngle(const Vec3& startPos, const Vec3& endPos, float min, float max);

// The first point turned about the second.
Vec2 PullPointReferenceToLineWithAngle(Vec2 point, Vec2 center, float angle);
double Hypotenuse(double a, double b);

// The place at a share of the way; shares outside 0..1 go on beyond the ends.
Vec2 Bezier2(Vec2 start, Vec2 control, Vec2 end, float t);
Vec3 Bezier3(const Vec3& start, const Vec3& startTangent, const Vec3& endTangent, const Vec3& end, float t);
Vec3 Bezier4(Vec2 p0, Vec2 p1, Vec2 p2, Vec2 p3, Vec2 p4, float t);
Vec3 Bezier5(Vec2 p0, Vec2 p1, Vec2 p2, Vec2 p3, Vec2 p4, Vec2 p5, float t);
// Adds what a wobble along the object's own up has changed since the last frame.
Vec3 Bezier2SineWave(const platform::Object& object, const Vec3& start, const Vec3& control, const Vec3& end,
                     float t, float frequency, float amplitude);
}
