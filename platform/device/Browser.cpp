#include "platform/device/Browser.h"

#include "platform/device/Log.h"
#include "platform/net/Url.h"

#include <SDL.h>

namespace platform
{
namespace
{
class DesktopBrowser final : public Browser
{
    // Starts xdg-open with the address as its only argument.
    bool Show(const std::string& address) override { return SDL_OpenURL(address.c_str()) == 0; }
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
