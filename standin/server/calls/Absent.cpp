// What start-up asks about the league's ranking, which isn't kept here.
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

const Handlers ABSENT{{ROYALRANKING_RANK, RankNoDuellists}};
}
}
