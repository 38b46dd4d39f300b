/*
 * Creates the push plugin on Android and passes it each call as JSON text. On other platforms it
 * logs an error and stays without an instance.
 */
#include "native/push/MorvelantPluginFcm.h"

#include "native/DevicePlatform.h"
#include "native/push/FcmPluginPort.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"

namespace game
{
MorvelantPluginFcm::MorvelantPluginFcm()
{
    const EPlatformType kind = DevicePlatform();
    if (kind == EPlatformType::Android)
        _instance = FcmPluginPort::Current().createInstance();
    else
        platform::Log::Error(platform::Format(
            "MorvelantPluginFcm::MorvelantPluginFcm()-> platform {0} is not support.", kind));
}

void MorvelantPluginFcm::request(const QelAndroidFcmCall& call)
{
    // Also null on Android if the port supplies no plugin; the call is then dropped.
    if (_instance)
        _instance->sendMessageToNative(call.getParamString());
}
}
