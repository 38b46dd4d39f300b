#include "standin/rooms/Rooms.h"

#include "framework/core/text/StringHelper.h"
#include "platform/device/Log.h"
#include "realtime/channel/WebsocketClient.h"
#include "realtime/frame/MsgPacketFormatter.h"
#include "standin/rooms/GameRoom.h"
#include "standin/rooms/GuildChat.h"
#include "standin/server/calls/Records.h"

using namespace platform;
using namespace game;

namespace standin
{
namespace
{
constexpr int FORBIDDEN = 403;
constexpr size_t LONGEST_MESSAGE = 16 << 10;
constexpr int64_t LONGEST_SILENCE = Moment::MINUTE;
constexpr const char* QUICK_GAME = "quick";
constexpr const char* FRIENDLY_GAME = "game";

MsgPacket Read(const std::string& message)
{
    Require(message.size() <= LONGEST_MESSAGE, "a message is too long");
    try
    {
        return MsgPacketFormatter::Deserialize(message).value_or(MsgPacket());
    }
    catch (const MsgPacketError& error)
    {
        throw Refusal(Refusal::BAD_REQUEST, error.what());
    }
}

MsgMap Reply(const char* status, MsgMap response)
{
    return Payload({{"status", status}, {"response", std::move(response)}});
}
}

Rooms::Rooms(Books& allBooks, Faults& faults)
    : books(allBooks),
      values(
          [this](std::string_view key, std::string_view fallback)
          {
              const std::string value = books.tables.Text(key);
              return value.empty() ? std::string(fallback) : value;
          }),
      random(std::random_device()()),
      _faults(faults)
{
}

std::string Rooms::Frame(const std::string& topic, ENetEvent event, MsgMap payload)
{
    MsgPacket packet;
    packet.Topic = topic;
    packet.Event = EnumName(event);
    packet.Message = std::move(payload);
    return MsgPacketFormatter::Serialize(packet);
}

// ---- Connections

int64_t Rooms::OwnerOfKey(const Request& request)
{
    return books.ledger.OwnerOfKey(request.Field("token"), books.now.time);
}

bool Rooms::Admits(const Request& request)
{
    return !_faults.Take({.path = SOCKET}) && OwnerOfKey(request) != 0;
}

void Rooms::Open(const Peer& peer, const Request& request)
{
    const auto visitor = std::make_shared<Visitor>(peer, OwnerOfKey(request), _faults);
    visitor->heardAt = books.now.time;
    _visitors[peer.get()] = visitor;
}

void Rooms::Close(const Peer& peer)
{
    const auto node = _visitors.extract(peer.get());
    for (const auto& [name, topic] : _topics)
        topic->Leave(*node.mapped());
}

void Rooms::Hear(const Peer& peer, std::string message)
{
    const std::shared_ptr<Visitor> visitor = _visitors.at(peer.get());
    for (const std::string& frame : visitor->Receive(std::move(message)))
        Hear(visitor, frame);
}

void Rooms::Hear(const std::shared_ptr<Visitor>& visitor, const std::string& message)
{
    visitor->heardAt = books.now.time;
    MsgPacket packet;
    try
    {
        packet = Read(message);
        Obey(visitor, packet);
    }
    catch (const Refusal& refusal)
    {
        Log::Info(Format("The rooms refuse {0} of player {1}: {2}", packet.Event, visitor->playerId,
                         refusal.what()));
        const bool isJoin = packet.Event == EnumName(ENetEvent::phx_join);
        visitor->Send(Frame(packet.Topic, ENetEvent::phx_reply,
                            Reply("error", Payload({{"reason", isJoin ? "join crashed" : refusal.what()}}))));
    }
}

void Rooms::Obey(const std::shared_ptr<Visitor>& visitor, const MsgPacket& packet)
{
    const ENetEvent event = EnumValue<ENetEvent>(packet.Event).value_or(ENetEvent::none);
    if (event == ENetEvent::phx_join)
        return Join(visitor, packet.Topic);
    if (event == ENetEvent::heartbeat)
        return visitor->Send(Frame(packet.Topic, ENetEvent::phx_reply, Reply("ok", {})));
    Topic* topic = Find(packet.Topic);
    Require(topic != nullptr, "there is no such topic");
    if (event == ENetEvent::phx_leave)
        topic->Leave(*visitor);
    else
        topic->Hear(*visitor, event, packet.Message.value_or(MsgMap()));
}

void Rooms::Advance()
{
    for (const auto& [end, visitor] : _visitors)
    {
        for (const std::string& frame : visitor->Advance(books.now.time))
            Hear(visitor, frame);
        if (books.now.time > visitor->heardAt + LONGEST_SILENCE)
            visitor->Close();
    }
    _guildLife.Advance();
    for (const auto& [name, topic] : _topics)
        topic->Advance();
    std::erase_if(_topics, [](const auto& entry) { return entry.second->IsDeserted(); });
}

bool Rooms::IsIdle() const
{
    return std::ranges::all_of(_visitors, [](const auto& entry) { return entry.second->IsServed(); });
}

// ---- Topics

void Rooms::Join(const std::shared_ptr<Visitor>& visitor, const std::string& topic)
{
    const std::optional<Player> player = books.Open(visitor->playerId);
    Require(player.has_value(), "he has no account any more");
    Opened(topic, *player).Join(visitor, *player);
}

// The topic of that name. A guild's chat opens for its members, and a game for whom it is named after.
Topic& Rooms::Opened(const std::string& topic, const Player& player)
{
    if (Topic* known = Find(topic))
        return *known;
    const std::string ownChat = GuildChat::NameOf(player.guild);
    const auto parts = StringHelper::Split(topic, ':');
    const bool isOwnGame =
        parts.size() == 4 && parts[0] == QUICK_GAME && parts[2] == std::to_string(player.id);
    Require(topic == ownChat || isOwnGame, "there is no such topic for him");
    std::unique_ptr<Topic>& opened = _topics[topic];
    if (isOwnGame)
        opened = std::make_unique<GameRoom>(*this, topic);
    else
        opened = std::make_unique<GuildChat>(*this, player.guild);
    return *opened;
}

Topic* Rooms::Find(const std::string& topic) const
{
    const auto found = _topics.find(topic);
    return found == _topics.end() ? nullptr : found->second.get();
}

std::string Rooms::GameName(std::string_view kind, const Player& player)
{
    return Format("{0}:{1}:{2}:{3}", kind, books.LeagueGrade(player), player.id,
                  random.Range(1, std::numeric_limits<int>::max()));
}

Rooms::Response Rooms::FindGame(const Request& request)
{
    const std::optional<Player> player = books.Open(OwnerOfKey(request));
    if (!player)
        return {FORBIDDEN};
    const auto waiting =
        std::ranges::find_if(_topics, [](const auto& entry) { return entry.second->TakesPlayers(); });
    const std::string topic =
        waiting == _topics.end() ? Opened(GameName(QUICK_GAME, *player), *player).name : waiting->first;
    return Record({{"selected", topic}}).ToText();
}

std::string Rooms::OpenFriendlyGame(const Player& owner)
{
    const std::string topic = GameName(FRIENDLY_GAME, owner);
    _topics[topic] =
        std::make_unique<GameRoom>(*this, topic, GameRoom::Friendly{.owner = owner.id, .guild = owner.guild});
    return topic;
}

void Rooms::InviteToGames(int64_t guild)
{
    for (const auto& [name, topic] : _topics)
        topic->InviteGuild(guild);
}

void Rooms::TellGuild(int64_t guild, ENetEvent event, const MsgMap& payload)
{
    if (Topic* chat = Find(GuildChat::NameOf(guild)))
        chat->TellAll(event, payload);
}
}
