/*
 * Clicks the button on a drop if the press began inside it and it has moved less than the
 * distance.
 */
#include "xpromo/widgets/ScrollableButton.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"

namespace game::CrossPromotion
{
FIELDS(ScrollableButton, distance, horizontal, vertical)

void ScrollableButton::OnPointerDown(const platform::PointerEvent& event)
{
    prvPos = GetObject().WorldPosition();
}

void ScrollableButton::OnDrop(const platform::PointerEvent& event)
{
    const bool beganHere = event.pressed && event.pressed->IsInside(GetObject());
    const platform::Vec3 place = GetObject().WorldPosition();
    // With both ways on, one small shift is enough: 10 across and 80 down still clicks at 50.
    const bool isNear = (horizontal && std::abs(place.x - prvPos.x) < distance) ||
                        (vertical && std::abs(place.y - prvPos.y) < distance);
    if (beganHere && isNear)
        GetComponent<platform::Button>()->Click();
}
}
