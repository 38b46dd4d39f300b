#pragma once

#include "native/bridge/AndroidPlugin.h"
#include "platform/device/Port.h"

#include <functional>

namespace game
{
// The plugin's class on the app's Android side.
class NativePluginPort : public platform::Port<NativePluginPort>
{
public:
    using Receiver = std::function<void(const std::string& json)>;

    // The instance answers on the main thread and on a later frame, once for each awaited request. Of
    // its own accord it tells of a change of network and of a downloaded update.
    virtual std::unique_ptr<AndroidPlugin> createInstance(Receiver receiver) = 0;
    // Answers at once: "MOBILE", "WIFI" or "NOT_CONNECTED".
    virtual std::string getNetworkStatus() const = 0;
};
}
