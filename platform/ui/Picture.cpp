/*
 * Draws a sprite, or a plain box, in the way that the mode and the sprite's borders call for.
 * Frame first works out the rectangle, which differs from the widget's own only for FITTED and
 * COVERING; Draw then picks the painter's call.
 */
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

Rect Picture::Frame() const
{
    const Sprite& shown = sprite;
    const Rect area = GetRect().Area();
    if (!shown || (mode != Mode::FITTED && mode != Mode::COVERING))
        return area;
    // The scales that fill the width and the height. A sprite of 50 by 50 in 200 by 100 has 4 and
    // 2: fitted it is 100 by 100, covering 200 by 200.
    const auto [less, more] = std::minmax({area.width / shown.Size().x, area.height / shown.Size().y});
    return Rect::Around(area.Center(), shown.Size() * (mode == Mode::FITTED ? less : more));
}

void Picture::Draw(Painter& painter)
{
    const Sprite& shown = sprite;
    if (!shown && !showsBox)
        return;
    const Rect frame = Frame();
    painter.SetGradient(gradient.IsEmpty() ? nullptr : &gradient, frame);
    if (!shown)
        painter.DrawBox(frame);
    else if (mode == Mode::FILLED)
        painter.DrawFilled(shown, frame, fill);
    else if (mode == Mode::STRETCHED && shown.Border() != Border{})
        painter.DrawSliced(shown, frame);
    else
        painter.DrawSprite(shown, frame);
    // The painter goes on to other widgets, which would otherwise take on this gradient.
    painter.SetGradient(nullptr);
}
}
