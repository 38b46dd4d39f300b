#include "standin/server/calls/Rivals.h"

#include "server/statics/events/EventReward.h"
#include "standin/people/People.h"

#include <cmath>

namespace standin
{
namespace
{
constexpr int MOST_PLAYERS = 100;
constexpr int MOST_MADE_UP = 12;

// How much of the race has passed, from 0 to 1.
double SharePassed(const Player::Period& period, int64_t now)
{
    if (now >= period.until)
        return 1;
    return static_cast<double>(now - period.from) / static_cast<double>(period.until - period.from);
}

// Each season another of them is the best. Many play a little and few play much, as people do, so that nobody
// has to play all evening for a prize. By the end each has won something, and so who has won nothing is last.
Rival MadeUp(Player player, const Race& race, int64_t now)
{
    constexpr uint64_t STEPS = 1000;
    const double strength = static_cast<double>(Fate(player.id, race.season) % STEPS) / STEPS;
    const double atEnd = 1 + static_cast<double>(race.mostScore - 1) * std::pow(strength, 3);
    const auto score = static_cast<int64_t>(atEnd * SharePassed(race.period, now));
    const int64_t since = player.id;
    return {std::move(player), score, since};
}

// Who is further by now has gone on from there: the league is behind the last stage, until new ones open.
bool WasThereAtItsStart(const Player& player, const Race& race)
{
    return player.stage > race.leastStage ||
           (player.stage == race.leastStage && player.stageReached <= race.period.from);
}
}

std::vector<Rival> RivalsOf(Call& call, const Race& race,
                            const std::function<std::optional<Rival>(const Player&)>& ofPlayer)
{
    std::vector<Rival> rivals;
    // The ledger may still have him as he was before this call.
    if (std::optional<Rival> me = ofPlayer(call.Me()))
        rivals.push_back(std::move(*me));
    // The made-up people clear stages, too, so who of them leads now may not have led before.
    std::vector<Ledger::Standing> others = call.books.ledger.Leaders(MOST_PLAYERS);
    std::ranges::sort(others, {}, &Ledger::Standing::id);
    int madeUp = 0;
    for (const Ledger::Standing& standing : others)
    {
        std::optional<Player> player = call.books.ledger.Find(standing.id);
        if (!player || player->id == call.Me().id)
            continue;
        if (!player->IsMadeUp())
        {
            if (std::optional<Rival> other = ofPlayer(*player))
                rivals.push_back(std::move(*other));
        }
        else if (WasThereAtItsStart(*player, race) && madeUp++ < MOST_MADE_UP)
            rivals.push_back(MadeUp(std::move(*player), race, call.now.time));
    }
    return rivals;
}

int FinalPlace(Call& call, const std::vector<Rival>& group, int& (*placeOf)(Player&))
{
    Player& me = call.Me();
    for (int place = 0; const Rival& rival : group)
    {
        ++place;
        Player player = rival.player;
        int& known = placeOf(player.id == me.id ? me : player);
        if (player.IsMadeUp() || known != 0)
            continue;
        known = place;
        if (player.id != me.id)
            call.books.ledger.Save(player);
    }
    return placeOf(me);
}

std::string RewardOfRank(const Call& call, int eventId, int64_t rank)
{
    for (const auto& row : call.tables.Rows<game::ServerStatics::EventReward>("event_reward"))
        if (row.event_id == eventId && row.grade == rank)
            return row.reward_items1;
    return {};
}
}
