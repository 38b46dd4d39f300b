#pragma once

#include "platform/time/Subject.h"
#include "platform/ui/Control.h"

namespace platform
{
class UiRect;

// A value that the player sets by moving a knob, or by a tap anywhere on the slider. The knob's
// middle goes from end to end of the knob's parent, and the bar's end goes with it.
class Slider final : public Control, public ClickHandler, public DragHandler
{
public:
    Slider() { pressedScale = 1; }

    Watched<float> value{*this};
    Watched<float> least{*this, 0};
    Watched<float> most{*this, 1};
    Watched<bool> isWhole{*this}; // Takes whole numbers only.
    bool isVertical = false;
    OptionalRef<UiRect> knob;
    OptionalRef<UiRect> bar;

    const Stream<float>& Changes() const { return _changes; }
    void SetQuietly(float newValue); // Tells nobody of the change.
    float Share() const;             // The share of the way from the least to the most.

    void OnCreated() override;
    void OnPointerClick(const PointerEvent& event) override;
    bool OnDragBegin(const PointerEvent& event) override; // Drags only along its own axis.
    void OnDrag(const PointerEvent& event) override { MoveTo(event); }
    void OnDragEnd(const PointerEvent& event) override {}

private:
    void SettingChanged() override;
    void MoveTo(const PointerEvent& event);
    void Show();

    Subject<float> _changes;
    float _told = 0;
};
}
