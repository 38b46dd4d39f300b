#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/draw/pictures/Sprite.h"

namespace platform
{
class Picture;
}

namespace game
{
// A picture with two states. Nothing is drawn for a state without sprite.
class ToggleUI : public QELBehaviour
{
public:
    bool IsOn = false;

    virtual void SetOn(bool on);
    virtual void On();
    virtual void Off();

    void OnCreated() override { SetOn(IsOn); }

private:
    void Show(bool on, const platform::Sprite& sprite);

    platform::Ref<platform::Picture> _graphic;
    platform::Sprite _imgOn;
    platform::Sprite _imgOff;
};
}
