// What start-up and the lobby ask about guilds, the league's ranking and the story, none of which is kept
// here.
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Records.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;

void ShowNoGuild(Call& call)
{
    call.Answer("family_info", JsonNode::Object());
}

void RankNoGuilds(Call& call)
{
    call.Answer("family_ranking_info_set", JsonNode::Object());
    call.Answer("user_family_ranking_info", Record({{"total_count", 0}}));
}

void RankNoDuellists(Call& call)
{
    call.Answer("royal_ranking_info_set", JsonNode::Object());
}

void ShowNoStoryReward(Call& call)
{
    call.Answer("last_reply_reward", Record({{"id", 0}}));
}

const Handlers ABSENT{
    {FAMILYINFO_GET_MY_FAMILY_INFOS, ShowNoGuild},
    {RANKING_GET_ALL_FAMILY_STAGE_RANKING, RankNoGuilds},
    {ROYALRANKING_RANK, RankNoDuellists},
    {MURLEFEED_HISTORY, ShowNoStoryReward},
};
}
}
