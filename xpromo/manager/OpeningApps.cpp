// The way to another app: the app itself where it is installed, else its page in the store.
#include "platform/device/Browser.h"
#include "platform/device/InstalledApps.h"
#include "platform/device/Log.h"
#include "xpromo/helpers/Util.h"
#include "xpromo/manager/Manager.h"
#include "xpromo/manager/OpenUrlHelper.h"

namespace game::CrossPromotion
{
namespace
{
constexpr std::string_view STORE_PRODUCT = "?id="; // Only such pages can be told who has sent the player.

// An empty package id counts as a failed launch. So does an exception, which is logged and turned
// into false here, so that the caller can go on to its next choice.
bool LaunchPackage(const std::string& package)
try
{
    return !package.empty() && platform::InstalledApps::Current().Launch(package);
}
catch (const std::exception& error)
{
    platform::Log::Error(std::string("[exception]") + error.what());
    return false;
}
}

void Manager::GoToApp(int appID)
{
    if (!GetXpromoApp(appID))
        return;
    if (IsIos())
        return OpenURL_IOS(appID);
    const std::string market = GetMarketUrl_AOS(appID);
    // The order matters, as each step runs only if the one before has failed: the main package,
    // the package of the other market, then the store page. Without a store address none of them
    // is tried.
    if (!Util::IsNullOrEmpty(market) && !LaunchPackage(GetPackageId(appID, false)) &&
        !ExecAnotherMarketApp(appID))
        platform::Browser::Current().Open(market);
}

bool Manager::ExecAnotherMarketApp(int appID)
{
    return LaunchPackage(GetPackageId(appID, true));
}

void Manager::OpenURL_IOS(int appID)
{
    if (const auto app = GetXpromoApp(appID))
        OpenUrlHelper::OpenUrl(app->exec_url, app->apple_url + "?ct=xpromo_app_" + std::to_string(MyAppId()));
}

std::string Manager::GetMarketUrl_AOS(int inAppId) const
{
    const auto app = GetXpromoApp(inAppId);
    if (!app)
        return "";
    if (Market() == ANDROID_MARKET::ONE_STORE)
        return app->onestore_url;
    // The referrer is joined with "&", which needs a query that has already begun. For app 6,
    // "…?id=a.b" becomes "…?id=a.b&referrer=xpromo_app_6"; an address without "?id=" is returned
    // unchanged.
    const bool isProduct = app->google_url.find(STORE_PRODUCT) != std::string::npos;
    return app->google_url + (isProduct ? "&referrer=xpromo_app_" + std::to_string(MyAppId()) : "");
}

std::string Manager::GetPackageId(int inAppId, bool inIsAnotherMarket) const
{
    const auto app = GetXpromoApp(inAppId);
    if (!app)
        return "";
    return inIsAnotherMarket ? app->onestore_packageId : app->packageId;
}
}
