/*
 * Answers a press with a sound and an animator trigger, and a release with the trigger back. The
 * button, toggle and animator are looked up once on creation, and each may be absent. The texts in
 * _textRects take over this object's scale in every late frame.
 */
#include "framework/ui/controls/ButtonEventPlayer.h"

#include "framework/ui/ports/UiSoundPort.h"
#include "platform/motion/Animator.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Toggle.h"

namespace game
{
using SoundData = ButtonEventPlayer::SoundData;
FIELDS(SoundData, groupName, clipName)
FIELDS(ButtonEventPlayer, _buttonSoundData, _textRects)

void ButtonEventPlayer::OnCreated()
{
    _animator = GetComponent<platform::Animator>();
    _button = GetComponent<platform::Button>();
    _toggle = GetComponent<platform::Toggle>();
}

void ButtonEventPlayer::OnDisabled()
{
    // Disabling can cut a press short, so the full size is restored here instead of by the
    // animator.
    GetObject().SetScale(1);
}

void ButtonEventPlayer::OnLateFrame()
{
    for (const auto& text : _textRects)
        if (text)
            text->SetScale(GetObject().Scale());
}

bool ButtonEventPlayer::IsUsable() const
{
    // A missing button or toggle forbids nothing; one that is there must be usable.
    return (!_button || _button->IsUsable()) && (!_toggle || _toggle->IsUsable());
}

void ButtonEventPlayer::OnPointerDown(const platform::PointerEvent&)
{
    if (!IsUsable())
        return;
    // Set only for an accepted press, so releasing an unusable button sends no "Normal".
    _isPressed = true;
    if (_animator)
        _animator->SetTrigger("Pressed");
    UiSoundPort::Current().Play(_buttonSoundData.clipName, _buttonSoundData.groupName);
}

// Springs back also when it was switched off under the finger: else it would stay pressed.
void ButtonEventPlayer::OnPointerUp(const platform::PointerEvent&)
{
    if (std::exchange(_isPressed, false) && _animator)
        _animator->SetTrigger("Normal");
}
}
