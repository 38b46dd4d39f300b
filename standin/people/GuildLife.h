#pragma once

#include "standin/people/Clubs.h"
#include "standin/server/books/Guild.h"
#include "standin/server/books/Moment.h"
#include "standin/server/books/Player.h"

#include <functional>
#include <map>

namespace standin
{
class Books;

// What the made-up people do in their guilds: they attend, clear stages, talk, share the lucky bag, help each
// other, and answer who writes, asks or applies. All follows from the server's clock, under the same rules
// that players have; what has happened while the server was away is made up for.
class GuildLife
{
public:
    explicit GuildLife(Books& books) : _books(books) {}

    void Advance();                                           // To be called often.
    static bool IsAround(const Player& person, int64_t hour); // He is in the guild's chat.

private:
    struct Deed
    {
        int64_t time;
        std::function<void()> happen;
    };

    bool HasPlayers() const;
    void Settle(); // Founds the guilds that are not there yet.
    void Found(const Club& club);

    // ---- Each day
    void LiveUntilNow(Guild guild, const std::vector<Player>& people);
    void PlanDay(int64_t day, const std::vector<Player>& people, std::vector<Deed>& deeds);
    void PlanClears(int64_t day, const std::vector<Player>& people, std::vector<Deed>& deeds);
    void PlanTalks(int64_t since, const Guild& guild, const std::vector<Player>& people,
                   std::vector<Deed>& deeds);
    void ClearStage(Player& person);
    void ShareBag(const Player& person);

    // ---- Among players
    void React(const Guild& guild, const std::vector<Player>& people);
    bool GoToAnswer(const GuildMessage& message, Moment present); // False if nobody answers by now.
    bool HasPlace(const Guild& guild) const;
    void Decide(const Guild& guild, const GuildMessage& application);
    bool Answer(const GuildMessage& message, const std::vector<Player>& people); // False if nobody does.
    void Reply(const Guild& guild, const std::vector<Player>& people);
    void Visit(const Guild& guild);

    void Say(const Player& person, std::string_view text);
    // Whatever is refused doesn't happen.
    void Let(int64_t personId, const std::function<void(Player&)>& deed);

    Books& _books;
    bool _isSettled = false;
    int64_t _lookedAt = 0;
    int64_t _linesSaid = 0;
    std::map<int64_t, int64_t> _heardPosts; // The latest, by guild.
};
}
