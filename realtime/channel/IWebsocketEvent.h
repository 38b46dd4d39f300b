#pragma once

#include "realtime/records/WSPresenceUserData.h"
#include "realtime/records/WSShout.h"
#include "realtime/records/guild/WSCreateGameData.h"
#include "realtime/records/guild/WSLastChatData.h"
#include "realtime/records/versus/WSBattleData.h"

#include <memory>
#include <string>
#include <vector>

namespace game
{
// Who listens to the realtime channel (WebsocketClient::SubscribeWebsocketEvent). He hears the
// messages of all topics, one after the other, on the main thread, and may subscribe, unsubscribe,
// join, leave and disconnect while he does.
class IWebsocketEvent
{
public:
    IWebsocketEvent() = default;
    IWebsocketEvent(const IWebsocketEvent&) = delete;
    IWebsocketEvent& operator=(const IWebsocketEvent&) = delete;
    virtual ~IWebsocketEvent() = default;

    virtual void OnJoin(const std::string& topic, const WSPresenceUserData& member) {}
    virtual void OnJoinSuccess(const std::string& topic) {}
    virtual void OnJoinFailed(const std::string& topic) {}
    // Called before a topic is joined again that the server had ended. Nobody has heard what was said since.
    // Who leaves it now stays away.
    virtual void OnJoinAgain(const std::string& topic) {}
    virtual void OnLeave(const std::string& topic, const WSPresenceUserData& member) {}
    virtual void OnShout(const std::string& topic, const WSShout& shout) {}
    virtual void OnPresenceState(const std::string& topic, const std::vector<WSPresenceUserData>& members) {}
    virtual void OnConnected() {}
    virtual void OnError(const std::string& message) {}
    virtual void OnDisconnected() {} // Called once for each connection that was lost or ended.
    virtual void OnLastChat(const std::string& topic, const WSLastChatData& history) {}
    virtual void OnGameCreated(const std::string& topic, const WSCreateGameData& game) {}
    virtual void OnBattle(const std::string& topic, const WSBattleData& action) {} // Brings emojis, too.
    virtual void OnMessageReceived() {} // Called before each message, whatever it is.
    virtual void OnNewGameStatus(const std::string& topic, const WSShoutFriendlyStatusUpdate& status) {}

private:
    friend class ChannelListeners;
    // They hold it weakly, so a listener that has gone hears nothing more.
    std::shared_ptr<IWebsocketEvent> _self{this, [](IWebsocketEvent*) {}};
};
}
