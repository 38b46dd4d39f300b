#pragma once

#include "platform/ui/Widget.h"

namespace game
{
// Takes touches on the disc in its rectangle. Bubbles lie so close that the corners of one would cover
// others.
class DiscTouch final : public platform::Widget
{
public:
    bool IsTouchedAt(platform::Vec2 world) const override;
    float PreferredSize(int axis) const override { return 0; }
    void Draw(platform::Painter& painter) override {}
};
}
