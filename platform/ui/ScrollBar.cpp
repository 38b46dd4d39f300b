/*
 * Places a handle by anchors within a bar, and turns a drag of it back into a scroll position. The
 * view passes itself in through Show, and until then drags are refused. A drag is measured from
 * the finger's place and the view's position at its beginning, so steps don't add up errors.
 */
#include "platform/ui/ScrollBar.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/ScrollView.h"

namespace platform
{
FIELDS(ScrollBar, handle, isVertical)

// The handle is as large a part of the bar as the view is of the content, but never too small to grip.
float ScrollBar::HandlePart() const
{
    constexpr float LEAST = 0.08f;
    return std::max(Along(_view->PartShown(), isVertical), LEAST);
}

void ScrollBar::Show(ScrollView& view)
{
    _view = &view;
    const float part = HandlePart();
    const float from = (1 - part) * std::clamp(Along(view.Position(), isVertical), 0.f, 1.f);
    const Vec2 min = isVertical ? Vec2{0, from} : Vec2{from, 0};
    const Vec2 max = isVertical ? Vec2{1, from + part} : Vec2{from + part, 1};
    if (handle->AnchorMin() != min || handle->AnchorMax() != max)
        handle->SetAnchors(min, max);
    if (GetObject().IsActiveSelf() != part < 1)
        GetObject().SetActive(part < 1);
}

float ScrollBar::PlaceOf(const PointerEvent& event) const
{
    const UiRect& rect = UiRect::On(GetObject());
    return Along(event.PlaceIn(GetObject()), isVertical) / std::max(rect.Side(isVertical), 1.f);
}

bool ScrollBar::OnDragBegin(const PointerEvent& event)
{
    if (!_view)
        return false;
    _grip = PlaceOf(event);
    _start = Along(_view->Position(), isVertical);
    return true;
}

void ScrollBar::OnDrag(const PointerEvent& event)
{
    if (!_view)
        return;
    // The handle's free way is shorter than the bar: with a part of 0.25, a finger that goes 0.3
    // of the bar moves the position by 0.3 / 0.75 = 0.4.
    const float hidden = 1 - HandlePart();
    Vec2 position = _view->Position();
    if (hidden > 0)
        (isVertical ? position.y : position.x) =
            std::clamp(_start + (PlaceOf(event) - _grip) / hidden, 0.f, 1.f);
    _view->SetPosition(position);
}
}
