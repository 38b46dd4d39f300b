#pragma once

#include "native/bridge/MorvelantPluginBase.h"
#include "native/bridge/MorvelantResponseHandler.h"
#include "platform/device/NetworkState.h"

namespace game
{
// Answers every request with success and no data, before the request returns.
class MorvelantPluginForEditor final : public MorvelantPluginBase
{
public:
    void request(const IQelNativeCall& call) override
    {
        MorvelantResponseHandler::Instance().OnResponseCallback(
            R"({"action":)" + platform::JsonNode(call.GetAction()).ToText() +
            R"(,"error":false,"error_code":0,"error_msg":"empty","data":{}})");
    }
    std::string GetNetworkStatus() const override { return platform::NetworkState::Current().Status(); }
};
}
