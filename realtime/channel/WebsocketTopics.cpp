// What the client sends, and the topics it is on.
#include "account/profile/PlayersOwn.h"
#include "native/NetworkHelper.h"
#include "platform/net/WebSocket.h"
#include "realtime/channel/WebsocketClient.h"
#include "realtime/frame/MsgPacketFormatter.h"

namespace game
{
using platform::Task;

namespace
{
constexpr int LONGEST_REJOIN_WAIT = 30; // seconds

// 1, 2, 4 seconds and so on.
int WaitBeforeJoin(int attempt)
{
    // The attempt has to be at least 1, as JoinAgain's count ensures, or the shift would be
    // negative. Attempt 1 gives 1 s, 5 gives 16 s, and from 6 on it is 30 s.
    return attempt > 5 ? LONGEST_REJOIN_WAIT : 1 << (attempt - 1);
}
}

void WebsocketClient::SendPacket(std::optional<MsgMap> payload, const std::string& topic, ENetEvent event)
{
    if (!_socket || !NetworkHelper::IsOnline())
        return;
    MsgPacket packet;
    packet.Topic = topic;
    packet.Event = platform::EnumName(event);
    packet.Message = std::move(payload);
    _socket->SendBinary(MsgPacketFormatter::Serialize(packet));
}

std::optional<std::string> WebsocketClient::SendText(const std::string& text, const std::string& topic,
                                                     ENetEvent event)
{
    if (event == ENetEvent::none)
        return std::nullopt;
    SendPacket(Payload({{"body", text}, {"name", PlayersOwnName()}}), topic, event);
    // The text is returned even if SendPacket had no connection and sent nothing.
    return text;
}

void WebsocketClient::JoinTopic(const std::string& topic)
{
    // The entry must exist before the server answers, or Receive would drop the reply. For a topic
    // known already, the 0 calls off a waiting rejoin.
    _topics[topic].endings = 0;
    _listeners.NoteJoin();
    SendPacket(std::nullopt, topic, ENetEvent::phx_join);
}

void WebsocketClient::LeaveTopic(const std::string& topic)
{
    // Without the entry, later messages are dropped and a waiting rejoin gives up. What is known
    // of the users in `_userData` stays.
    _topics.Remove(topic);
    _members.RemoveTopic(topic);
    SendPacket(std::nullopt, topic, ENetEvent::phx_leave);
}

bool WebsocketClient::IsJoined(const std::string& topic) const
{
    const Topic* found = _topics.Find(topic);
    return found && found->isJoined;
}

int WebsocketClient::CurrentTopicCount() const
{
    return static_cast<int>(
        std::ranges::count_if(_topics, [](const auto& topic) { return topic.second.isJoined; }));
}

// The server's side of the topic has ended while the connection lives.
void WebsocketClient::JoinAgain(const std::string& topic)
{
    _members.RemoveTopic(topic);
    Topic& ended = _topics[topic];
    ended.isJoined = false;
    // While this is true, an error reply starts no second wait.
    ended.rests = true;
    ++ended.endings;
    _tasks.Start([&] { return Co_JoinAgain(topic, ended.endings); });
}

// The topic is taken by value because the caller's string may be gone when the wait is over.
Task<> WebsocketClient::Co_JoinAgain(std::string topic, int endings)
{
    co_await platform::Delay(1000 * WaitBeforeJoin(endings));
    // Looked up only after the wait, since the entry may have been removed or replaced meanwhile.
    // The number tells whether this wait is still the latest one.
    Topic* ended = _topics.Find(topic);
    if (!ended || ended->endings != endings) // The topic was left, or is heard of again.
        co_return;
    // Cleared before the join is sent, so that an error in answer to it counts as a new ending.
    ended->rests = false;
    _listeners.Raise(&IWebsocketEvent::OnJoinAgain, topic);
    if (_topics.Contains(topic)) // A listener may have left it.
        SendPacket(std::nullopt, topic, ENetEvent::phx_join);
}

void WebsocketClient::RemoveOnlineId(const std::string& topic, const std::string& userId)
{
    _members.RemoveUser(topic, userId);
}

int WebsocketClient::GetOnlineIdCount(const std::string& topic, const IdTest& test) const
{
    const std::vector<std::string> ids = _members.Ids(topic);
    // An empty test counts everybody.
    return static_cast<int>(test ? std::ranges::count_if(ids, test) : std::ssize(ids));
}

bool WebsocketClient::IsOnlineId(const std::string& topic, const std::string& userId) const
{
    return _members.Has(topic, userId);
}

const WSPresenceUserData* WebsocketClient::TryGetSocketUserData(const std::string& userId) const
{
    const auto found = _userData.find(userId);
    // Points into the map: it holds until the user's entry is erased, and a newer record changes
    // what it shows.
    return found == _userData.end() ? nullptr : &found->second;
}
}
