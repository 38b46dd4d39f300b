// Who has come furthest.
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Records.h"
#include "standin/server/calls/Rivals.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;

// Answers two calls, each with the caller's own rank and a set of other players' records. Both
// read the clears of one league season into a map by player id first and use it for every record,
// so that his own and the others' tell of the same season. The full ranking takes its players from
// the ledger's leaders, the other looks up each friend by id.
constexpr int RANKING_LENGTH = 100;

using LeagueStages = std::map<int64_t, int64_t>; // How many each player has cleared.

LeagueStages LeagueAskedFor(Call& call)
{
    // A season that doesn't parse as a number is looked up as 0 instead of being refused.
    return LeagueClears(call, ParseNumber<int64_t>(call.Text("top_league_season")).value_or(0));
}

JsonNode Ranked(const Ledger::Standing& standing, const LeagueStages& league)
{
    JsonNode record = Record({{"stage", standing.stage}});
    // Who has no guild or no league clears gets no such field at all, not a 0.
    if (standing.guild != 0)
        record.Set("family_info_id", standing.guild);
    if (const auto played = league.find(standing.id); played != league.end())
        record.Set("top_league_stage", played->second);
    return record;
}

void ShowOwnRank(Call& call, const LeagueStages& league)
{
    Ledger& ledger = call.books.ledger;
    const Player& me = call.Me();
    // The guild is passed as 0, so his own record leaves out family_info_id even if he has one.
    JsonNode record = Ranked({me.id, me.stage, 0}, league);
    record.Set("rank", ledger.RankOf(me)).Set("total_count", ledger.PlayerCount());
    call.Answer("user_ranking_info", std::move(record));
}

void RankAll(Call& call)
{
    const LeagueStages league = LeagueAskedFor(call);
    ShowOwnRank(call, league);
    for (const Ledger::Standing& standing : call.books.ledger.Leaders(RANKING_LENGTH))
        call.AnswerInSet("ranking_info_set", std::to_string(standing.id), Ranked(standing, league));
}

// He is among them; the game sorts.
void RankFriends(Call& call)
{
    const LeagueStages league = LeagueAskedFor(call);
    ShowOwnRank(call, league);
    // A copy, so that adding his own id below doesn't make him his own friend.
    std::vector<int64_t> ids = call.Me().friends;
    ids.push_back(call.Me().id);
    for (const int64_t id : ids)
        if (const auto player = call.books.ledger.Find(id))
            call.AnswerInSet("friend_ranking_info_set", std::to_string(id),
                             Ranked({id, player->stage, player->guild}, league));
}

const Handlers RANKINGS{{RANKING_GET_ALL_USER_STAGE_RANKING, RankAll},
                        {RANKING_GET_ALL_FRIEND_RANKING, RankFriends}};
}
}
