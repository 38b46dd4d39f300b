// What start-up and the lobby ask about the league's ranking and the story, neither of which is kept here.
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Records.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;

void RankNoDuellists(Call& call)
{
    call.Answer("royal_ranking_info_set", JsonNode::Object());
}

void ShowNoStoryReward(Call& call)
{
    call.Answer("last_reply_reward", Record({{"id", 0}}));
}

const Handlers ABSENT{
    {ROYALRANKING_RANK, RankNoDuellists},
    {MURLEFEED_HISTORY, ShowNoStoryReward},
};
}
}
