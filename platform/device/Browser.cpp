#include "platform/device/Browser.h"

#include "platform/device/Log.h"
#include "platform/net/Url.h"
#include "platform/scene/World.h"
#include "platform/time/Task.h"

#include <SDL.h>

namespace platform
{
namespace
{
// On a phone the game always loses the focus to the browser, and goes by its return. A desktop may open
// the page behind the window.
Task<> ReportAbsenceUnlessLeft()
{
    constexpr int STARTING_TIME = 1000; // milliseconds
    Delay starting(STARTING_TIME);
    while (World::Current().HasFocus() && !starting.Ready())
        co_await NextFrame();
    if (!World::Current().HasFocus())
        co_return;
    World::Current().SetFocus(false);
    World::Current().SetFocus(true);
}

class DesktopBrowser final : public Browser
{
    // Starts xdg-open with the address as its only argument.
    bool Show(const std::string& address) override
    {
        if (SDL_OpenURL(address.c_str()) != 0)
            return false;
        ReportAbsenceUnlessLeft();
        return true;
    }
};
}

bool Browser::Open(const std::string& address)
{
    const std::optional<Url> url = Url::Parse(address);
    if (!url || (url->scheme != "https" && url->scheme != "http"))
    {
        Log::Warning("Address refused: " + address);
        return false;
    }
    return Show(address);
}

ANSWERS(Browser, DesktopBrowser)
}
