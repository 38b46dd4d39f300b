/*
 * Accepts a touch when its squared distance from the centre is within the squared radius, which is
 * half the width.
 */
#include "versus/hud/bubbles/DiscTouch.h"

#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(DiscTouch)

bool DiscTouch::IsTouchedAt(platform::Vec2 world) const
{
    const platform::Rect area = GetRect().WorldArea();
    const platform::Vec2 off = world - area.Center();
    const float radius = area.width / 2;
    return off.x * off.x + off.y * off.y <= radius * radius;
}
}
