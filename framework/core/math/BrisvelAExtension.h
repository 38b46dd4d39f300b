#pragma once

#include "platform/draw/Rect.h"
#include "platform/scene/Object.h"

#include <string_view>

namespace platform
{
struct AnimationClip;
class Canvas;
struct ClipEvent;
class Renderer;
}

// Layout and sorting helpers of the tutorials.
// Given by the interface, not used by the game.
namespace game::BrisvelAExtension
{
// Gives the object and all below it, hidden ones too, the sorting layer that is called like that
// object layer. What a canvas among them sorts stays with it.
void ChangeSortingLayer(platform::Object& object, int layer);
// Nearer objects (smaller z) come later: 100 at z 0, 150 at -0.5.
int OrderByZ(const platform::Object& object);
void RenderSortingOrderByZ(platform::Renderer& renderer);
void RenderSortingOrderByZ(platform::Canvas& canvas);

// The clip's first event that calls the method, or null.
const platform::ClipEvent* GetEvent(const platform::AnimationClip& clip, std::string_view method);

bool AlmostZero(const platform::Vec3& vector);
// Where on the segment the point nearest to the given one lies: 0 at its start, 1 at its end.
float ClosestPointOnSegment(platform::Vec2 point, platform::Vec2 start, platform::Vec2 end);
float ClosestPointOnSegment(const platform::Vec3& point, const platform::Vec3& start,
                            const platform::Vec3& end);
// A rectangle does not contain itself: its upper and right edges lie outside.
bool Contains(const platform::Rect& outer, const platform::Rect& inner);
}
