#include "framework/ui/text/UIGradient.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"

namespace game
{
using platform::Label;

FIELDS(UIGradient, gradient, GradientType, Offset)
FIELDS(UITextAnim, _text, _isReady, speed)

Label* UIGradient::GetGraphic() const
{
    return GetComponent<Label>();
}

void UIGradient::Apply()
{
    Label* label = WasCreated() ? GetGraphic() : nullptr;
    if (!label)
        return;
    platform::Gradient colors;
    if (IsActive())
    {
        colors = gradient;
        colors.horizontal = GradientType == Type::Horizontal;
        colors.offset = Offset;
    }
    label->style.Change([&](platform::TextStyle& style) { style.gradient = std::move(colors); });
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
    _text->Offset = next > END ? -END : next;
}
}
