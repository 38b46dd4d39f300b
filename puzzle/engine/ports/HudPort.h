#pragma once

#include "platform/device/Port.h"
#include "platform/scene/Vec.h"

#include <cstdint>

namespace game
{
// What the root of a game asks of the HUD around the board.
class HudPort : public platform::Port<HudPort>
{
public:
    enum class ECanvas : uint8_t
    {
        TOP,
        BOTTOM_LEFT,
        BOTTOM_RIGHT,
        FULL_SCREEN,
        BACKGROUND,
    };

    virtual void ShowMissionInfo(std::function<void()> closed) { closed(); }
    virtual void RefreshItems() {}
    virtual void HideSkipButton() {}
    virtual void PlaceCanvas(ECanvas canvas, platform::Vec2 position) {}
};
}
