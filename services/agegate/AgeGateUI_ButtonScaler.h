/*
 * Press and hover events share one pressed flag and one tween, so a new movement replaces the one
 * still running.
 */
#pragma once

#include "platform/motion/Tween.h"
#include "platform/ui/Button.h"

namespace game
{
// Lets the button on its object, or the first below, swell while a finger rests on it.
class AgeGateUI_ButtonScaler final : public platform::Behaviour,
                                     public platform::PressHandler,
                                     public platform::HoverHandler
{
public:
    void StopAniCo() { _aniCo.Kill(); }

    void OnCreated() override;
    void OnPointerDown(const platform::PointerEvent& event) override;
    void OnPointerUp(const platform::PointerEvent& event) override;
    // Counts only while pressed: a finger that slides off shrinks the button, and one that slides
    // back swells it again.
    void OnPointerEnter(const platform::PointerEvent& event) override { Scale(1, _scale); }
    void OnPointerExit(const platform::PointerEvent& event) override { Scale(_scale, 1); }

private:
    void Scale(float from, float to);

    platform::OptionalRef<platform::Button> _button;
    bool _useAni = true;
    // A factor on _orgScale: 1.1 is a tenth larger.
    float _scale = 1.1f;
    float _playTime = 0.1f;

    platform::Vec2 _orgScale{1, 1};
    bool _isPressed = false;
    platform::Tween _aniCo;
};
}
