/*
 * Tells whether the device is online, by the native extension's status, and can hold up a routine
 * until it is. While waiting, it looks at short intervals and shows an offline alert, which
 * returns some time after the player has closed it.
 */
#include "native/NetworkHelper.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupSimple.h"
#include "native/MorvelantNativeExtension.h"
#include "platform/device/NetworkState.h"

namespace game::NetworkHelper
{
namespace
{
constexpr float LOOK_INTERVAL = 0.1f;
constexpr float ALERT_INTERVAL = 3;
// Taking the interval from infinity leaves infinity, so no second alert comes while one is open.
constexpr float WHILE_SHOWN = std::numeric_limits<float>::infinity();
}

std::string GetNetworkStatus()
{
    return MorvelantNativeExtension::Instance().GetNetworkStatus();
}

bool IsOnline()
{
    return GetNetworkStatus() != platform::NetworkState::NOT_CONNECTED;
}

platform::Routine Co_WaitForOnline()
{
    // Starts at zero, so the first alert comes at once.
    const auto untilAlert = std::make_shared<float>(0); // The alert may outlive this routine.
    for (; !IsOnline(); *untilAlert -= LOOK_INTERVAL)
    {
        if (*untilAlert <= 0)
        {
            *untilAlert = WHILE_SHOWN;
            // Closing the alert sets the count to 3, and at 0.1 a look the next one comes after
            // about 30 looks offline.
            PopupSimple::Alert({ProjectExtensions::Locale("E_OFFLINE"), EAlertPicture::Offline}, {},
                               [untilAlert](const HashtablePtr&) { *untilAlert = ALERT_INTERVAL; });
        }
        co_await platform::Seconds(LOOK_INTERVAL);
    }
    // Is also reached at once, without any wait, if the device was online from the start.
    if (auto* alert = PopupManager::Instance().GetPopup<PopupSimple>())
        alert->Close();
}
}
