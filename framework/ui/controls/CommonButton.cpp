/*
 * Draws a button from its settings and thins out its clicks. A changed setting arrives in
 * SettingChanged and is shown by Refresh. A click passes the throttle and reaches OnClick, which
 * checks the limit, begins a rest and then tells the subscribers. TakeInput joins the two sides:
 * input is open only while the button is enabled and no rest is running.
 */
#include "framework/ui/controls/CommonButton.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/Timers.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"

namespace game
{
using namespace platform;
using QelExtensionMethod::IsNullOrEmpty;

FIELDS(CommonButton, sprCommonButton, sprMiddleButton, sprXLargeButton, colorYellowShadow, colorRedShadow,
       colorDefaultShadow, BTN_Common, IMG_Button, TXT_Button, ButtonType, ColorButton, TextButton,
       TextButtonDisabled, IsButtonEnable, SecondsBetweenClickOffset, AcceptableClickCount, CurrentClickCount)

void CommonButton::OnCreated()
{
    // Has to come before Refresh, which styles these labels.
    _labels = GetObject().GetAllInChildren<Label>(true);
    Refresh();
}

// What code has set on a new button counts from the first click on.
void CommonButton::OnFirstFrame()
{
    BTN_Common->Clicks()
        .ThrottleFirst(SecondsBetweenClickOffset)
        .Subscribe(*this, [this](Button*) { OnClick(); });
}

void CommonButton::SettingChanged()
{
    // Settings made before creation are only stored; OnCreated then shows them together.
    if (WasCreated())
        Refresh();
}

void CommonButton::Refresh()
{
    const bool enabled = IsButtonEnable;
    TakeInput();
    IMG_Button->sprite = GetButtonSprite(enabled);
    // The disabled text counts only beside a normal one: if TextButton is empty, the label is left
    // alone in both states.
    if (!IsNullOrEmpty(*TextButton))
        TXT_Button->text = enabled || IsNullOrEmpty(*TextButtonDisabled) ? *TextButton : *TextButtonDisabled;
    TXT_Button->style.Change([&](TextStyle& style) { style.color.a = enabled ? 1 : 0.8f; });
    for (Label* label : _labels)
        label->style.Change([&](TextStyle& style)
                            { style.outline = style.shadow = GetShadowColor(enabled); });
}

void CommonButton::TakeInput()
{
    BTN_Common->takesInput = IsButtonEnable && _rests == 0;
}

void CommonButton::OnClick()
{
    // With a limit of 2, the first two clicks find 0 and 1 and pass, and the third finds 2 and is
    // dropped. Without a limit nothing is counted.
    if (AcceptableClickCount > 0 && CurrentClickCount++ >= AcceptableClickCount)
        return;
    // Comes before the event, so the button is already deaf while the subscribers work.
    Rest();
    OnButtonClickEvent.Send(this);
}

void CommonButton::Rest()
{
    // A count and not a flag, because rests can overlap. With an offset of 1 second, rests begun
    // at 0 and 0.5 end at 1 and 1.5, and input opens only at 1.5.
    ++_rests;
    TakeInput();
    Timers::After(SecondsBetweenClickOffset, *this,
                  [this]
                  {
                      --_rests;
                      TakeInput();
                  });
}

Sprite CommonButton::GetButtonSprite(bool enabled) const
{
    const std::vector<Sprite>& sprites = GetSprites(ButtonType);
    // Colours start at 1, which leaves index 0 for the disabled look. A colour with no sprite in
    // the list falls back to that one too.
    const auto color = static_cast<size_t>(*ColorButton);
    if (enabled && color < sprites.size() && sprites[color])
        return sprites[color];
    return sprites.empty() ? Sprite() : sprites.front();
}

const std::vector<Sprite>& CommonButton::GetSprites(EType type) const
{
    switch (type)
    {
    case EType::Middle:
        return sprMiddleButton;
    case EType::XLarge:
        return sprXLargeButton;
    default:
        return sprCommonButton;
    }
}

const Color& CommonButton::GetShadowColor(bool enabled) const
{
    return enabled ? GetShadowColor(ColorButton) : colorDefaultShadow;
}

const Color& CommonButton::GetShadowColor(EColor color) const
{
    switch (color)
    {
    case EColor::Red:
        return colorRedShadow;
    case EColor::Yellow:
        return colorYellowShadow;
    // Green and Blue have no shadow colour of their own.
    default:
        return colorDefaultShadow;
    }
}
}
