#pragma once

#include "platform/draw/Rect.h"
#include "platform/scene/Object.h"

// Layout and sorting helpers of the tutorials.
namespace game::BrisvelAExtension
{
// Nearer objects (smaller z) come later: 100 at z 0, 150 at -0.5.
int OrderByZ(const platform::Object& object);

bool AlmostZero(const platform::Vec3& vector);
// Where on the segment the point nearest to the given one lies: 0 at its start, 1 at its end.
float ClosestPointOnSegment(platform::Vec2 point, platform::Vec2 start, platform::Vec2 end);
float ClosestPointOnSegment(const platform::Vec3& point, const platform::Vec3& start,
                            const platform::Vec3& end);
// A rectangle does not contain itself: its upper and right edges lie outside.
bool Contains(const platform::Rect& outer, const platform::Rect& inner);
}
