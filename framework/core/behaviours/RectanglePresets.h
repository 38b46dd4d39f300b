#pragma once

#include "platform/data/NamedEnum.h"

namespace platform
{
class UiRect;
}

namespace game
{
NAMED_ENUM(UIAnchorPresets, int, TopLeft, TopCenter, TopRight, MiddleLeft, MiddleCenter, MiddleRight,
           BottomLeft, BottomCenter, BottomRight, BottomStretch, VertStretchLeft, VertStretchRight,
           VertStretchCenter, HorStretchTop, HorStretchMiddle, HorStretchBottom, StretchAll);

NAMED_ENUM(UIPivotPresets, int, TopLeft, TopCenter, TopRight, MiddleLeft, MiddleCenter, MiddleRight,
           BottomLeft, BottomCenter, BottomRight);

// Given by the interface, not used by the game.
namespace BrisvelAExtension
{
// Puts the rectangle at an offset from its anchors and gives it those of the preset. BottomStretch
// leaves the anchors as they are.
void SetAnchor(platform::UiRect& rectangle, UIAnchorPresets preset, float offsetX = 0, float offsetY = 0);
void SetPivot(platform::UiRect& rectangle, UIPivotPresets preset);
}
}
