#pragma once

#include "platform/scene/Global.h"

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
};
}
