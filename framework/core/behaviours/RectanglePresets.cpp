/*
 * Applies anchor and pivot presets to a UiRect. The nine points are computed from their numbers
 * and the stretches come from a table; a preset found in neither leaves the anchors alone.
 */
#include "framework/core/behaviours/RectanglePresets.h"

#include "platform/ui/UiRect.h"

namespace game
{
using platform::Vec2;

namespace
{
// The nine points of a rectangle come first in both lists of presets: rows from the top.
constexpr int POINTS = 9;

Vec2 PointOf(int preset)
{
    // Holds for 0 to 8 only, which both callers check first: 1 gives (0.5, 1) and 8 gives (1, 0).
    return {preset % 3 * 0.5f, 1 - preset / 3 * 0.5f};
}

struct Stretch
{
    UIAnchorPresets preset;
    Vec2 minimum;
    Vec2 maximum;
};

// The two corners differ only along the axis that stretches: HorStretchTop runs from (0, 1) to (1,
// 1), the whole upper edge.
constexpr Stretch STRETCHES[] = {
    {UIAnchorPresets::VertStretchLeft, {0, 0}, {0, 1}},
    {UIAnchorPresets::VertStretchRight, {1, 0}, {1, 1}},
    {UIAnchorPresets::VertStretchCenter, {0.5f, 0}, {0.5f, 1}},
    {UIAnchorPresets::HorStretchTop, {0, 1}, {1, 1}},
    {UIAnchorPresets::HorStretchMiddle, {0, 0.5f}, {1, 0.5f}},
    {UIAnchorPresets::HorStretchBottom, {0, 0}, {1, 0}},
    {UIAnchorPresets::StretchAll, {0, 0}, {1, 1}},
};
}

void BrisvelAExtension::SetAnchor(platform::UiRect& rectangle, UIAnchorPresets preset, float offsetX,
                                  float offsetY)
{
    // Set whatever the preset is, so even one without anchors moves the rectangle.
    rectangle.SetAnchoredPosition({offsetX, offsetY});
    if (const int point = static_cast<int>(preset); point >= 0 && point < POINTS)
        rectangle.SetAnchors(PointOf(point));
    // The table's presets are numbered above the nine points, so at most one of the two steps sets
    // the anchors.
    for (const auto& [stretch, minimum, maximum] : STRETCHES)
        if (stretch == preset)
            rectangle.SetAnchors(minimum, maximum);
}

void BrisvelAExtension::SetPivot(platform::UiRect& rectangle, UIPivotPresets preset)
{
    if (const int point = static_cast<int>(preset); point >= 0 && point < POINTS)
        rectangle.SetPivot(PointOf(point));
}
}
