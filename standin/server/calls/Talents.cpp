// The talents of the versus league. A purchase names levels alone; what they cost is known here.
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Records.h"
#include "versus/league/RoyalTalent.h"

#include <numeric>

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;
using game::RoyalTalent;

// Shows a player's talent levels and changes them in batches. Train loads prices and limits from
// the tables into TalentRules, applies each change of the request to the levels in the player's
// record, and adds up one price for all of them. Both calls end by answering with the whole set,
// not only with what has changed.
struct TalentRules
{
    explicit TalentRules(const Tables& tables)
        : highest(tables.Number("talent_max_level")),
          stagesPerLevel(tables.Number("talent_total_level_stage")),
          firstPrice(tables.Number("talent_cost")),
          dearer(tables.Number("talent_cost_add"))
    {
    }

    // With 10 stages per level, stages 1 to 10 allow one level in all and stage 11 allows two. The
    // max keeps a zero in the table from becoming a division by zero.
    int64_t LimitAt(int stage) const { return (stage - 1) / std::max<int64_t>(1, stagesPerLevel) + 1; }
    // Counts the levels of all talents together. With a first price of 100 and 50 more each time,
    // the third level costs 200, whichever talent it goes to.
    int64_t PriceOf(int64_t level) const { return firstPrice + dearer * (level - 1); }

    int64_t highest;
    int64_t stagesPerLevel;
    int64_t firstPrice;
    int64_t dearer;
};

int64_t TotalLevel(const Player& player)
{
    return std::accumulate(player.talents.begin(), player.talents.end(), int64_t{},
                           [](int64_t sum, const auto& talent) { return sum + talent.second; });
}

void ShowTalents(Call& call)
{
    call.Answer("talent_set", JsonNode::Object());
    for (const auto& [type, level] : call.Me().talents)
        call.AnswerInSet("talent_set", type, Record({{"level", level}}));
}

// Levels can also be given back, for nothing: developers begin anew that way.
void Train(Call& call)
{
    const TalentRules rules(call.tables);
    Player& me = call.Me();
    int64_t price = 0;
    int64_t total = TotalLevel(me);
    // Who already has more levels than his stage allows keeps them, but can't raise the total.
    const int64_t limit = std::max(total, rules.LimitAt(me.stage));
    const JsonNode wanted = call.Json("update_info");
    for (const auto& [type, change] : wanted.Members())
    {
        const auto number = ParseNumber<uint8_t>(type);
        Require(number && !EnumName(static_cast<RoyalTalent::ETalentType>(*number)).empty(),
                "there is no talent " + type);
        // Filed under the parsed number, not the text that was sent, so that a talent has one
        // entry.
        int& level = me.talents[std::to_string(*number)];
        const int64_t count = change.Long();
        Require(count >= -level && count <= rules.highest - level, "talent " + type + " has no such level");
        level += static_cast<int>(count);
        // With a total of 4 and a count of 2, he pays for levels 5 and 6. A negative count skips
        // the loop and only lowers the total.
        for (int64_t bought = 1; bought <= count; ++bought)
            price += rules.PriceOf(total + bought);
        total += count;
    }
    Require(total <= limit, "he has to clear more stages first");
    if (price > 0)
        call.SpendCoins(price);
    ShowTalents(call);
    ShowGoods(call);
}

const Handlers TALENTS{{ATALENT, ShowTalents}, {ATALENT_INC, Train}};
}
}
