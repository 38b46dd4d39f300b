/*
 * Turns anchor and pivot presets into shares of a rectangle, and gives none for a preset without a
 * rule here.
 */
#include "framework/core/RectanglePresets.h"

namespace game
{
namespace
{
// The nine points of a rectangle come first in both lists of presets: rows from the top.
constexpr int POINTS = 9;

std::optional<platform::Vec2> PointOf(int preset)
{
    if (preset < 0 || preset >= POINTS)
        return std::nullopt;
    // The remainder is the column and the quotient the row, with y counted from the bottom: 5
    // gives (1, 0.5) and 6 gives (0, 0).
    return platform::Vec2{preset % 3 * 0.5f, 1 - preset / 3 * 0.5f};
}
}

std::optional<Anchors> AnchorsOf(UIAnchorPresets preset)
{
    using enum UIAnchorPresets;
    switch (preset)
    {
    case VertStretchLeft:
        return Anchors{{0, 0}, {0, 1}};
    case VertStretchRight:
        return Anchors{{1, 0}, {1, 1}};
    case VertStretchCenter:
        return Anchors{{0.5f, 0}, {0.5f, 1}};
    case HorStretchTop:
        return Anchors{{0, 1}, {1, 1}};
    case HorStretchMiddle:
        return Anchors{{0, 0.5f}, {1, 0.5f}};
    case HorStretchBottom:
        return Anchors{{0, 0}, {1, 0}};
    case StretchAll:
        return Anchors{{0, 0}, {1, 1}};
    // The nine points arrive here and put both anchors on one spot. BottomStretch comes right
    // after them as number 9, so PointOf refuses it.
    default:
        const auto point = PointOf(static_cast<int>(preset));
        return point ? std::optional(Anchors{*point, *point}) : std::nullopt;
    }
}

std::optional<platform::Vec2> PivotOf(UIPivotPresets preset)
{
    return PointOf(static_cast<int>(preset));
}
}
