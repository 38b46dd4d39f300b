#pragma once

#include "native/messages/IQelNativeCall.h"

namespace game
{
// Takes requests for one platform. Its answers go to MorvelantResponseHandler::OnResponseCallback.
class MorvelantPluginBase
{
public:
    virtual ~MorvelantPluginBase() = default;

    virtual void request(const IQelNativeCall& call) = 0;
    virtual std::string GetNetworkStatus() const = 0;
};
}
