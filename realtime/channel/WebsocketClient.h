#pragma once

#include "platform/data/NamedEnum.h"
#include "platform/time/Routine.h"
#include "realtime/channel/IWebsocketEvent.h"
#include "realtime/channel/ProfileData.h"
#include "realtime/channel/RealTimeAddress.h"
#include "realtime/channel/TokenStore.h"
#include "realtime/frame/ENetEvent.h"
#include "realtime/frame/MsgPacket.h"

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace game
{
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
    void Initialize() {} // so that it exists early

    // ---- The connection
    bool IsConnected() const; // also while it is being opened
    EStatus Status() const { return _status; }
    const TokenStore& Tokenizer() const { return _tokens; }
    const std::optional<RealTimeAddress>& Address() const { return _tokens.Address(); }

    // Over when the connection stands, or can't be had; the player has been told then.
    platform::Routine CO_Connect(RealTimeAddress::EType type);
    // Everybody hears OnDisconnected before it returns.
    void Disconnect();
    // These three give up silently: look afterwards whether it is so. The last two after 3 s.
    platform::Routine WaitOnConnect();
    platform::Routine CO_WaitForWebsocketServer();
    platform::Routine CO_WaitForJoinTopic(std::string topic);

    // ---- Listeners. One who subscribes again is still called once.
    void SubscribeWebsocketEvent(IWebsocketEvent& listener);
    void UnsubscribeWebsocketEvent(IWebsocketEvent& listener);

    // ---- Topics. While there is no connection, nothing is sent.
    void SendPacket(std::optional<MsgMap> payload, const std::string& topic, ENetEvent event);
    // {"body": text, "name": the player's}. Answers the text; none for no event.
    std::optional<std::string> SendText(const std::string& text, const std::string& topic, ENetEvent event);
    void JoinTopic(const std::string& topic);
    void LeaveTopic(const std::string& topic);
    bool IsJoined(const std::string& topic) const;
    int CurrentTopicCount() const;

    // ---- Who is there
    void AddOnlineId(const std::string& topic, const std::string& userId);
    void RemoveOnlineId(const std::string& topic, const std::string& userId);
    void ClearOnlineId(const std::string& topic);
    std::vector<std::string> GetOnlineIdList(const std::string& topic) const;
    using IdTest = std::function<bool(const std::string& userId)>;
    int GetOnlineIdCount(const std::string& topic, const IdTest& test = {}) const;
    bool IsOnlineId(const std::string& topic, const std::string& userId) const;
    // As he was last seen, on whichever topic; none for who is on none.
    const WSPresenceUserData* TryGetSocketUserData(const std::string& userId) const;

private:
    EStatus _status = EStatus::DISCONNECTED;
    TokenStore _tokens;
};
}
