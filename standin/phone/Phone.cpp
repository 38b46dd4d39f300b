/*
 * Registers the phone's side of three native ports, so that the game's calls reach PhonePlugin,
 * PushService and a plain FcmPluginPort.
 */
#include "standin/phone/Phone.h"

#include "native/push/FcmPluginPort.h"
#include "platform/device/NetworkState.h"
#include "standin/phone/PhonePlugin.h"
#include "standin/phone/PushService.h"

namespace standin
{
namespace
{
class PhonePluginClass final : public game::NativePluginPort
{
public:
    std::unique_ptr<game::AndroidPlugin> createInstance(Receiver receiver) override
    {
        // Each call makes a new plugin, which takes over the receiver that its answers and news go
        // to.
        return std::make_unique<PhonePlugin>(std::move(receiver));
    }
    std::string getNetworkStatus() const override { return platform::NetworkState::Current().Status(); }
};
}

void UsePhone()
{
    game::NativePluginPort::Use(std::make_shared<PhonePluginClass>());
    game::PushServicePort::Use(std::make_shared<PushService>());
    game::FcmPluginPort::Use(std::make_shared<game::FcmPluginPort>()); // The phone comes without that plugin.
}
}
