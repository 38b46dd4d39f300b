#pragma once

#include "native/bridge/AndroidPlugin.h"
#include "platform/device/Port.h"

namespace game
{
// The push plugin's class on the app's Android side. Its instance answers to MorvelantFcmHandler.
class FcmPluginPort : public platform::Port<FcmPluginPort>
{
public:
    // Null in an app that comes without the plugin.
    virtual std::unique_ptr<AndroidPlugin> createInstance() { return nullptr; }
};
}
