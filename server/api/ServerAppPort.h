#pragma once

#include "platform/device/Port.h"

#include <functional>
#include <string>

namespace game
{
// What the calls and their error handling need of the app around them.
class ServerAppPort : public platform::Port<ServerAppPort>
{
public:
    virtual std::string Country() const = 0; // The device's country.

    // True while the game goes to its title or ends.
    virtual bool IsLeaving() const = 0;
    virtual void GotoTitle() = 0;
    virtual void GotoMarket() = 0; // Opens the app's page in the store.
    virtual void Quit() = 0;
    virtual void AskToQuit() = 0;
    // The popup that tells of maintenance.
    virtual void ShowMaintenance(const std::string& text, std::function<void()> closed) = 0;
};
}
