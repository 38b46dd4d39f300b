// Who has come furthest.
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Records.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;

constexpr int RANKING_LENGTH = 100;

void ShowOwnRank(Call& call)
{
    Ledger& ledger = call.books.ledger;
    const Player& me = call.Me();
    call.Answer(
        "user_ranking_info",
        Record({{"stage", me.stage}, {"rank", ledger.RankOf(me)}, {"total_count", ledger.PlayerCount()}}));
}

JsonNode Ranked(int64_t stage, int64_t guild)
{
    JsonNode record = Record({{"stage", stage}});
    if (guild != 0)
        record.Set("family_info_id", guild);
    return record;
}

void RankAll(Call& call)
{
    ShowOwnRank(call);
    for (const auto& [id, stage, guild] : call.books.ledger.Leaders(RANKING_LENGTH))
        call.AnswerInSet("ranking_info_set", std::to_string(id), Ranked(stage, guild));
}

// He is among them; the game sorts.
void RankFriends(Call& call)
{
    ShowOwnRank(call);
    std::vector<int64_t> ids = call.Me().friends;
    ids.push_back(call.Me().id);
    for (const int64_t id : ids)
        if (const auto player = call.books.ledger.Find(id))
            call.AnswerInSet("friend_ranking_info_set", std::to_string(id),
                             Ranked(player->stage, player->guild));
}

const Handlers RANKINGS{{RANKING_GET_ALL_USER_STAGE_RANKING, RankAll},
                        {RANKING_GET_ALL_FRIEND_RANKING, RankFriends}};
}
}
