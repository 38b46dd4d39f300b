#pragma once

#include "platform/device/Port.h"

namespace game
{
// The phone's back key, as the whole game uses it.
class BackKeyPort : public platform::Port<BackKeyPort>
{
public:
    // Whoever wants the key for himself switches it off meanwhile.
    virtual void Switch(bool isOn) {}
    virtual void ShowExitPopup() {} // Asks whether to quit the app.
};
}
