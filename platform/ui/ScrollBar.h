#pragma once

#include "platform/ui/PointerHandlers.h"

namespace platform
{
class ScrollView;
class UiRect;

// Shows which part of its content a scroll view shows, and moves it when it is dragged.
class ScrollBar final : public Behaviour, public DragHandler
{
public:
    Ref<UiRect> handle;
    bool isVertical = true;

    void Show(ScrollView& view);

    bool OnDragBegin(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnDragEnd(const PointerEvent& event) override {}

private:
    float HandlePart() const;
    float PlaceOf(const PointerEvent& event) const; // A share of the bar.

    Ref<ScrollView> _view;
    float _grip = 0;
    float _start = 0;
};
}
