/*
 * Sets sorting layers and orders for renderers and canvases, and answers small questions about
 * vectors, rectangles and animation clips. The functions share no state; each works on what it is
 * given, and the sorting ones change those objects in place.
 */
#include "framework/core/math/BrisvelAExtension.h"

#include "platform/draw/Canvas.h"
#include "platform/draw/Renderer.h"
#include "platform/motion/ClipBook.h"
#include "platform/scene/Layers.h"

namespace game
{
using platform::Vec2;
using platform::Vec3;

namespace
{
constexpr float ALMOST_ZERO = 1e-8f;
constexpr float SHORTEST_SEGMENT = 0.0001f; // squared

float Dot(const Vec3& a, const Vec3& b)
{
    return a.x * b.x + a.y * b.y + a.z * b.z;
}

// Whether a canvas within the tree of `top` decides where the renderer stands.
bool IsSortedWithin(const platform::Object& top, const platform::Renderer& renderer)
{
    const auto* canvas = renderer.GetObject().GetInParents<platform::Canvas>();
    // A canvas above the top object does not count, nor does one over a renderer that has sorting
    // of its own; such renderers get the new layer themselves.
    return canvas && !renderer.GetSorting() && canvas->GetObject().IsInside(top);
}
}

void BrisvelAExtension::ChangeSortingLayer(platform::Object& object, int layer)
{
    // The name links the two kinds of layer, so the object layer's number is never used as a
    // sorting layer's.
    const int sortingLayer = platform::SortingLayers::Number(platform::Layers::Name(layer));
    if (auto* canvas = object.GetInChildren<platform::Canvas>(true))
        canvas->sorting.layer = sortingLayer;
    for (platform::Renderer* renderer : object.GetAllInChildren<platform::Renderer>(true))
        if (!IsSortedWithin(object, *renderer))
            renderer->SetSortingLayer(sortingLayer);
}

int BrisvelAExtension::OrderByZ(const platform::Object& object)
{
    // At z 0.01 this is the ceiling of 0.9, so 1, and the order is 99. Taking off 0.001 first
    // keeps a z that float rounding has put a hair above a full hundredth from being raised to the
    // next step.
    return 100 - static_cast<int>(std::ceil((object.WorldPosition().z - 0.001f) * 100));
}

void BrisvelAExtension::RenderSortingOrderByZ(platform::Renderer& renderer)
{
    renderer.SetOrder(OrderByZ(renderer.GetObject()));
}

void BrisvelAExtension::RenderSortingOrderByZ(platform::Canvas& canvas)
{
    canvas.sorting.order = OrderByZ(canvas.GetObject());
}

const platform::ClipEvent* BrisvelAExtension::GetEvent(const platform::AnimationClip& clip,
                                                       std::string_view method)
{
    // The result points into the clip's own list, so it holds only as long as the clip lives and
    // its events stay unchanged.
    const auto found = std::ranges::find(clip.events, method, &platform::ClipEvent::method);
    return found == clip.events.end() ? nullptr : &*found;
}

bool BrisvelAExtension::AlmostZero(const Vec3& vector)
{
    // Compares the squared length, which spares a root: 1e-8 stands for a length of 0.0001.
    return Dot(vector, vector) < ALMOST_ZERO;
}

float BrisvelAExtension::ClosestPointOnSegment(Vec2 point, Vec2 start, Vec2 end)
{
    return ClosestPointOnSegment(Vec3(point), Vec3(start), Vec3(end));
}

float BrisvelAExtension::ClosestPointOnSegment(const Vec3& point, const Vec3& start, const Vec3& end)
{
    const Vec3 segment = end - start;
    const float length = Dot(segment, segment);
    // Projects the point onto the segment and holds the share within its ends. From (0,0) to
    // (4,0), the point (1,3) gives 4 / 16 = 0.25, and (6,0) gives 1.5, held at 1. A segment
    // shorter than 0.01 counts as a single point, which also avoids dividing by zero.
    return length < SHORTEST_SEGMENT ? 0 : std::clamp(Dot(point - start, segment) / length, 0.0f, 1.0f);
}

bool BrisvelAExtension::Contains(const platform::Rect& outer, const platform::Rect& inner)
{
    // Two opposite corners are enough, since the sides of both rectangles run along the axes.
    return outer.Contains({inner.x, inner.y}) && outer.Contains({inner.Right(), inner.Top()});
}
}
