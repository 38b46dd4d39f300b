#include "realtime/channel/WebsocketClient.h"

#include "platform/scene/Global.h"

namespace game
{
WebsocketClient& WebsocketClient::Instance()
{
    static platform::Global<WebsocketClient> instance;
    return *instance;
}

bool WebsocketClient::IsConnected() const
{
    return false;
}

platform::Routine WebsocketClient::CO_Connect(RealTimeAddress::EType type)
{
    co_return;
}

void WebsocketClient::JoinTopic(const std::string& topic) {}
}
