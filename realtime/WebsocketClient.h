#pragma once

#include "platform/scene/Global.h"
#include "platform/time/Routine.h"
#include "realtime/RealTimeAddress.h"

#include <string>

namespace game
{
// The one connection to the realtime servers. It is never opened.
class WebsocketClient
{
public:
    static WebsocketClient& Instance()
    {
        static platform::Global<WebsocketClient> instance;
        return *instance;
    }

    void Initialize() {}

    bool IsConnected() const { return false; }
    // Over when it is connected, or has given up.
    platform::Routine CO_Connect(RealTimeAddress::EType type) { co_return; }
    void JoinTopic(const std::string& topic) {}
};
}
