#pragma once

#include "platform/net/LocalServer.h"
#include "platform/time/Random.h"
#include "realtime/frame/MsgPacket.h"
#include "standin/people/GuildLife.h"
#include "standin/rooms/Topic.h"
#include "standin/server/books/Books.h"
#include "versus/match/rules/MatchValues.h"

#include <map>
#include <memory>

namespace standin
{
class Faults;

// The realtime server: guild chats, and games against others. Whoever has a key of the books may connect,
// and speaks in his own name only.
class Rooms
{
public:
    using Request = platform::LocalServer::Request;
    using Response = platform::LocalServer::Response;
    using Peer = platform::LocalServer::SocketHandlers::Peer;

    static constexpr const char* SOCKET = Visit::ROOMS;
    static constexpr const char* QUICK_JOIN = "/api/v1/game/quickjoin";

    Rooms(Books& allBooks, Faults& faults);

    // ---- Connections
    bool Admits(const Request& request);
    void Open(const Peer& peer, const Request& request);
    void Hear(const Peer& peer, std::string message);
    void Close(const Peer& peer);
    // Answers with the topic of a game that a player can join.
    Response FindGame(const Request& request);

    // Does what the time brings, and tells what has been posted to guilds. To be called often.
    void Advance();
    // Whether all connected games have taken what they were sent.
    bool IsIdle() const;

    // ---- For topics
    static std::string Frame(const std::string& topic, game::ENetEvent event, game::MsgMap payload);
    // Gives its topic.
    std::string OpenFriendlyGame(const Player& owner);
    void TellGuild(int64_t guild, game::ENetEvent event, const game::MsgMap& payload);
    void InviteToGames(int64_t guild); // Its chat shows the games that wait for members.

    Books& books;
    const game::MatchValues values;
    platform::Generator random;

private:
    void Hear(const std::shared_ptr<Visitor>& visitor, const std::string& message);
    int64_t OwnerOfKey(const Request& request);
    void Obey(const std::shared_ptr<Visitor>& visitor, const game::MsgPacket& packet);
    void Join(const std::shared_ptr<Visitor>& visitor, const std::string& topic);
    Topic& Opened(const std::string& topic, const Player& player);
    Topic* Find(const std::string& topic) const;
    std::string GameName(std::string_view kind, const Player& player);

    Faults& _faults;
    GuildLife _guildLife{books};
    std::map<const platform::SocketEnd*, std::shared_ptr<Visitor>> _visitors;
    std::map<std::string, std::unique_ptr<Topic>> _topics;
};
}
