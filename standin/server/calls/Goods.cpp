// Hearts, items, what coins buy, and the free continue.
#include "server/statics/shop/ItemPackage.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Records.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;
using game::ServerStatics::ItemPackage;
using Category = ItemPackage::EItemPackageCategory;

constexpr int FAILURES_FOR_CONTINUE = 20; // The popup's gauge has as many marks.
constexpr int MOST_PACKAGES_AT_ONCE = 99;

// Reckoned anew from the purchases whenever goods are shown, so there is no stored sum to keep in
// step.
struct Spending
{
    int64_t count = 0;
    int64_t total = 0;
    int64_t latest = 0;
};

Spending SpendingOf(Call& call)
{
    Spending spending;
    for (const auto& [product, times] : call.Me().purchases)
    {
        spending.count += std::ssize(times);
        // Goes by the price that the table has now. Two purchases of a product at 500 add 2 to the
        // count and 1000 to the total.
        spending.total += std::ssize(times) * call.tables.Find("payment", "id", product)["price"].Long();
        for (const int64_t time : times)
            spending.latest = std::max(spending.latest, time);
    }
    return spending;
}

// Frames, bubbles and names, a thousand numbers for each kind. They are worn and not used up.
bool IsDecoration(const std::string& itemId)
{
    const int64_t id = ParseNumber<int64_t>(itemId).value_or(0);
    return id >= 10'000 && id < 13'000;
}

void UseItems(Call& call)
{
    Player& me = call.Me();
    const JsonNode wanted = call.Json("items_count_set");
    for (const auto& [id, count] : wanted.Members())
    {
        // A negative count would pass the next check and add to the stock instead of taking from
        // it.
        Require(count.Int() > 0, "the count of item " + id + " is none");
        Player::Item& item = me.items[id];
        Require(item.count >= count.Int(), "too few of item " + id, Refusal::TOO_FEW_ITEMS);
        // A decoration must be owned, but its count stays. The first two digits are its kind, and
        // one of each kind is worn: 11005 takes the place of 11002 under "11".
        if (IsDecoration(id))
            me.profile.decorations[id.substr(0, 2)] = id;
        else
            item.count -= count.Int();
        // The pocket is already taken from his items. SharePocket gets no count, so two at once
        // would be used up for one sharing.
        if (IsPocket(call, id))
        {
            Require(count.Int() == 1, "pockets are shared one by one");
            SharePocket(call, id);
        }
    }
    ShowGoods(call);
}

void CountFailure(Call& call)
{
    int& failures = call.Me().failures;
    // Stops at the full gauge, so further failures don't save up for a second continue.
    failures = std::min(failures + 1, FAILURES_FOR_CONTINUE);
    ShowFailures(call);
}

void ContinueForFree(Call& call)
{
    Require(call.Me().failures >= FAILURES_FOR_CONTINUE, "the gauge is not full", Refusal::ALREADY_RECEIVED);
    call.Me().failures = 0;
    ShowFailures(call);
}

void BuyPackage(Call& call)
{
    const auto package = call.tables.Get<ItemPackage>("item_package", call.Number("package_id"));
    // A continue without a price is paid for with the full gauge; any other package without a
    // price is refused below.
    if (package.cash == 0 && static_cast<Category>(package.category) == Category::GAME_CONTINUE)
        return ContinueForFree(call);
    Require(package.cash > 0, "coins don't buy that package");
    // Coins are checked for each package in turn. If they run out at the third, the refusal takes
    // back the first two as well.
    for (int64_t left = call.Number("count", 1, MOST_PACKAGES_AT_ONCE); left > 0; --left)
    {
        call.SpendCoins(package.cash);
        call.Reward(package.item_ids);
    }
}

// Hearts grow by the server's clock, whatever the game has counted. Where that is more, it goes by old rules.
void CompareHearts(Call& call)
{
    ShowGoods(call);
    // What can't be read counts as 0 and brings no table.
    if (ParseNumber<int64_t>(call.Text("heart_new")).value_or(0) > call.Me().hearts)
        call.AnswerInSet("statics", "systems", call.tables.All()["systems"]);
}

const Handlers GOODS{
    {USERATTR, ShowGoods},
    {USERATTR_SYNC, ShowGoods},
    {USERATTR_HEART_SYNC, CompareHearts},
    {AITEM, ShowGoods},
    {AITEM_USE, UseItems},
    {APAYMENT_PACKAGE, BuyPackage},
    {FAILMANAGEMENT, ShowFailures},
    {FAILMANAGEMENT_INC, CountFailure},
};
}

void ShowGoods(Call& call)
{
    const Player& me = call.Me();
    const Spending spending = SpendingOf(call);
    JsonNode general =
        Record({{"cash", me.coins}, {"pay_count", spending.count}, {"pay_total", spending.total}});
    if (spending.count > 0)
        general.Set("last_paid", std::to_string(spending.latest));
    call.Answer("user_attr", general); // The analytics events read this one.
    // Mind the names: `cash` is his coins, while `coin` is his contribution.
    call.Answer("adventure_user_attr", Record({{"cash", me.coins},
                                               {"coin", me.contribution},
                                               {"heart", me.hearts},
                                               {"heart_last_changed", me.heartsChanged},
                                               {"star", me.Stars()},
                                               {"pay_count", spending.count}}));
    // Items with a count of 0 are listed too, so the game learns what has been used up.
    for (const auto& [id, item] : me.items)
        call.AnswerInSet("adventure_item_set", id,
                         Record({{"item_id", id}, {"count", item.count}, {"expire_at", item.endlessUntil}}));
}

void ShowFailures(Call& call)
{
    const int failures = call.Me().failures;
    // The same limit as in ContinueForFree, so a free chance is shown just when it would be
    // granted.
    call.Answer("user_fail_status",
                Record({{"fail", failures}, {"free_chance", failures >= FAILURES_FOR_CONTINUE}}));
}
}
