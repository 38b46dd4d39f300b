/*
 * Turns press and hover events into scale changes, all measured from the scale kept in OnCreated.
 */
#include "services/agegate/AgeGateUI_ButtonScaler.h"

#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(AgeGateUI_ButtonScaler, _button, _useAni, _scale, _playTime)

void AgeGateUI_ButtonScaler::OnCreated()
{
    if (!_button)
        _button = GetObject().GetInChildren<platform::Button>(true);
    // Keeps the button's own press effect from adding to this one.
    if (_button)
        _button->pressedScale = 1;
    _orgScale = GetObject().Scale();
}

void AgeGateUI_ButtonScaler::OnPointerDown(const platform::PointerEvent& event)
{
    _isPressed = true;
    Scale(1, _scale);
}

void AgeGateUI_ButtonScaler::OnPointerUp(const platform::PointerEvent& event)
{
    // Scale does nothing unless pressed, so the flag is cleared only afterwards.
    Scale(_scale, 1);
    _isPressed = false;
}

void AgeGateUI_ButtonScaler::Scale(float from, float to)
{
    if (!_isPressed || !_button || !_button->IsUsable())
        return;
    StopAniCo();
    platform::Object& button = _button->GetObject();
    // With animation this sets the start value, without it the final one.
    button.SetScale(_orgScale * (_useAni ? from : to));
    if (_useAni)
        _aniCo = platform::Tween::Scale(button, _orgScale * to, _playTime).SetEase(platform::Ease::LINEAR);
}
}
