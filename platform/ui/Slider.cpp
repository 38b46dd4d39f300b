/*
 * Keeps a number within its range and shows it by the anchors of a knob and a bar. Taps and drags
 * only assign value; SettingChanged then rounds and clamps it through SetQuietly, and tells
 * listeners if the outcome differs from _told, the last accepted value.
 */
#include "platform/ui/Slider.h"

#include "platform/motion/Property.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/UiRect.h"

namespace platform
{
FIELDS(Slider, value, least, most, isWhole, isVertical, knob, bar)

float Slider::Share() const
{
    return most > least ? (value - least) / (most - least) : 0;
}

void Slider::OnCreated()
{
    Control::OnCreated();
    SetQuietly(value);
}

void Slider::SetQuietly(float newValue)
{
    // The upper bound is never below the lower one, as std::clamp requires. _told is set before
    // value, so if that assignment leads back to SettingChanged, it finds no change and sends
    // nothing.
    _told = std::clamp(isWhole ? std::round(newValue) : newValue, *least, std::max(*least, *most));
    value = _told;
    Show();
}

void Slider::SettingChanged()
{
    Control::SettingChanged();
    if (!WasCreated())
        return;
    const float before = _told;
    SetQuietly(value);
    if (_told != before)
        _changes.Send(_told);
}

void Slider::OnPointerClick(const PointerEvent& event)
{
    if (IsUsable())
        MoveTo(event);
}

bool Slider::OnDragBegin(const PointerEvent& event)
{
    const Vec2 way = event.position - event.pressPosition;
    return IsUsable() && std::abs(Along(way, isVertical)) >= std::abs(Along(way, !isVertical));
}

void Slider::MoveTo(const PointerEvent& event)
{
    const Object& room = knob ? *knob->GetObject().Parent() : GetObject();
    const UiRect* rect = UiRect::Of(room);
    if (!rect || rect->Side(isVertical) <= 0)
        return;
    const Rect area = rect->Area();
    const Vec2 place = event.PlaceIn(room) - Vec2{area.x, area.y};
    // On a room 200 wide, a touch at 50 gives 0.25, so a range from 0 to 10 gives 2.5, which
    // becomes 3 if only whole numbers are taken.
    value = std::lerp(*least, *most, std::clamp(Along(place, isVertical) / rect->Side(isVertical), 0.f, 1.f));
}

void Slider::Show()
{
    const float share = Share();
    const auto along = [this](float at, Vec2 other)
    { return isVertical ? Vec2{other.x, at} : Vec2{at, other.y}; };
    if (knob)
        knob->SetAnchors(along(share, knob->AnchorMin()), along(share, knob->AnchorMax()));
    if (bar)
        bar->SetAnchors(along(0, bar->AnchorMin()), along(share, bar->AnchorMax()));
}
}
