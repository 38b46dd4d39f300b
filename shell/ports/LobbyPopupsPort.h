#pragma once

#include "platform/device/Port.h"

namespace game
{
// The popups behind the buttons of the top bar. Each opens unless it is open already.
class LobbyPopupsPort : public platform::Port<LobbyPopupsPort>
{
public:
    virtual void ShowMail() {}
    virtual void ShowSettings() {}
    virtual void ShowHeartLack() {}
};
}
