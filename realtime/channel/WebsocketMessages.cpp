// What the client hears.
#include "account/profile/PlayersOwn.h"
#include "realtime/channel/PresenceEntry.h"
#include "realtime/channel/WebsocketClient.h"
#include "realtime/frame/MsgPacketFormatter.h"
#include "realtime/frame/PacketMessageExtension.h"

namespace game
{
using namespace PacketMessageExtension;

namespace
{
// None for what is no frame.
std::optional<MsgPacket> DecodeFrame(const std::string& bytes)
{
    // Only MsgPacketError is caught here. Bytes that can't be read are logged and become nullopt,
    // which Receive drops; another exception goes on to the caller.
    try
    {
        return MsgPacketFormatter::Deserialize(bytes);
    }
    catch (const MsgPacketError& error)
    {
        platform::Log::Error(error.what());
        return std::nullopt;
    }
}
}

void WebsocketClient::Receive(const std::string& bytes)
{
    // Set before decoding, so that bytes that are no frame, or a message for a topic that was
    // left, still count as something heard.
    _isHeard = true;
    _listeners.Raise(&IWebsocketEvent::OnMessageReceived);
    const std::optional<MsgPacket> packet = DecodeFrame(bytes);
    if (packet && _topics.Contains(packet->Topic)) // Late messages of a topic that was left are dropped.
        platform::Guarded(*this, "Dispatch", [&] { Dispatch(*packet); });
}

// An event name that ENetEvent doesn't have becomes none and ends in the default branch.
void WebsocketClient::Dispatch(const MsgPacket& packet)
{
    const std::string& topic = packet.Topic;
    const ENetEvent event = platform::EnumValue<ENetEvent>(packet.Event).value_or(ENetEvent::none);
    // Tested before the payload, because an ending counts even when it brings none; the events
    // below are dropped without one.
    if (event == ENetEvent::phx_error || event == ENetEvent::phx_close)
        return JoinAgain(topic);
    if (!packet.Message || packet.Message->IsEmpty())
        return;

    const MsgMap& payload = *packet.Message;
    // A payload from which no record can be read reaches no listener.
    const auto tell = [&](auto callback, const auto& record)
    {
        if (record)
            _listeners.Raise(callback, topic, *record);
    };
    switch (event)
    {
    case ENetEvent::phx_reply:
        return HearReply(topic, payload);
    case ENetEvent::presence_diff:
        return HearPresenceDiff(topic, payload);
    case ENetEvent::presence_state:
        return HearPresenceState(topic, payload);
    case ENetEvent::last_chat:
        return tell(&IWebsocketEvent::OnLastChat, WSLastChatData::Create(payload));
    case ENetEvent::shout:
        return tell(&IWebsocketEvent::OnShout, ReadShout(payload));
    case ENetEvent::create_game:
        return tell(&IWebsocketEvent::OnGameCreated, WSCreateGameData::Create(payload));
    case ENetEvent::new_game_status:
        return tell(&IWebsocketEvent::OnNewGameStatus, WSShoutFriendlyStatusUpdate::Create(payload));
    case ENetEvent::battle:
    case ENetEvent::chat:
        return tell(&IWebsocketEvent::OnBattle, WSBattleData::Create(payload));
    default:
        return;
    }
}

// A reply isn't matched to the packet it answers: status and topic alone decide.
void WebsocketClient::HearReply(const std::string& topic, const MsgMap& payload)
{
    const std::string status = GetString(payload, "status");
    const MsgMap* response = GetMap(payload, "response");
    if (status == "ok")
    {
        // Receive has just found the topic, so this adds no entry. The 0 also stops a rejoin that
        // is waiting: Co_JoinAgain started with 2 finds 0 and returns.
        _topics[topic].endings = 0;
        if (response && GetString(*response, "reply") == "joined game channel")
            _listeners.Raise(&IWebsocketEvent::OnJoinSuccess, topic);
        return;
    }
    if (status != "error")
        return;
    // An error after an ending means that the rejoin was refused. It counts as another ending, so
    // the wait grows: endings go from 1 to 2, and the next try comes after 2 s instead of 1 s.
    if (const Topic& known = _topics[topic]; known.endings > 0)
    {
        if (!known.rests) // Else it answers what he has said meanwhile.
            JoinAgain(topic);
    }
    else if (response && GetString(*response, "reason") == "join crashed")
    {
        // Removed before the listeners are told, so that one who joins again in OnJoinFailed keeps
        // his new entry.
        _topics.Remove(topic);
        _listeners.Raise(&IWebsocketEvent::OnJoinFailed, topic);
    }
}

// When one of the two fails, the other counts all the same.
void WebsocketClient::HearPresenceDiff(const std::string& topic, const MsgMap& payload)
{
    // Joins are handled before leaves. If a user's reference A is replaced by B in one diff, B is
    // added first, so he is still there when A goes and no OnLeave is raised.
    const int64_t time = GetLong(payload, "tm");
    if (const MsgMap* joins = GetMap(payload, "joins"))
        platform::Guarded(*this, "HearJoins", [&] { HearJoins(topic, *joins, time); });
    if (const MsgMap* leaves = GetMap(payload, "leaves"))
        platform::Guarded(*this, "HearLeaves", [&] { HearLeaves(topic, *leaves, time); });
}

void WebsocketClient::HearJoins(const std::string& topic, const MsgMap& members, int64_t time)
{
    for (const auto& [id, said] : members)
    {
        const std::optional<PresenceEntry> entry =
            PresenceEntry::Read(id, said, time, WSPresenceUserData::EType::Join);
        // Looked up anew for each member, since OnJoin lets listeners change `_topics`. Anybody's
        // join marks the topic as joined; the assignment below also sets endings to 0 and rests to
        // false, which ends a waiting rejoin.
        Topic* joined = _topics.Find(topic);
        if (!joined) // A listener has left the topic meanwhile.
            return;
        if (!entry)
            continue;
        *joined = {.isJoined = true};
        // Stored before OnJoin, so that a listener who asks for the member finds him online.
        Remember(topic, *entry);
        _listeners.Raise(&IWebsocketEvent::OnJoin, topic, entry->member);
    }
}

void WebsocketClient::HearLeaves(const std::string& topic, const MsgMap& members, int64_t time)
{
    for (const auto& [id, said] : members)
    {
        const std::optional<PresenceEntry> entry =
            PresenceEntry::Read(id, said, time, WSPresenceUserData::EType::Leave);
        Topic* left = _topics.Find(topic);
        if (!left)
            return;
        if (!entry)
            continue;
        // A user is there as long as one reference is left. With references a and b, a leave for a
        // alone changes nothing for the listeners; when b goes too, OnLeave follows.
        for (const std::string& reference : entry->references)
            _members.RemoveEntry(topic, id, reference);
        if (_members.Has(topic, id))
            continue;
        if (id == PlayersOwnId())
            left->isJoined = false;
        // Erased under the map's key, while Remember stores under the member's user_id, so the two
        // have to agree. In OnLeave, TryGetSocketUserData no longer finds him; the listener gets
        // the record itself.
        _userData.erase(id);
        _listeners.Raise(&IWebsocketEvent::OnLeave, topic, entry->member);
    }
}

void WebsocketClient::HearPresenceState(const std::string& topic, const MsgMap& payload)
{
    // The list of members shows that the topic lives, so a waiting rejoin is called off here as
    // well. isJoined stays as it is.
    _topics[topic].endings = 0;
    const int64_t time = GetLong(payload, "tm");
    std::vector<WSPresenceUserData> members;
    for (const auto& [id, said] : payload)
    {
        // The time stands among the members under "tm" and must not be read as a user.
        const std::optional<PresenceEntry> entry =
            id == "tm" ? std::nullopt : PresenceEntry::Read(id, said, time, WSPresenceUserData::EType::State);
        if (!entry)
            continue;
        Remember(topic, *entry);
        members.push_back(entry->member);
    }
    // Raised once for the whole list, even when it is empty, and after all are stored.
    _listeners.Raise(&IWebsocketEvent::OnPresenceState, topic, members);
}

void WebsocketClient::Remember(const std::string& topic, const PresenceEntry& entry)
{
    // One entry for each reference, so that HearLeaves can take them away one at a time.
    for (const std::string& reference : entry.references)
        _members.Add(topic, entry.member.user_id, reference);
    // Kept by user and not by topic: the latest record replaces one from another topic.
    _userData[entry.member.user_id] = entry.member;
}
}
