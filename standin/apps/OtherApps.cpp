/*
 * Opens AppScreen both for an app that the game launches and for its page in the store. Launching
 * needs the app to be installed, whereas the page opens for whichever package the address names.
 */
#include "standin/apps/OtherApps.h"

#include "platform/device/Browser.h"
#include "platform/device/InstalledApps.h"
#include "platform/net/HttpForm.h"
#include "platform/net/Url.h"
#include "standin/apps/AppScreen.h"
#include "standin/phone/PhoneSettings.h"

namespace standin
{
using namespace platform;

namespace
{
constexpr std::string_view APP_PAGES = "apps.example.com";

struct AppsOfPhone final : InstalledApps
{
    bool Launch(const std::string& package) override
    {
        if (std::ranges::count(PhoneSettings::Load().installedApps, package) == 0)
            return false;
        AppScreen::Open(package);
        return true;
    }
};

// Shows the store's pages itself, and leaves all others to the browser that was there before.
class StoreBrowser final : public Browser
{
public:
    explicit StoreBrowser(std::shared_ptr<Browser> others) : _others(std::move(others)) {}

private:
    bool Show(const std::string& address) override
    {
        const std::optional<Url> url = Url::Parse(address);
        // Addresses that can't be parsed go to the other browser as well.
        if (!url || url->host != APP_PAGES)
            return _others->Open(address);
        // Takes what follows the question mark: "/details?id=abc" gives "id=abc". Without one,
        // find returns npos, adding 1 wraps to 0, and the whole target is decoded.
        const HttpForm query = DecodeForm(std::string_view(url->target).substr(url->target.find('?') + 1));
        const std::string* package = FindField(query, "id");
        if (!package)
            return false;
        AppScreen::Open(*package);
        return true;
    }

    std::shared_ptr<Browser> _others;
};
}

void UseOtherApps()
{
    InstalledApps::Use(std::make_shared<AppsOfPhone>());
    // The browser in use is fetched before the new one replaces it, so it can be wrapped.
    Browser::Use(std::make_shared<StoreBrowser>(Browser::Share()));
}
}
