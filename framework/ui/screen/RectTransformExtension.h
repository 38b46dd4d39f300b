#pragma once

#include "platform/data/NamedEnum.h"

namespace platform
{
class UiRect;
}

// Single settings of a rectangle, in a chain: SetAnchorTypeX(SetPivotX(rect, 0), LEFT).
// Given by the interface, not used by the game.
namespace game::RectTransformExtension
{
using platform::UiRect;

NAMED_ENUM(EAnchorTypeX, int, LEFT, CENTER, RIGHT, STRETCH);
NAMED_ENUM(EAnchorTypeY, int, TOP, MIDDLE, BOTTOM, STRETCH);

UiRect& SetPivotX(UiRect& rect, float pivot);
UiRect& SetPivotY(UiRect& rect, float pivot);
UiRect& SetAnchorMinX(UiRect& rect, float anchor);
UiRect& SetAnchorMinY(UiRect& rect, float anchor);
UiRect& SetAnchorMaxX(UiRect& rect, float anchor);
UiRect& SetAnchorMaxY(UiRect& rect, float anchor);
// Both throw std::out_of_range for a value outside of the list.
UiRect& SetAnchorTypeX(UiRect& rect, EAnchorTypeX type);
UiRect& SetAnchorTypeY(UiRect& rect, EAnchorTypeY type);
UiRect& SetAnchoredPositionX(UiRect& rect, float position);
UiRect& SetAnchoredPositionY(UiRect& rect, float position);
// Offsets go inwards from the edges between which its anchors hold it.
UiRect& SetOffsetLeft(UiRect& rect, float offset);
UiRect& SetOffsetBottom(UiRect& rect, float offset);
UiRect& SetOffsetRight(UiRect& rect, float offset);
UiRect& SetOffsetTop(UiRect& rect, float offset);
UiRect& SetSizeDeltaWidth(UiRect& rect, float width);
UiRect& SetSizeDeltaHeight(UiRect& rect, float height);
}
