#pragma once

#include "platform/data/NamedEnum.h"
#include "platform/scene/Vec.h"

#include <optional>

namespace game
{
NAMED_ENUM(UIAnchorPresets, int, TopLeft, TopCenter, TopRight, MiddleLeft, MiddleCenter, MiddleRight,
           BottomLeft, BottomCenter, BottomRight, BottomStretch, VertStretchLeft, VertStretchRight,
           VertStretchCenter, HorStretchTop, HorStretchMiddle, HorStretchBottom, StretchAll);

NAMED_ENUM(UIPivotPresets, int, TopLeft, TopCenter, TopRight, MiddleLeft, MiddleCenter, MiddleRight,
           BottomLeft, BottomCenter, BottomRight);

// Shares of the parent's width and height, from its lower left corner.
struct Anchors
{
    platform::Vec2 minimum;
    platform::Vec2 maximum;
};
// None for a preset that leaves them as they are.
std::optional<Anchors> AnchorsOf(UIAnchorPresets preset);
std::optional<platform::Vec2> PivotOf(UIPivotPresets preset);

// A rectangle is whatever has these setters.
namespace BrisvelAExtension
{
template <class Rectangle>
void SetAnchor(Rectangle& rectangle, UIAnchorPresets preset, float offsetX = 0, float offsetY = 0)
{
    rectangle.SetAnchoredPosition({offsetX, offsetY});
    if (const auto anchors = AnchorsOf(preset))
        rectangle.SetAnchors(anchors->minimum, anchors->maximum);
}

template <class Rectangle>
void SetPivot(Rectangle& rectangle, UIPivotPresets preset)
{
    if (const auto pivot = PivotOf(preset))
        rectangle.SetPivot(*pivot);
}
}

namespace TransformExtention
{
template <class Rectangle>
void SetSizeDelta(Rectangle* rectangle, float width, float height)
{
    if (rectangle)
        rectangle->SetSizeDelta({width, height});
}
}
}
