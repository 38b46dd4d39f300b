#pragma once

#include "platform/ui/ScrollView.h"

namespace game
{
// A scroll view that also hears of the drags that begin on it but go across its axis, and so belong
// to a view around it, such as a pager.
class ScrollRectEx final : public platform::ScrollView
{
public:
    bool isDrag = false; // Set while a drag that began on it is under way, whoever moves.

    // Sent when such a drag ends.
    const platform::Stream<platform::PointerEvent>& OnScrollRectExEndDrag() const { return _endDrag; }

    bool OnDragBegin(const platform::PointerEvent& event) override;
    void OnDragEnd(const platform::PointerEvent& event) override;
    void OnDisabled() override;
    void OnLateFrame() override;

private:
    void TellEnd(const platform::PointerEvent& event);

    platform::Subject<platform::PointerEvent> _endDrag;
    bool routeToParent = false;
    platform::PointerEvent _routed;
};
}
