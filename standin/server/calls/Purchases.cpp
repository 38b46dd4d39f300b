// The store's products. No money is taken, so no receipt is asked for.
#include "framework/ui/rewards/RewardData.h"
#include "realtime/chat/EChatMsgID.h"
#include "server/statics/shop/ItemPackage.h"
#include "server/statics/shop/Payment.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Records.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;
using game::ServerStatics::ItemPackage;
using game::ServerStatics::Payment;

JsonNode TotalOf(const std::string& productId, const std::vector<int64_t>& times)
{
    const auto dateOf = [](int64_t time) { return Moment::Utc(time).ToText(); };
    return Record({{"payment_id", productId},
                   {"cnt", times.size()},
                   {"created", ListOf(std::views::transform(times, dateOf))}});
}

void ShowSpending(Call& call)
{
    const auto monthOf = [&](int64_t time) { return call.now.Local(time).ToText("yyyyMM"); };
    int64_t thisMonth = 0;
    for (const auto& [id, times] : call.Me().purchases)
    {
        call.AnswerInSet("payment_stats_total_set", id, TotalOf(id, times));
        const int64_t price = call.tables.Find("payment", "id", id)["price"].Long();
        thisMonth += price * std::ranges::count(times, monthOf(call.now.time), monthOf);
    }
    call.Answer("payment_stats_monthly", Record({{"price", thisMonth}}));
    ShowGoods(call);
}

bool Unpack(Call& call, const ItemPackage& package)
{
    const bool hasGoods = call.Reward(package.item_ids);
    const game::RewardData points(package.family_item_ids); // Who has no guild keeps them for his first one.
    if (!points.isNoData())
        call.Reward(call.tables.Find("item", "id", std::to_string(points.reward_sub))["value"].Text());
    return hasGoods;
}

// How often a product may be bought, the game asks before he pays. What he has paid for is his.
void Credit(Call& call)
{
    const auto product = call.tables.Get<Payment>("payment", call.Number("cash_item_id"));
    Require(call.Number("count") == 1, "the store sells one at a time");
    call.Me().purchases[std::to_string(product.id)].push_back(call.now.time);

    bool hasGoods = call.Reward(
        game::RewardData(game::ERewardType::COIN, product.count + product.count_bonus).GetRewardString());
    if (product.category == static_cast<int>(game::ServerStatics::Category::cash_shop) &&
        product.item_package_id != 0)
        call.books.guilds.Boast(call.Me(), game::EChatMsgID::BUY_PACK_MESSAGE, 1);
    if (product.item_package_id != 0)
        if (const auto package = call.tables.Known<ItemPackage>("item_package", product.item_package_id))
            hasGoods |= Unpack(call, *package);
    Require(hasGoods, "the tables know nothing of what he has paid for"); // So it stays owed.
    ShowSpending(call);
}

const Handlers PURCHASES{
    {PAYMENT_CASH_ITEM, Credit},
    {PAYMENT_CASH_STATUS, ShowSpending},
    {PAYMENT_PAYMENT_STAT, ShowSpending},
};
}
}
