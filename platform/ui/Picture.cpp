#include "platform/ui/Picture.h"

#include "platform/motion/Property.h"
#include "platform/scene/template/Fields.h"

namespace platform
{
FIELDS(Fill, method, from, clockwise, amount)
FIELDS(Picture, sprite, mode, fill, showsBox, takesTouch)

const PropertyOf<Picture, &Picture::FillAmount, &Picture::SetFillAmount> FILL("fill");

void Picture::SetFillAmount(float amount)
{
    mode = Mode::FILLED;
    fill.amount = std::clamp(amount, 0.f, 1.f);
}

void Picture::SetNativeSize()
{
    GetRect().SetSize(sprite->Size());
}

float Picture::PreferredSize(int axis) const
{
    return Along(sprite->Size(), axis);
}

void Picture::Draw(Painter& painter)
{
    const Sprite& shown = sprite;
    const Rect area = GetRect().Area();
    if (!shown)
    {
        if (showsBox)
            painter.DrawBox(area);
    }
    else if (mode == Mode::FILLED)
        painter.DrawFilled(shown, area, fill);
    else if (mode == Mode::FITTED || mode == Mode::COVERING)
    {
        const auto [less, more] = std::minmax({area.width / shown.Size().x, area.height / shown.Size().y});
        const Vec2 size = shown.Size() * (mode == Mode::FITTED ? less : more);
        painter.DrawSprite(shown, Rect::Around(area.Center(), size));
    }
    else if (shown.Border() != Border{})
        painter.DrawSliced(shown, area);
    else
        painter.DrawSprite(shown, area);
}
}
