// The league for those who have cleared all stages: it leads through them anew, on maps without end.
#include "server/statics/events/EEventID.h"
#include "server/statics/stages/Stage.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Prizes.h"
#include "standin/server/calls/Records.h"
#include "standin/server/calls/Rivals.h"

#include <random>

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;
using game::EEventID;
using game::ServerStatics::Stage;

// Runs seasons in which players work through shuffled maps, collect trophies and are paid by their
// place among rivals. The state is the topLeague part of the player's record. JoinLeague fills it,
// and the calls for maps, clears and payment go through LeagueAsked, so they need that joining
// first. Maps aren't stored but worked out anew from season and map number. LeagueGroup ranks the
// rivals both for the list and for the final place. A prize leaves through TakeLeaguePrize,
// whether the player asks for it or has missed it.
constexpr int LEAGUE_GROUP = 1;
constexpr int FIRST_STAGE_ON_MAPS = 13; // The easy ones before it are left out.
constexpr size_t MAP_LENGTH = 30;
constexpr int64_t TROPHIES_OF_BEST_RIVAL = 40;

// A season is also found when it is over and only its reward can be taken.
std::optional<Calendar::Event> FindSeason(const Call& call, int64_t season)
{
    // Both events carry the season's number in event_val1, so one that belongs to another season
    // is passed over.
    for (const int id : {EEventID::TOP_LEAGUE, EEventID::TOP_LEAGUE_REWARD})
        if (auto event = Calendar::Find(call.tables, call.now, id); event && event->event_val1 == season)
            return event;
    return std::nullopt;
}

// Without its row only players are left in it.
int LeastStage(const Tables& tables)
{
    const JsonNode& row = tables.Find("events", "event_id", std::to_string(EEventID::TOP_LEAGUE));
    return row.IsNone() ? INT32_MAX : row["min_stage"].Int();
}

bool IsLeaguePlayed(const Call& call, const Calendar::Event& event)
{
    return event.event_id == EEventID::TOP_LEAGUE && Calendar::IsPlayed(event, call.now);
}

// Where the calendar has begun to count anew, the number of a season that is over comes again.
bool IsHisSeason(const Player::TopLeague& league, const Calendar::Event& event)
{
    // The same number is a new season if the event starts no earlier than the noted one ended:
    // noted until 100, a start at 100 is new, a start at 50 is not. Without a noted end, or in the
    // reward event, the number alone decides.
    const bool isOver = event.event_id == EEventID::TOP_LEAGUE && league.period.until != 0 &&
                        league.period.until <= Calendar::PeriodOf(event).from;
    return league.season == event.event_val1 && !isOver;
}

// Refuses who isn't in the season that the call names.
Player::TopLeague& LeagueAsked(Call& call)
{
    Player::TopLeague& league = call.Me().topLeague;
    // Season 0 stands for no season, so a call that names 0 must not pass as a match.
    Require(league.season != 0 && call.Number("season") == league.season, "he isn't in that season");
    return league;
}

void ShowLeagueEntry(Call& call)
{
    const Player::TopLeague& league = call.Me().topLeague;
    call.Answer("top_league_user_info",
                Record({{"season", league.season},
                        {"group_id", LEAGUE_GROUP},
                        {"stage", league.stage},
                        {"trophy", league.trophies},
                        {"map_number", league.map},
                        {"rewarded", league.rewarded == 0 ? "" : call.now.Local(league.rewarded).ToText()}}));
}

void JoinLeague(Call& call)
{
    const int64_t season = call.Number("season");
    Player& me = call.Me();
    const auto event = FindSeason(call, season);
    if (event && IsLeaguePlayed(call, *event) && me.stage >= event->min_stage)
    {
        // Replaces the whole record, so nothing of the season before is carried over. The time of
        // joining goes in as the last change of trophies, which ranks the earlier one first among
        // equals.
        if (!IsHisSeason(me.topLeague, *event))
            me.topLeague = {.season = season, .trophiesChanged = call.now.time};
        // Noted at each joining while the league is played, because PayLeague, RaceOf and
        // MissedLeaguePrize fall back on it when the calendar no longer has the season.
        me.topLeague.period = Calendar::PeriodOf(*event);
        // Filled only while it is zero, so the bound from his first joining holds even if the
        // table changes during the season.
        if (me.topLeague.leastStage == 0)
            me.topLeague.leastStage = event->min_stage;
        if (me.topLeague.rewarded == 0)
            me.topLeague.place = 0; // As in a star race.
    }
    // This also lets through a player who joined earlier and finds the league closed now. He still
    // gets to see his entry.
    Require(me.topLeague.season == season, "the league isn't open to him");
    ShowLeagueEntry(call);
}

// The map is the same for all players of a season.
std::vector<int> LeagueMap(const Tables& tables, int64_t season, int64_t map)
{
    std::vector<int> stages;
    for (const Stage& stage : tables.Rows<Stage>("stage"))
        if (stage.stage_id >= FIRST_STAGE_ON_MAPS)
            stages.push_back(stage.stage_id);
    // Season 3 and map 2 give the seed 3002. The engine yields the same numbers everywhere,
    // whereas std::shuffle would not promise the same order with every library. The order also
    // rests on that of the table's rows, so reordering them changes the maps of a running season.
    std::mt19937_64 chance(static_cast<uint64_t>(season * 1000 + map));
    for (size_t i = stages.size(); i > 1; --i)
        std::swap(stages[i - 1], stages[chance() % i]);
    // With fewer stages than a map holds, the map is simply shorter. The checks for a cleared map
    // therefore ask for its real size.
    stages.resize(std::min(stages.size(), MAP_LENGTH));
    return stages;
}

// Who has cleared a whole map moves on by asking for the next.
void ShowLeagueMap(Call& call)
{
    Player::TopLeague& league = LeagueAsked(call);
    const int64_t map = call.Number("map_number", 1, league.map + 1);
    if (map > league.map)
    {
        // The stage is the next one to play, counted from 1, so a map of 30 is cleared when it
        // stands at 31.
        Require(league.stage > std::ssize(LeagueMap(call.tables, league.season, league.map)),
                "he has not cleared the map before");
        league.map = static_cast<int>(map);
        league.stage = 1;
    }
    JsonNode list = JsonNode::Array();
    for (const int stage : LeagueMap(call.tables, league.season, map))
        list.Add(Record({{"stage_id", stage}}));
    call.Answer("top_league_map_list", std::move(list));
    ShowLeagueEntry(call);
}

// Who has begun a stage may finish it, whatever has become of the league meanwhile. It brings no trophy once
// the places are fixed.
void ClearLeagueStage(Call& call)
{
    Player::TopLeague& league = LeagueAsked(call);
    const std::vector<int> map = LeagueMap(call.tables, league.season, league.map);
    Require(league.stage <= std::ssize(map), "he has cleared the whole map");
    // Both bounds are the same, so the only number that fits is the stage after the one just
    // cleared: 6 for a player who stands at 5. That stage's own entry in the map is at index 4.
    call.Number("stage", league.stage + 1, league.stage + 1);
    const int stageId = map.at(league.stage - 1);
    const JsonNode told = call.Json("stage_attr_set");
    Require(told["stage_id"].Int() == stageId, "another stage is his next");
    league.stage += 1;
    // Place 0 means that none is fixed yet. The time has to change together with the trophies,
    // because it decides between players with equal scores.
    if (league.place == 0)
    {
        league.trophies += 1;
        league.trophiesChanged = call.now.time;
    }
    const int stars = StarsTold(told);
    ++call.Me().leagueClears[std::to_string(stars)];
    if (call.Me().guild != 0)
        call.books.guilds.WeekOf(call.Me()).stars += stars;
    RewardClear(call, call.tables.Get<Stage>("stage", stageId, "stage_id"), true);
    EarnPoints(call);
    ShowLeagueEntry(call);
    ShowProgress(call);
}

// His own season he has noted. To others the calendar tells it, until it is over.
Race RaceOf(Call& call, int64_t season)
{
    // These values stay for a season that neither his record nor the calendar knows: it begins now
    // and has no end set here.
    Race race{.season = season,
              .period = {.from = call.now.time},
              .mostScore = TROPHIES_OF_BEST_RIVAL,
              .leastStage = LeastStage(call.tables)};
    const Player::TopLeague& his = call.Me().topLeague;
    const auto event = Calendar::Find(call.tables, call.now, EEventID::TOP_LEAGUE);
    // His own notes go first, so the race keeps its period and bound when the calendar has changed
    // or dropped the event.
    if (his.season == season && his.period.until != 0)
    {
        race.period = his.period;
        race.leastStage = his.leastStage;
    }
    else if (event && event->event_val1 == season)
        race.period = Calendar::PeriodOf(*event);
    return race;
}

std::vector<Rival> LeagueGroup(Call& call, int64_t season)
{
    const auto entry = [&](const Player& player) -> std::optional<Rival>
    {
        if (player.topLeague.season != season)
            return std::nullopt;
        return Rival{player, player.topLeague.trophies, player.topLeague.trophiesChanged};
    };
    std::vector<Rival> group = RivalsOf(call, RaceOf(call, season), entry);
    // The negated score puts most trophies first, and the earlier time wins a tie: 12 since 100
    // comes before 12 since 200, and both before 9.
    std::ranges::sort(group, {}, [](const Rival& rival) { return std::pair(-rival.score, rival.since); });
    return group;
}

void ShowLeagueGroup(Call& call)
{
    JsonNode list = JsonNode::Array();
    for (const Rival& rival : LeagueGroup(call, call.Number("season")))
    {
        const int64_t guild = rival.player.guild;
        list.Add(Record({{"user_id", std::to_string(rival.player.id)},
                         {"trophy", rival.score},
                         {"family_info_id", guild == 0 ? "" : std::to_string(guild)}}));
    }
    call.Answer("top_league_rank_info_list", std::move(list));
}

std::string TakeLeaguePrize(Call& call)
{
    Player::TopLeague& league = call.Me().topLeague;
    // From here on PayLeague refuses and MissedLeaguePrize returns nothing, so the prize can't be
    // paid a second time.
    league.rewarded = call.now.time;
    const int place = FinalPlace(call, LeagueGroup(call, league.season),
                                 [](Player& player) -> int& { return player.topLeague.place; });
    return RewardOfRank(call, EEventID::TOP_LEAGUE, place);
}

void PayLeague(Call& call)
{
    const Player::TopLeague& league = LeagueAsked(call);
    Require(league.rewarded == 0, "he has had the reward", Refusal::ALREADY_RECEIVED);
    const auto event = FindSeason(call, league.season);
    // While the calendar has the season, it decides whether play is over. Otherwise the end noted
    // at joining does.
    Require(event ? !IsLeaguePlayed(call, *event) : call.now.time >= league.period.until,
            "the season isn't over");
    call.Reward(TakeLeaguePrize(call));
    ShowLeagueEntry(call);
}

// A season that is switched off goes on until its own end, unless another one begins.
std::string MissedLeaguePrize(Call& call)
{
    const Player::TopLeague& league = call.Me().topLeague;
    if (league.season == 0 || league.rewarded != 0)
        return {};
    const auto event = FindSeason(call, league.season);
    // A season still in the calendar goes on as long as it is his, even when only its reward is
    // left, since he can fetch that himself.
    const bool goesOn = event ? IsHisSeason(league, *event)
                              : call.now.time < league.period.until &&
                                    !Calendar::Find(call.tables, call.now, EEventID::TOP_LEAGUE);
    return goesOn ? "" : TakeLeaguePrize(call);
}

const Prizes LEAGUE_PRIZE{MissedLeaguePrize};

const Handlers TOP_LEAGUE_CALLS{{TOPLEAGUE, JoinLeague},
                                {TOPLEAGUE_MAP, ShowLeagueMap},
                                {TOPLEAGUE_STAGE_CLEAR, ClearLeagueStage},
                                {TOPLEAGUE_STAGE_FAIL, LoseStake},
                                {TOPLEAGUE_GROUP, ShowLeagueGroup},
                                {TOPLEAGUE_REWARD, PayLeague}};
}

std::map<int64_t, int64_t> LeagueClears(Call& call, int64_t season)
{
    std::map<int64_t, int64_t> clears;
    if (!FindSeason(call, season))
        return clears;
    for (const Rival& rival : LeagueGroup(call, season))
    {
        const Player::TopLeague& league = rival.player.topLeague;
        // All maps of a season have the same length, so that of the first serves for each. On map
        // 3 at stage 5, with 30 stages a map, he has cleared 2 * 30 + 4 = 64.
        const int64_t ofPlayer =
            (league.map - 1) * std::ssize(LeagueMap(call.tables, season, 1)) + league.stage - 1;
        // A made-up rival's score counts as his clears. Whoever is below the least stage is left
        // out.
        if (rival.player.stage >= LeastStage(call.tables))
            clears[rival.player.id] = rival.player.IsMadeUp() ? rival.score : ofPlayer;
    }
    return clears;
}
}
