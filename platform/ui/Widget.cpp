/*
 * Ties something drawn to its object's rectangle, which it finds or adds on first use, and passes
 * changed settings on to the layout.
 */
#include "platform/ui/Widget.h"

#include "platform/ui/Pointers.h"

namespace platform
{
UiRect& Widget::GetRect() const
{
    if (!_rect)
        _rect = &UiRect::On(GetObject());
    return *_rect;
}

void Widget::OnCreated()
{
    GetRect();
    Pointers::Current();
}

bool Widget::IsTouchedAt(Vec2 world) const
{
    return takesTouch && GetRect().Contains(world);
}

void Widget::SettingChanged()
{
    // Unlike GetRect, this adds no rectangle where there is none yet.
    if (UiRect* rect = UiRect::Of(GetObject()))
        rect->ContentChanged();
}
}
