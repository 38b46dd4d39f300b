#include "standin/server/calls/Rivals.h"

#include "server/statics/events/EventReward.h"

namespace standin
{
namespace
{
constexpr int MOST_PLAYERS = 100;
constexpr int MOST_MADE_UP = 12;

// Each season another of them is the best.
Rival MadeUp(Player player, const Race& race)
{
    constexpr int64_t STRENGTHS = 24;
    const int64_t strength = (player.id * 7 + race.season * 5) % STRENGTHS + 1;
    const auto score =
        static_cast<int64_t>(static_cast<double>(race.mostScore * strength) * race.passed / STRENGTHS);
    const int64_t since = player.id;
    return {std::move(player), score, since};
}
}

std::vector<Rival> RivalsOf(Call& call, const Race& race,
                            const std::function<std::optional<Rival>(const Player&)>& ofPlayer)
{
    std::vector<Rival> rivals;
    // The ledger may still have him as he was before this call.
    if (std::optional<Rival> me = ofPlayer(call.Me()))
        rivals.push_back(std::move(*me));
    int madeUp = 0;
    for (const Ledger::Standing& standing : call.books.ledger.Leaders(MOST_PLAYERS))
    {
        std::optional<Player> player = call.books.ledger.Find(standing.id);
        if (!player || player->id == call.Me().id)
            continue;
        if (!player->IsMadeUp())
        {
            if (std::optional<Rival> other = ofPlayer(*player))
                rivals.push_back(std::move(*other));
        }
        else if (player->stage >= race.leastStage && madeUp++ < MOST_MADE_UP)
            rivals.push_back(MadeUp(std::move(*player), race));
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

double ShareThatHasPassed(const Calendar::Event& event, const Moment& now)
{
    const platform::DateTime start = Calendar::DateOf(event.start);
    const double length = (Calendar::DateOf(event.end) - start).TotalSeconds();
    const double passed = (now.Local(now.time) - start).TotalSeconds();
    return std::clamp(passed / length, 0.0, 1.0);
}

std::string RewardOfRank(const Call& call, int eventId, int64_t rank)
{
    for (const auto& row : call.tables.Rows<game::ServerStatics::EventReward>("event_reward"))
        if (row.event_id == eventId && row.grade == rank)
            return row.reward_items1;
    return {};
}
}
