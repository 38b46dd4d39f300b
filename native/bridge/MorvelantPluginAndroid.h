#pragma once

#include "native/bridge/MorvelantPluginBase.h"
#include "native/bridge/MorvelantResponseHandler.h"
#include "native/bridge/NativePluginPort.h"

namespace game
{
// Answers come on a later frame.
class MorvelantPluginAndroid final : public MorvelantPluginBase
{
public:
    void request(const IQelNativeCall& call) override
    {
        _instance->sendMessageToNative(call.GetParamString());
    }
    std::string GetNetworkStatus() const override { return NativePluginPort::Current().getNetworkStatus(); }

private:
    const std::unique_ptr<AndroidPlugin> _instance = NativePluginPort::Current().createInstance(
        [](const std::string& json) { MorvelantResponseHandler::Instance().OnResponseCallback(json); });
};
}
