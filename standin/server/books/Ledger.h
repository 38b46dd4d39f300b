#pragma once

#include "standin/server/books/Database.h"
#include "standin/server/books/Guild.h"
#include "standin/server/books/Player.h"

#include <optional>

namespace standin
{
// All that the server remembers.
class Ledger
{
public:
    // Who somebody is on a login platform.
    struct Login
    {
        static constexpr const char* GUEST = "QEL_GUEST";
        static constexpr const char* HOST = "PLUMO";

        std::string platform;
        std::string id;
    };

    // The made-up people are in it from the start.
    explicit Ledger(const std::string& folder);

    void Transact(const std::function<void()>& work) { _database.Transact(work); }
    int64_t Changes() const { return _database.Changes(); }

    // ---- Players
    void Add(Player& player); // Gives him his id, and a pid unless he has one.
    void Save(const Player& player);
    void Remove(int64_t playerId); // Removes his logins, too.
    std::vector<int64_t> IdsOf(Player::Status status);
    std::optional<Player> Find(int64_t playerId);
    int64_t IdOfPid(std::string_view pid); // 0 for nobody

    // ---- Logins
    void Link(const Login& login, int64_t playerId);
    void Unlink(const Login& login);
    int64_t OwnerOf(const Login& login); // 0 for nobody
    std::vector<Login> LoginsOf(int64_t playerId);

    // ---- The ranking: the furthest first, and among equals who got there first
    struct Standing
    {
        int64_t id;
        int64_t stage;
        int64_t guild; // Set only for a player.
    };
    std::vector<Standing> Leaders(int count);
    int64_t RankOf(const Player& player);
    int64_t PlayerCount();

    // ---- Keys to the realtime server, which the rooms ask for
    void KeepKey(std::string_view key, int64_t playerId, int64_t expires, int64_t now);
    int64_t OwnerOfKey(std::string_view key, int64_t now); // 0 for nobody

    // ---- Guilds
    void Add(Guild& guild); // Gives it its id.
    void Save(const Guild& guild);
    void Remove(const Guild& guild); // Removes all that was said there, too.
    std::optional<Guild> FindGuild(int64_t guild);
    std::vector<Guild> Guilds(); // The oldest comes first.
    std::vector<Player> MembersOf(int64_t guild);
    std::vector<Standing> LeadingGuilds(int count); // By the stages of all their members.

    // Their messages, the latest first. What is old or decided goes some time after it has ended.
    void Save(const GuildMessage& message);
    std::optional<GuildMessage> FindMessage(int64_t guild, std::string_view key);
    std::vector<GuildMessage> MessagesOf(int64_t guild);

    // ---- What guilds read in their chats: records of the realtime channel, as JSON. Who writes one here
    // posts it: the rooms tell the members. Given its "message_key", it takes the place of an older one.
    struct Post
    {
        int64_t id;
        std::string message;
    };
    void PostToGuild(int64_t guild, std::string_view message, std::string_view key = {});
    std::vector<Post> PostsAfter(int64_t guild, int64_t postId); // The oldest comes first.
    int64_t LatestPost();                                        // The latest of all guilds.

    // ---- Of these, and of each guild's posts, only the latest are kept.
    void KeepAnswer(std::string_view request, std::string_view answer);
    std::optional<std::string> AnswerTo(std::string_view request);
    void KeepReport(int64_t time, std::string_view call, std::string_view parameters);

private:
    void AddPeople();

    Database _database;
};
}
