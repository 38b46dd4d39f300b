#include "framework/ui/lists/ScrollRectEx.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/Pointers.h"

namespace game
{
using platform::PointerEvent;

FIELDS(ScrollRectEx)

// A drag that it doesn't take goes on to the views above.
bool ScrollRectEx::OnDragBegin(const PointerEvent& event)
{
    isDrag = true;
    routeToParent = !ScrollView::OnDragBegin(event);
    _routed = event;
    return !routeToParent;
}

void ScrollRectEx::OnDragEnd(const PointerEvent& event)
{
    ScrollView::OnDragEnd(event);
    TellEnd(event);
}

void ScrollRectEx::OnDisabled()
{
    ScrollView::OnDisabled();
    isDrag = routeToParent = false;
}

// Nobody tells it of the end of a drag that others have.
void ScrollRectEx::OnLateFrame()
{
    ScrollView::OnLateFrame();
    if (!routeToParent)
        return;
    if (const PointerEvent* event = platform::Pointers::Current().Find(_routed.finger))
        _routed = *event;
    else
        TellEnd(_routed);
}

void ScrollRectEx::TellEnd(const PointerEvent& event)
{
    isDrag = routeToParent = false;
    _endDrag.Send(event);
}
}
