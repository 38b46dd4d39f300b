// Games against others: the way to the rooms, and the league.
#include "realtime/chat/EChatMsgID.h"
#include "server/records/versus/RoyalServer.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Records.h"
#include "standin/server/calls/Rivals.h"

#include <random>

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;
using game::ServerDatas::RoyalServer;

// Hands out keys for the game rooms and keeps the scores of the versus league. IssueKey files a
// new key in the ledger under the caller before it answers with the key and the servers. The
// league calls share the score in the player's record: AddScore changes it and derives the grade
// from it, and InLeague turns it into the record that both the ranking and the player's own entry
// use.
constexpr int64_t KEY_LIFETIME = Moment::HOUR;

std::string MakeKey()
{
    std::random_device chance;
    std::string key;
    // Four draws, each padded to eight hex digits, so the key is always 32 characters long.
    for (int part = 0; part < 4; ++part)
        key += Format("{0:X8}", chance());
    return key;
}

void IssueKey(Call& call)
{
    const std::string key = MakeKey();
    const int64_t expires = call.now.time + KEY_LIFETIME;
    call.books.ledger.KeepKey(key, call.Me().id, expires, call.now.time);
    // The ledger gets the expiry in the unit of the server's clock, the game gets it in whole
    // seconds.
    call.Answer("royal_token", Record({{"token", key}, {"expired_timestamp", expires / Moment::SECOND}}));

    JsonNode servers = JsonNode::Array();
    for (const std::string_view type : {RoyalServer::TYPE_QUICK_GAME, RoyalServer::TYPE_FAMILY_GAME})
        servers.Add(Record({{"type", type}, {"url", call.books.roomsHost}}));
    call.Answer("royal_server_list", std::move(servers));
}

JsonNode InLeague(const Call& call, const Player& player)
{
    return Record({{"user_id", player.id},
                   {"grade", call.books.LeagueGrade(player)},
                   {"score", player.leagueScore},
                   {"family_info_id", player.guild == 0 ? "" : std::to_string(player.guild)}});
}

void ShowLeague(Call& call)
{
    call.Answer("royal_ranking_info", InLeague(call, call.Me()));
}

// All who have won points, in any order.
void RankLeague(Call& call)
{
    constexpr int64_t SCORE_OF_BEST_RIVAL = 6000;
    const auto entry = [](const Player& player) -> std::optional<Rival>
    {
        if (player.leagueScore == 0)
            return std::nullopt;
        return Rival{player, player.leagueScore, 0};
    };
    call.Answer("royal_ranking_info_set", JsonNode::Object());
    for (Rival& rival : RivalsOf(call, {.mostScore = SCORE_OF_BEST_RIVAL}, entry))
    {
        // InLeague reads score and grade from the player, so the rival's score has to be put there
        // first.
        rival.player.leagueScore = rival.score;
        call.AnswerInSet("royal_ranking_info_set", std::to_string(rival.player.id),
                         InLeague(call, rival.player));
    }
    ShowLeague(call);
}

void AddScore(Call& call)
{
    const std::string score = call.RequiredText("inc_score");
    Require(!call.tables.Find("royal_score_rule", "score", score).IsNone(), "no place brings that score");
    Player& me = call.Me();
    // A negative score can't push the sum below zero: 20 and -50 give 0. The grade is worked out
    // afterwards, from the new sum.
    me.leagueScore = std::max<int64_t>(0, me.leagueScore + ParseNumber<int64_t>(score).value_or(0));
    me.leagueGrade = call.books.LeagueGrade(me);
    FillLeagueChest(call);
    // Only the score in the table's first row is announced to the guild, so the order of its rows
    // matters.
    if (score == call.tables.All()["royal_score_rule"]["data"][0]["score"].Text())
        call.books.guilds.Boast(me, game::EChatMsgID::BLITZ_RANK_MESSAGE,
                                ParseNumber<int64_t>(score).value_or(0));
    ShowLeague(call);
}

const Handlers VERSUS{{ROYAL_TOKEN, IssueKey},
                      {ROYALRANKING, ShowLeague},
                      {ROYALRANKING_RANK, RankLeague},
                      {ROYALRANKING_SCORE, AddScore}};
}
}
