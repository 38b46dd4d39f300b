/*
 * Tries an app's own scheme first and its store page second, from a temporary object that runs the
 * routine and destroys itself at the end.
 */
#include "xpromo/manager/OpenUrlHelper.h"

#include "platform/device/Browser.h"
#include "platform/device/InstalledApps.h"
#include "platform/time/Clock.h"

namespace game::CrossPromotion
{
namespace
{
constexpr double SURELY_LEFT = 5; // seconds
}

void OpenUrlHelper::OpenUrl(const std::string& exec_url, const std::string& market_url)
{
    auto& helper = platform::Object::Create("OpenUrlHelper").Add<OpenUrlHelper>();
    helper.StartRoutine(helper.Co_OpenUrl(exec_url, market_url));
}

platform::Routine OpenUrlHelper::Co_OpenUrl(std::string execUrl, std::string marketUrl)
{
    const double asked = platform::Clock::Current().Seconds();
    platform::InstalledApps::Current().OpenScheme(execUrl);
    co_await platform::NextFrame();
    // Little time gone means the game is still in front: after 0.02 seconds the store page opens,
    // after 8 it doesn't.
    if (platform::Clock::Current().Seconds() - asked < SURELY_LEFT)
        platform::Browser::Current().Open(marketUrl);
    co_await platform::NextFrame();
    GetObject().Destroy();
}
}
