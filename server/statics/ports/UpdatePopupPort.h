#pragma once

#include "platform/device/Port.h"

#include <functional>

namespace game
{
// How a player is told that the next stage can't be played yet.
class UpdatePopupPort : public platform::Port<UpdatePopupPort>
{
public:
    virtual void ShowComingSoon() = 0;
    // `agreed` is called when the popup was closed by its update button.
    virtual void AskForUpdate(std::function<void()> agreed) = 0;
    virtual void GotoMarket() = 0;
    virtual void Quit() = 0;
};
}
