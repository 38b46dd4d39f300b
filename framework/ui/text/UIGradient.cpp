/*
 * Hands the gradient settings to the label or else the picture on the same object, whenever one
 * changes or the component is switched on or off. The animation only moves Offset in each frame;
 * as that is a watched setting, writing it applies the colours anew.
 */
#include "framework/ui/text/UIGradient.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"

namespace game
{
using platform::Label;
using platform::Picture;
using platform::Widget;

FIELDS(UIGradient, gradient, GradientType, Offset)
FIELDS(UITextAnim, _text, _isReady, speed)

Widget* UIGradient::GetGraphic() const
{
    return GetComponent<Widget>();
}

void UIGradient::Apply()
{
    if (!WasCreated())
        return;
    // Stays at its default while the component is inactive, which takes the colours off again.
    platform::Gradient colors;
    if (IsActive())
    {
        colors = gradient;
        colors.horizontal = GradientType == Type::Horizontal;
        colors.offset = Offset;
    }
    if (auto* label = GetComponent<Label>())
        label->style.Change([&](platform::TextStyle& style) { style.gradient = std::move(colors); });
    else if (auto* picture = GetComponent<Picture>())
        picture->gradient = std::move(colors);
}

void UITextAnim::OnCreated()
{
    if (!_text)
        _text = GetComponent<UIGradient>();
}

void UITextAnim::SetAnim(float perFrame)
{
    speed = perFrame;
    _isReady = true;
}

void UITextAnim::OnFrame()
{
    constexpr float END = 1.5f;
    if (!_isReady || !_text || !_text->GetObject().IsActive())
        return;
    const float next = _text->Offset + speed;
    // Jumps back only beyond the end: at a speed of 0.5, 1 goes to 1.5 and then to -1.5.
    _text->Offset = next > END ? -END : next;
}
}
