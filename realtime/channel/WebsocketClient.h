#pragma once

#include "platform/data/NamedEnum.h"
#include "platform/data/OrderedMap.h"
#include "platform/time/Routine.h"
#include "platform/time/RunningTime.h"
#include "platform/time/Task.h"
#include "realtime/channel/ChannelListeners.h"
#include "realtime/channel/ProfileData.h"
#include "realtime/channel/RealTimeAddress.h"
#include "realtime/channel/TokenStore.h"
#include "realtime/channel/TopicMembers.h"
#include "realtime/frame/ENetEvent.h"
#include "realtime/frame/MsgPacket.h"

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace platform
{
class WebSocket;
struct SocketEvent;
}

namespace game
{
struct PresenceEntry;

// The one connection to the realtime servers. Games against others and the guild's chat share it:
// each joins topics on it, and hears all that is said there.
//
//     client.SubscribeWebsocketEvent(*this);
//     co_await client.CO_Connect(RealTimeAddress::EType::QuickMatch);
//     client.JoinTopic(topic);
class WebsocketClient
{
public:
    using ENetEvent = game::ENetEvent;
    using ProfileData = game::ProfileData;
    using TokenStore = game::TokenStore;
    NAMED_MEMBER_ENUM(EStatus, int, UNKNOWN = -2, FAILED_CONNECTION, DISCONNECTED, CONNECTING, CONNECTED);

    // Whether each of them is switched on: keys of `systems`.
    static constexpr std::string_view KEY_QUICK_GAME_ENABLE = "quick_game_enable";
    static constexpr std::string_view KEY_FAMILY_GAME_ENABLE = "family_game_enable";
    static constexpr std::string_view KEY_FAMILY_CHAT_ENALBE = "family_chat_enable";
    static constexpr std::string_view TOPIC_CHAT_PREFIX = "chat:";
    static constexpr std::string_view TOPIC_GAME_PREFIX = "game:";

    static WebsocketClient& Instance();
    WebsocketClient();
    ~WebsocketClient();
    void Initialize() {} // Called so that the client exists early.

    // ---- The connection
    bool IsConnected() const;
    const TokenStore& Tokenizer() const { return _tokens; }
    const std::optional<RealTimeAddress>& Address() const { return _tokens.Address(); }

    // Ends when the connection stands, or can't be had; the player has been told then. A connection to
    // another server ends first. Who disconnects meanwhile takes back what was asked until then.
    platform::Routine CO_Connect(RealTimeAddress::EType type);
    // Everybody has heard OnDisconnected when it returns.
    void Disconnect();

    // ---- Listeners. One who subscribes again is still called once.
    void SubscribeWebsocketEvent(IWebsocketEvent& listener) { _listeners.Subscribe(listener); }
    void UnsubscribeWebsocketEvent(const IWebsocketEvent& listener) { _listeners.Unsubscribe(listener); }

    // ---- Topics. While there is no connection, nothing is sent.
    void SendPacket(std::optional<MsgMap> payload, const std::string& topic, ENetEvent event);
    // {"body": text, "name": the player's}. Answers the text; none for no event.
    std::optional<std::string> SendText(const std::string& text, const std::string& topic, ENetEvent event);
    // Subscribe before it: the first messages follow at once. When the server's side of the topic ends,
    // it is joined again until it is left.
    void JoinTopic(const std::string& topic);
    void LeaveTopic(const std::string& topic); // Nothing of it is heard from then on.
    int CurrentTopicCount() const;

    // ---- Who is there
    void AddOnlineId(const std::string& topic, const std::string& userId) { _members.Add(topic, userId); }
    void ClearOnlineId(const std::string& topic) { _members.RemoveTopic(topic); }
    std::vector<std::string> GetOnlineIdList(const std::string& topic) const { return _members.Ids(topic); }
    using IdTest = std::function<bool(const std::string& userId)>;
    int GetOnlineIdCount(const std::string& topic, const IdTest& test = {}) const;
    bool IsOnlineId(const std::string& topic, const std::string& userId) const;
    // As he was last seen, on whichever topic; none for who has left one.
    const WSPresenceUserData* TryGetSocketUserData(const std::string& userId) const;

    // What the connection brings, one message at a time.
    void Receive(const std::string& bytes);

    // ---- Given by the interface, not used by the game
    EStatus Status() const { return _status; }
    void RemoveOnlineId(const std::string& topic, const std::string& userId);
    platform::Routine WaitOnConnect();
    // These two give up after 3 s, silently: look afterwards whether it is so.
    platform::Routine CO_WaitForWebsocketServer();
    platform::Routine CO_WaitForJoinTopic(std::string topic);

    bool IsJoined(const std::string& topic) const;

private:
    struct Topic
    {
        bool isJoined = false;
        int endings = 0;    // How often the server has ended it since it was last heard of.
        bool rests = false; // Before it is joined again.
    };

    // ---- The connection (WebsocketClient.cpp)
    platform::Task<> Connect(RealTimeAddress::EType type);
    platform::Task<std::string> AskForToken();
    void Open(const std::string& server, const std::string& token);
    void Hear(const platform::SocketEvent& event);
    void GiveUp();
    void End(std::string_view words); // They begin the log line of a listener that fails.
    void LetGo();
    platform::Task<> KeepAlive();

    // ---- Topics (WebsocketTopics.cpp)
    void JoinAgain(const std::string& topic);
    platform::Task<> Co_JoinAgain(std::string topic, int endings);

    // ---- Messages (WebsocketMessages.cpp)
    void Dispatch(const MsgPacket& packet);
    void HearReply(const std::string& topic, const MsgMap& payload);
    void HearPresenceDiff(const std::string& topic, const MsgMap& payload);
    void HearPresenceState(const std::string& topic, const MsgMap& payload);
    void HearJoins(const std::string& topic, const MsgMap& members, int64_t time);
    void HearLeaves(const std::string& topic, const MsgMap& members, int64_t time);
    void Remember(const std::string& topic, const PresenceEntry& entry);

    EStatus _status = EStatus::DISCONNECTED;
    TokenStore _tokens;
    std::unique_ptr<platform::WebSocket> _socket;
    std::string _server; // The address of the present connection.
    std::optional<platform::RunningTime> _lastConnectTime;
    int _partings = 0;     // How often somebody has disconnected. Who connects gives up when it rises.
    bool _isHeard = false; // Something was heard since the last heartbeat.
    std::optional<platform::Task<>> _connecting;
    platform::TaskRun _tasks;

    ChannelListeners _listeners;
    platform::OrderedMap<std::string, Topic> _topics; // All that were joined and not left.
    TopicMembers _members;
    std::map<std::string, WSPresenceUserData> _userData;
};
}
