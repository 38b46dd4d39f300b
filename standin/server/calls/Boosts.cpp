// The boosts of the versus league: one is held at a time, for the next quick match.
#include "framework/ui/rewards/RewardData.h"
#include "server/statics/shop/EItemType.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Records.h"
#include "versus/league/boosts/RoyalBoostController.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;
using game::RoyalBoostController;

// The held boost is a flag of the player with the boost's id as its value, so ShowFlags tells the
// game about it.
const std::string HELD{RoyalBoostController::KEY_CURRENT_ROYAL_BOOST};

void Buy(Call& call)
{
    Player& me = call.Me();
    const int64_t id = call.Number("boost_id");
    // Ids count from 1, so the number of boosts is also the last id.
    Require(id >= 1 && id <= std::ssize(RoyalBoostController::Boosts()), "there is no such boost");
    if (call.Number("by_item") == 1)
    {
        int64_t& chips = me.items[std::to_string(game::EItemType::ROYAL_BOOST)].count;
        Require(chips > 0, "he has no boost chip");
        --chips;
    }
    else
        call.SpendCoins(game::RewardData(call.tables.Text("royal_boost_cost")).reward_count);
    // He has paid by now. A boost that he still held is replaced, as there is one flag for it.
    me.flags[HELD] = std::to_string(id);
    ShowFlags(call);
    ShowGoods(call);
}

void Use(Call& call)
{
    call.Me().flags.erase(HELD);
    ShowFlags(call);
}

const Handlers BOOSTS{{ROYAL_BOOST, Buy}, {ROYAL_BOOST_USE, Use}};
}
}
