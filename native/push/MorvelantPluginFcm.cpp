#include "native/push/MorvelantPluginFcm.h"

#include "framework/core/settings/BuildEnums.h"
#include "native/push/FcmPluginPort.h"
#include "platform/data/Format.h"
#include "platform/device/DeviceInfo.h"
#include "platform/device/Log.h"

namespace game
{
MorvelantPluginFcm::MorvelantPluginFcm()
{
    const auto kind = static_cast<EPlatformType>(platform::DeviceInfo::Current().kind);
    if (kind == EPlatformType::Android)
        _instance = FcmPluginPort::Current().createInstance();
    else
        platform::Log::Error(platform::Format(
            "MorvelantPluginFcm::MorvelantPluginFcm()-> platform {0} is not support.", kind));
}

void MorvelantPluginFcm::request(const QelAndroidFcmCall& call)
{
    if (_instance)
        _instance->sendMessageToNative(call.getParamString());
}
}
