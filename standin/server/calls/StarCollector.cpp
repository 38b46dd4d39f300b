// The race for the most stars within a group.
#include "server/statics/events/EEventID.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Prizes.h"
#include "standin/server/calls/Records.h"
#include "standin/server/calls/Rivals.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;

constexpr int STAR_GROUP = 1;
constexpr int MOST_STARS_OF_STAGE = 3;
constexpr int64_t STARS_OF_BEST_RIVAL = 60;

Calendar::Event StarEvent(const Call& call)
{
    return Calendar::Get(call.tables, call.now, game::EEventID::STAR_COLLECTOR);
}

// Two races of one year can have the same number, so his are told apart by when he has joined.
bool HasJoined(const Player& player, const Player::Period& period)
{
    return period.Has(player.starRace.joined);
}

void ShowStarEntry(Call& call)
{
    const Player::StarRace& race = call.Me().starRace;
    const auto date = [&](int64_t time) { return time == 0 ? "" : call.now.Local(time).ToText(); };
    call.Answer("user_star_collector_info", Record({{"season", race.season},
                                                    {"group_id", STAR_GROUP},
                                                    {"start_stage", race.startStage},
                                                    {"current_stage", call.Me().stage},
                                                    {"star", race.stars},
                                                    {"created", date(race.joined)},
                                                    {"rewarded", date(race.rewarded)}}));
}

// Whoever asks while the event is played takes part from then on.
void JoinStarRace(Call& call)
{
    const Calendar::Event event = StarEvent(call);
    const Player::Period period = Calendar::PeriodOf(event);
    Player& me = call.Me();
    if (!HasJoined(me, period))
    {
        me.starRace = {};
        if (Calendar::IsPlayed(event, call.now))
        {
            me.starRace.startStage = me.stage;
            me.starRace.joined = call.now.time;
        }
    }
    me.starRace.season = event.GetSeasonNumber(); // Its start may have been moved since he has joined.
    me.starRace.period = period;
    if (me.starRace.rewarded == 0 && Calendar::IsPlayed(event, call.now))
        me.starRace.place = 0; // Fixed for somebody whose race has ended earlier.
    ShowStarEntry(call);
}

void CountStars(Call& call)
{
    const Calendar::Event event = StarEvent(call);
    Player::StarRace& race = call.Me().starRace;
    Require(HasJoined(call.Me(), Calendar::PeriodOf(event)) && Calendar::IsPlayed(event, call.now),
            "he isn't in the race");
    race.stars = call.Number("star", race.stars, race.stars + MOST_STARS_OF_STAGE);
    ShowStarEntry(call);
}

// The order is that of the game: the most stars first, and among equals who began at the lower stage. The
// made-up people come after a player who has as many, for their stages change until he takes his prize.
std::vector<Rival> StarGroup(Call& call, int64_t season, const Player::Period& period)
{
    const auto entry = [&](const Player& player) -> std::optional<Rival>
    {
        if (!HasJoined(player, period))
            return std::nullopt;
        return Rival{player, player.starRace.stars, player.starRace.joined};
    };
    std::vector<Rival> group =
        RivalsOf(call, {.season = season, .period = period, .mostScore = STARS_OF_BEST_RIVAL}, entry);
    for (Rival& rival : group)
        if (rival.player.IsMadeUp())
            rival.player.starRace.startStage = INT32_MAX;
    const auto place = [](const Rival& rival)
    { return std::tuple(-rival.score, rival.player.starRace.startStage, rival.since); };
    std::ranges::sort(group, {}, place);
    return group;
}

void ShowStarGroup(Call& call)
{
    const Calendar::Event event = StarEvent(call);
    const int64_t season = event.GetSeasonNumber();
    call.Answer("group_star_collector_info_set", JsonNode::Object());
    int rank = 0;
    for (const Rival& rival : StarGroup(call, season, Calendar::PeriodOf(event)))
    {
        const Player& player = rival.player;
        call.AnswerInSet("group_star_collector_info_set", std::to_string(player.id),
                         Record({{"season", season},
                                 {"group_id", STAR_GROUP},
                                 {"start_stage", player.starRace.startStage},
                                 {"current_stage", player.stage},
                                 {"star", rival.score},
                                 {"rank", ++rank},
                                 {"created", rival.since},
                                 {"family_info_id", player.guild == 0 ? "" : std::to_string(player.guild)}}));
    }
}

std::string TakeStarPrize(Call& call)
{
    Player::StarRace& race = call.Me().starRace;
    race.rewarded = call.now.time;
    const int place = FinalPlace(call, StarGroup(call, race.season, race.period),
                                 [](Player& player) -> int& { return player.starRace.place; });
    return RewardOfRank(call, game::EEventID::STAR_COLLECTOR, place);
}

void PayStarCollector(Call& call)
{
    const Player::StarRace& race = call.Me().starRace;
    Require(race.rewarded == 0, "he has had the reward", Refusal::ALREADY_RECEIVED);
    Require(race.joined != 0 && call.now.time >= race.period.until, "the stars aren't counted yet");
    call.Reward(TakeStarPrize(call));
    ShowStarEntry(call);
}

// While no race is on, his goes on until its own end: it may have been switched off for a while.
std::string MissedStarPrize(Call& call)
{
    Player::StarRace& race = call.Me().starRace;
    if (race.joined == 0 || race.rewarded != 0)
        return {};
    if (race.period.until == 0) // He has joined before races noted it.
        if (const auto his = Calendar::Find(call.tables, {race.joined}, game::EEventID::STAR_COLLECTOR))
            race.period = Calendar::PeriodOf(*his);
    const auto present = Calendar::Find(call.tables, call.now, game::EEventID::STAR_COLLECTOR);
    const bool goesOn =
        present ? HasJoined(call.Me(), Calendar::PeriodOf(*present)) : call.now.time < race.period.until;
    return goesOn ? "" : TakeStarPrize(call);
}

const Prizes STAR_PRIZE{MissedStarPrize};

const Handlers STAR_COLLECTOR_CALLS{{STARCOLLECTOR_GET, JoinStarRace},
                                    {STARCOLLECTOR_SET, CountStars},
                                    {STARCOLLECTOR_GROUP, ShowStarGroup},
                                    {STARCOLLECTOR_REWARD, PayStarCollector}};
}
}
