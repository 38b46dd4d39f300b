#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/ui/PointerHandlers.h"

#include <string>
#include <vector>

namespace platform
{
class Animator;
class Button;
class Toggle;
}

namespace game
{
// Lets a button or toggle be felt: it sounds and sinks in when it is pressed, and springs back. The
// animator beside it gets the triggers "Pressed" and "Normal".
class ButtonEventPlayer final : public QELBehaviour, public platform::PressHandler
{
public:
    struct SoundData
    {
        std::string groupName = "sfx";
        std::string clipName = "sfx_button";
    };

    void OnCreated() override;
    void OnDisabled() override;
    void OnLateFrame() override;
    void OnPointerDown(const platform::PointerEvent& event) override;
    void OnPointerUp(const platform::PointerEvent& event) override;

    SoundData _buttonSoundData;
    std::vector<platform::Ref<platform::Object>> _textRects; // These lie elsewhere and shrink along.

private:
    bool IsUsable() const;

    platform::Animator* _animator = nullptr;
    platform::Button* _button = nullptr;
    platform::Toggle* _toggle = nullptr;
    bool _isPressed = false;
};
}
