// The shop of a guild. Whoever opens it first after it was renewed draws the goods for all members.
#include "framework/core/text/StringHelper.h"
#include "server/statics/guild/FamilyShop.h"
#include "server/statics/guild/FamilyShopSlotData.h"
#include "server/statics/service/ESystem.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/guild/GuildRecords.h"

#include <cmath>
#include <set>

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;
using game::ServerStatics::EFamShopAttr;
using game::ServerStatics::FamilyShop;
using game::ServerStatics::FamilyShopSlotData;
using game::StringHelper::Split;

// The id of the goods that GoodsFor allows when a slot has none for a currency it can draw.
constexpr int SPARE_GOODS = 1;

// One entry of an offer. Its position says which slot it lies in: slot 1 has the first entry.
struct Article
{
    int64_t goods;
    int64_t discount; // In percent.
};

// Gives the time of day in milliseconds since midnight, so "11:00:00" becomes 39,600,000. An empty
// entry in the table gives way to the fallback, but a text that is no time counts as midnight.
int64_t RenewalOfDay(const Call& call, std::string_view key, const char* fallback)
{
    const std::string text = call.tables.Text(key);
    const auto time = DateTime::ParseExact(text.empty() ? fallback : text, "HH:mm:ss");
    return static_cast<int64_t>(time.value_or(DateTime::MIN).TimeOfDay().TotalMilliseconds());
}

// There are two renewals a day, and the first has to be the earlier one. With 11:00 and 21:00, an
// offer drawn at 10:00 lasts until 11:00, one at 15:00 until 21:00, and one at 22:00 until 11:00
// tomorrow. At exactly 11:00 the next one is already 21:00.
int64_t NextRenewal(const Call& call)
{
    const int64_t midnight = Moment::StartOf(call.now.Today());
    const int64_t first = midnight + RenewalOfDay(call, game::ESystem::FAM_SHOP_INIT_TIME_1, "11:00:00");
    const int64_t second = midnight + RenewalOfDay(call, game::ESystem::FAM_SHOP_INIT_TIME_2, "21:00:00");
    if (call.now.time < first)
        return first;
    return call.now.time < second ? second : first + Moment::DAY;
}

// Reads "12:30,7:0" as goods 12 at 30 percent off and goods 7 at full price. A discount that is no
// number becomes -1, which AllowsDiscount refuses.
std::vector<Article> ArticlesIn(std::string_view offer)
{
    std::vector<Article> articles;
    for (const std::string_view entry : Split(offer, ','))
    {
        const auto parts = Split(entry, ':');
        Require(parts.size() == 2, "that is no goods with its discount: " + std::string(entry));
        articles.push_back(
            {ParseNumber<int64_t>(parts[0]).value_or(0), ParseNumber<int64_t>(parts[1]).value_or(-1)});
    }
    return articles;
}

// For each currency that the slot can draw, its goods, or else the spare ones.
std::set<int64_t> GoodsFor(const Call& call, const FamilyShopSlotData& slot)
{
    std::set<int64_t> allowed;
    // Two weights, the one for points first and the one for coins second. With "100:0" only goods
    // that cost points are allowed; with "70:30" those of both currencies are.
    const auto weights = Split(slot.cost_type_rate, ':');
    Require(weights.size() == 2, "the table gives that slot no currency");
    for (const auto& [currency, weight] :
         {std::pair{EFamShopAttr::CP, weights[0]}, {EFamShopAttr::coin, weights[1]}})
    {
        if (ParseNumber<double>(weight).value_or(0) <= 0)
            continue;
        const size_t before = allowed.size();
        for (const std::string_view id : Split(slot.item_pocket, ','))
        {
            const auto goods =
                call.tables.Known<FamilyShop>("family_shop", ParseNumber<int64_t>(id).value_or(0));
            if (goods && goods->ParsedCost().reward_type == static_cast<int>(currency))
                allowed.insert(goods->id);
        }
        // If the set hasn't grown, the slot has no goods for this currency, and the spare ones
        // stand in. This is decided for each currency by itself, so a slot can allow its own goods
        // for one and the spare ones for the other.
        if (allowed.size() == before)
            allowed.insert(SPARE_GOODS);
    }
    return allowed;
}

// Allows whole tens from the minimum to just below the maximum. From 10 to 50 these are 10, 20, 30
// and 40. If that leaves nothing, as from 30 to 30, the minimum itself is allowed.
bool AllowsDiscount(const FamilyShopSlotData& slot, int64_t discount)
{
    const int least = slot.discount_rate_min / 10;
    const int most = std::max(slot.discount_rate_max / 10 - 1, least);
    return discount % 10 == 0 && discount / 10 >= least && discount / 10 <= most;
}

void ShowShop(Call& call)
{
    const Guild guild = OwnGuild(call);
    const Player::GuildShopping& shopping = call.Me().guildShopping;
    // Once the offer is over its goods go out as an empty text, and DrawOffer accepts new ones.
    // The slots he has bought from end with their own time in the same way.
    call.Answer("user_family_shop_data",
                Record({{"merchandises", call.now.time < guild.offer.until ? guild.offer.goods : ""},
                        {"bought_slot", call.now.time < shopping.until ? ListOf(shopping.slots) : ""},
                        {"created", call.now.Local(call.now.time).ToText()}}));
}

void DrawOffer(Call& call)
{
    Guild guild = OwnGuild(call);
    if (call.now.time < guild.offer.until) // Another member was faster.
        return ShowShop(call);
    // The goods come drawn from the game; here they are only checked against the tables before the
    // whole guild gets them.
    const std::string offer = call.RequiredText("merchandises");
    const std::vector<Article> articles = ArticlesIn(offer);
    const auto slots = call.tables.Rows<FamilyShopSlotData>("family_shop_slot_data");
    // Has to come before the loop, which uses the same index for both lists. Goods are compared
    // with slots in the order of the rows, while BuyFromShop goes by the slot's id less one, so
    // the rows have to be in the order of their ids, from 1.
    Require(articles.size() == slots.size(), "that are not as many goods as there are slots");
    for (size_t i = 0; i < slots.size(); ++i)
        Require(GoodsFor(call, slots[i]).contains(articles[i].goods) &&
                    AllowsDiscount(slots[i], articles[i].discount),
                Format("slot {0} never offers that", slots[i].id));
    guild.offer = {.until = NextRenewal(call), .goods = offer};
    call.books.ledger.Save(guild);
    ShowShop(call);
}

// Prices are rounded as the game shows them: halves to the even number.
int64_t PriceOf(const FamilyShop& goods, int64_t discount)
{
    // With 25 at 50 percent off, 12.5 becomes 12; with 15, 7.5 becomes 8.
    const auto full = static_cast<float>(goods.ParsedCost().reward_count);
    return std::lrint(full * (1 - static_cast<float>(discount) / 100));
}

void BuyFromShop(Call& call)
{
    const Guild guild = OwnGuild(call);
    Require(call.now.time < guild.offer.until, "the goods have changed", Refusal::TOO_LATE);
    const auto slot = call.tables.Get<FamilyShopSlotData>("family_shop_slot_data", call.Number("slot_id"));
    Require(slot.unlock_level <= guild.level, "the guild hasn't that slot yet", Refusal::NOT_HIS_RIGHT);
    const std::vector<Article> articles = ArticlesIn(guild.offer.goods);
    // Keeps the index below inside the offer: with 6 articles, slot 6 takes the last one, at index
    // 5.
    Require(slot.id <= std::ssize(articles), "nothing lies there");
    const Article article = articles[slot.id - 1];
    const auto goods = call.tables.Get<FamilyShop>("family_shop", call.Number("family_shop_id"));
    // The game names the goods that it showed him. If others have been drawn since, he is refused
    // instead of paying for something he didn't choose.
    Require(article.goods == goods.id, "other goods lie there", Refusal::TOO_LATE);
    call.RequirePresentPrices(); // Also of what costs points.

    Player& me = call.Me();
    // What he has bought belongs to one offer, known by the time it ends. At the first purchase
    // from a new offer the old slots are dropped, so that they don't block the new goods.
    if (me.guildShopping.until != guild.offer.until)
        me.guildShopping = {.until = guild.offer.until};
    Require(std::ranges::count(me.guildShopping.slots, slot.id) == 0, "he has bought that",
            Refusal::ALREADY_RECEIVED);
    me.guildShopping.slots.push_back(slot.id);

    // The discount is that of the saved offer, not one that the call gives.
    const int64_t price = PriceOf(goods, article.discount);
    if (goods.ParsedCost().reward_type == static_cast<int>(EFamShopAttr::coin))
        call.SpendCoins(price);
    else
    {
        // Points are compared before they are taken, so they can't fall below zero; having exactly
        // the price is enough.
        Require(me.contribution >= price, "too few points", Refusal::TOO_FEW_POINTS);
        me.contribution -= price;
    }
    call.Reward(goods.item_ids);
    ShowShop(call);
}

const Handlers GUILD_SHOP{
    {FAMILYSHOP_GET, ShowShop},
    {FAMILYSHOP_SET_MERCHANDISE, DrawOffer},
    {FAMILYSHOP_BUY, BuyFromShop},
};
}
}
