/*
 * Opens the bridge to the phone with the main activity's name from the settings, and answers the
 * bridge's question about the market from the build's audience. Once the bridge has answered, a
 * task posted to the main thread cancels the local notifications.
 */
#include "app/PhoneStart.h"

#include "native/DevicePlatform.h"
#include "native/MorvelantNativeExtension.h"
#include "native/NativeSettings.h"
#include "native/reminders/MarketPort.h"
#include "platform/time/MainThread.h"
#include "server/statics/table/Audience.h"

namespace game
{
namespace
{
// The market is looked up at each call, so the answer follows the audience table.
class MarketOfThisBuild final : public MarketPort
{
public:
    std::string marketId() const override { return ServerStatics::Audience::OfThisBuild().market; }
};
}

ANSWERS(MarketPort, MarketOfThisBuild)

void StartPhone()
{
    // Not from inside the answer's callback, where the bridge refuses all requests.
    const auto cancelReminders = [](bool)
    {
        platform::MainThread::Post([]
                                   { MorvelantNativeExtension::Instance().CancelLocalNotificationAll({}); });
    };
    MorvelantNativeExtension::Instance().Initialize(cancelReminders, NativeSettings::Instance().mainActivity,
                                                    DevicePlatform());
}
}
