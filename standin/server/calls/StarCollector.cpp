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
bool HasJoined(const Player& player, const Calendar::Event& event)
{
    const DateTime joined = Moment::Local(player.starRace.joined);
    return joined >= Calendar::DateOf(event.start) && joined < Calendar::DateOf(event.ui_out);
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
    Player& me = call.Me();
    if (!HasJoined(me, event))
    {
        me.starRace = {.season = event.GetSeasonNumber()};
        if (Calendar::IsPlayed(event, call.now))
        {
            me.starRace.startStage = me.stage;
            me.starRace.joined = call.now.time;
        }
    }
    ShowStarEntry(call);
}

void CountStars(Call& call)
{
    const Calendar::Event event = StarEvent(call);
    Player::StarRace& race = call.Me().starRace;
    Require(HasJoined(call.Me(), event) && Calendar::IsPlayed(event, call.now), "he isn't in the race");
    race.stars = call.Number("star", race.stars, race.stars + MOST_STARS_OF_STAGE);
    ShowStarEntry(call);
}

// The order is that of the game: the most stars first, and among equals who began at the lower stage.
std::vector<Rival> StarGroup(Call& call, const Calendar::Event& event)
{
    const auto entry = [&](const Player& player) -> std::optional<Rival>
    {
        if (!HasJoined(player, event))
            return std::nullopt;
        return Rival{player, player.starRace.stars, player.starRace.joined};
    };
    std::vector<Rival> group = RivalsOf(call,
                                        {.season = event.GetSeasonNumber(),
                                         .passed = ShareThatHasPassed(event, call.now),
                                         .mostScore = STARS_OF_BEST_RIVAL},
                                        entry);
    for (Rival& rival : group)
    {
        if (!HasJoined(rival.player, event))
            rival.player.starRace.startStage = rival.player.stage;
    }
    const auto place = [](const Rival& rival)
    { return std::tuple(-rival.score, rival.player.starRace.startStage, rival.since); };
    std::ranges::sort(group, {}, place);
    return group;
}

void ShowStarGroup(Call& call)
{
    const Calendar::Event event = StarEvent(call);
    call.Answer("group_star_collector_info_set", JsonNode::Object());
    int rank = 0;
    for (const Rival& rival : StarGroup(call, event))
    {
        const Player& player = rival.player;
        call.AnswerInSet("group_star_collector_info_set", std::to_string(player.id),
                         Record({{"season", event.GetSeasonNumber()},
                                 {"group_id", STAR_GROUP},
                                 {"start_stage", player.starRace.startStage},
                                 {"current_stage", player.stage},
                                 {"star", rival.score},
                                 {"rank", ++rank},
                                 {"created", rival.since},
                                 {"family_info_id", player.guild == 0 ? "" : std::to_string(player.guild)}}));
    }
}

std::string TakeStarPrize(Call& call, const Calendar::Event& event)
{
    call.Me().starRace.rewarded = call.now.time;
    const int place = FinalPlace(call, StarGroup(call, event),
                                 [](Player& player) -> int& { return player.starRace.place; });
    return RewardOfRank(call, game::EEventID::STAR_COLLECTOR, place);
}

void PayStarCollector(Call& call)
{
    const Player::StarRace& race = call.Me().starRace;
    Require(race.rewarded == 0, "he has had the reward", Refusal::ALREADY_RECEIVED);
    const Calendar::Event event = StarEvent(call);
    Require(HasJoined(call.Me(), event) && !Calendar::IsPlayed(event, call.now),
            "the stars aren't counted yet");
    call.Reward(TakeStarPrize(call, event));
    ShowStarEntry(call);
}

std::string MissedStarPrize(Call& call)
{
    const Player::StarRace& race = call.Me().starRace;
    if (race.joined == 0 || race.rewarded != 0)
        return {};
    const auto present = Calendar::Find(call.tables, call.now, game::EEventID::STAR_COLLECTOR);
    if (present && HasJoined(call.Me(), *present))
        return {};
    const auto his = Calendar::Find(call.tables, {race.joined}, game::EEventID::STAR_COLLECTOR);
    return his ? TakeStarPrize(call, *his) : "";
}

const Prizes STAR_PRIZE{MissedStarPrize};

const Handlers STAR_COLLECTOR_CALLS{{STARCOLLECTOR_GET, JoinStarRace},
                                    {STARCOLLECTOR_SET, CountStars},
                                    {STARCOLLECTOR_GROUP, ShowStarGroup},
                                    {STARCOLLECTOR_REWARD, PayStarCollector}};
}
}
