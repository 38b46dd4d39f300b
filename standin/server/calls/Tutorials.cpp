// What tutorials give the player to try out.
#include "server/statics/story/Tutorial.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Records.h"

namespace standin
{
namespace
{
using enum game::EServerMethod;
using game::ServerStatics::Tutorial;

// The game asks again until it has heard the answer, so a second time is no error.
void PayOnce(Call& call)
{
    const auto row = call.tables.Get<Tutorial>("tutorial", call.Number("tutorial_id"));
    if (row.item_ids != "-" &&
        call.Me().tutorialsPaid.try_emplace(std::to_string(row.id), call.now.time).second)
        call.Reward(row.item_ids);
    ShowGoods(call);
}

const Handlers TUTORIALS{{REWARD_TUTORIAL, PayOnce}, {ROYAL_TUTORIAL_COMPLETE, PayOnce}};
}
}
