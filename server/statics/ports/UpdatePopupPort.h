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

    // He leaves the game for the store, if he agrees.
    static void OfferUpdate()
    {
        const auto leave = []
        {
            Current().GotoMarket();
            Current().Quit();
        };
        Current().AskForUpdate(leave);
    }
};
}
