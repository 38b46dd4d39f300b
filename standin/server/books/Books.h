#pragma once

#include "standin/server/books/Guilds.h"
#include "standin/server/books/Ledger.h"
#include "standin/server/books/Moment.h"
#include "standin/server/books/Tables.h"

#include <set>

namespace game
{
struct RewardData;
}

namespace standin
{
// The ledger under the rules of the tables: how players come and go, and what time and rewards do to them.
class Books
{
public:
    explicit Books(const std::string& folder) : ledger(folder) {}

    // Gives him the goods and the mail that all new players get.
    Player Join(std::string pid = {});
    // Gives him as he is by now: hearts have grown, mail has run out.
    std::optional<Player> Open(int64_t playerId);
    void Delete(Player& player); // His guild lives on without him.
    void DeleteWhoHasLeft();     // Those whose time to reconsider is over.

    // "1:0:100,3:4001:2". Gives back what he has got: goods that nobody knows are only logged.
    std::string Grant(Player& player, std::string_view goods) const;
    void SpendHearts(Player& player, int64_t count) const; // Refuses the request where he has too few.
    int64_t FullHearts() const;
    int LeagueGrade(const Player& player) const; // 1 at least
    int GradeAt(int64_t leagueScore) const;      // The one that begins there or before.

    const Tables tables;
    Ledger ledger;
    Guilds guilds{*this};
    Moment now;
    std::function<void(Player&)> startWith;      // May be none.
    std::string roomsHost;                       // Where the realtime server is, with its port.
    std::map<std::string, int64_t> lastOnDevice; // Who was last heard of on each device.
    // The devices that have these tables. Any other may still show those with which the server ran before.
    std::set<std::string> upToDate;

private:
    void PassNotices(Player& player) const;
    void GrowHearts(Player& player) const;
    void BeginEndlessItems(Player& player) const;
    bool GrantOne(Player& player, const game::RewardData& reward) const;
    bool GrantItem(Player& player, const game::RewardData& reward) const;
};
}
