/*
 * Checks the shop's tables for offers that would cheat a buyer. Payment rows sell for money,
 * item_package rows with a cash price sell for coins, and both are brought to one measure, the
 * coin. WorthOf adds up what a product holds by way of CoinsForOne, and CoinsFor tells what the
 * same money buys in plain coins. The tests compare the two, and also quantities, stores and
 * bundles.
 */
#include "framework/ui/rewards/RewardData.h"
#include "server/statics/shop/ItemPackage.h"
#include "server/statics/shop/Payment.h"
#include "standin/server/books/Tables.h"
#include "tests/platform/FreshStart.h"

#include <gmock/gmock.h>

#include <ranges>

namespace
{
using game::RewardData;
using game::ServerStatics::ItemPackage;
using game::ServerStatics::Payment;

// What somebody reckons who compares before he pays: money in coins, and goods in what coins buy them for.
class PricesTest : public FreshStart
{
protected:
    static std::vector<RewardData> Parse(const std::string& goods)
    {
        return RewardData::ParseItemIDs(goods, true);
    }
    // Type and sub without the count, so that different amounts of the same goods compare as
    // equal.
    static std::string KindOf(const RewardData& goods)
    {
        return platform::Format("{0}:{1}", goods.reward_type, goods.reward_sub);
    }
    std::vector<ItemPackage> SoldForCoins() const
    {
        auto packages = tables.Rows<ItemPackage>("item_package");
        std::erase_if(packages, [](const ItemPackage& package) { return package.cash == 0; });
        return packages;
    }
    // What only comes in packages is a present on top.
    double CoinsForOne(const RewardData& wanted) const
    {
        if (wanted.reward_type == static_cast<int>(game::ERewardType::COIN))
            return 1;
        double lowest = INFINITY;
        // The cheapest price for one piece counts: 3 pieces for 30 coins and 5 for 40 give 8. The
        // double comes first to avoid whole-number division.
        for (const ItemPackage& package : SoldForCoins())
            if (const RewardData sold(package.item_ids); KindOf(sold) == KindOf(wanted))
                lowest = std::min(lowest, double{1} * package.cash / sold.reward_count);
        // Goods that are never sold alone add 0, as infinity would let any package pass.
        return lowest == INFINITY ? 0 : lowest;
    }
    double WorthOf(const Payment& product) const
    {
        double worth = product.count + product.count_bonus;
        for (const RewardData& goods :
             Parse(tables.Get<ItemPackage>("item_package", product.item_package_id).item_ids))
            worth += goods.reward_count * CoinsForOne(goods);
        return worth;
    }
    // Takes the best rate among plain coin products that this money can pay for, and scales it up.
    // If 500 buys 60 coins, 1000 is worth 120. Without such a product the result is 0.
    double CoinsFor(int money) const
    {
        double most = 0;
        for (const Payment& product : products)
            if (product.item_package_id == 0 && product.price <= money)
                most = std::max(most, double{1} * money * product.count / product.price);
        return most;
    }
    bool IsPackage(const Payment& product) const
    {
        return product.item_package_id != 0 &&
               product.category != static_cast<int>(game::ServerStatics::Category::fam_pocket);
    }

    // Must stand before products, which is read from it, as members are initialised in the order
    // of their declaration.
    const standin::Tables tables;
    const std::vector<Payment> products = tables.Rows<Payment>("payment");
};

TEST_F(PricesTest, APackageHoldsMoreThanItsPriceBuysInCoins)
{
    constexpr int SHOWN_AS_ITS_WORTH = 10; // The shop crosses out ten times the price of what it sells once.
    for (const Payment& product : products)
    {
        if (!IsPackage(product))
            continue;
        const bool isBasic =
            product.shop_type == static_cast<int>(game::ServerStatics::ShopType::basic_package);
        EXPECT_GE(WorthOf(product), CoinsFor(product.price * (isBasic ? SHOWN_AS_ITS_WORTH : 1)))
            << product.market_item_id;
    }
}

TEST_F(PricesTest, WhoBuysMoreAtOncePaysNoMoreForEach)
{
    // The product is among those it is compared with, so the best rate is met exactly and a worse
    // one fails.
    for (const Payment& product : products)
        if (product.item_package_id == 0)
            EXPECT_GE(product.count, CoinsFor(product.price)) << product.market_item_id;

    std::map<std::string, std::map<int, double>> pricesOfOne;
    for (const ItemPackage& package : SoldForCoins())
    {
        const RewardData sold(package.item_ids);
        // The inner map is ordered by amount, so the prices for one piece run from the smallest
        // package to the largest. They may stay equal but not rise.
        pricesOfOne[KindOf(sold)][sold.reward_count] = double{1} * package.cash / sold.reward_count;
    }
    for (const auto& [kind, prices] : pricesOfOne)
        EXPECT_TRUE(std::ranges::is_sorted(std::views::values(prices), std::greater<>())) << kind;
}

TEST_F(PricesTest, EachStoreSellsTheSame)
{
    std::map<std::string, std::set<std::string>> offers;
    for (const platform::JsonNode& row : tables.All()["payment"]["data"].Items())
    {
        platform::JsonNode offer;
        // Leaves out the columns that must differ between stores. As sets, the offers compare
        // whatever their order in the table.
        for (const auto& [column, cell] : row.Members())
            if (column != "id" && column != "market")
                offer.Set(column, cell);
        offers[row["market"].Text()].insert(offer.ToText());
    }
    EXPECT_EQ(offers["google"], offers["onestore"]);
}

TEST_F(PricesTest, AllPackagesTogetherHoldWhatEachHoldsAndCostLess)
{
    int saved = 0;
    std::map<std::string, int> missing;
    // The single packages count as plus and the bundle as minus. If they hold 2, 1 and 1 of a kind
    // and the bundle 4, the sum is 0; anything above 0 is missing from the bundle.
    for (const auto& [number, sign] : {std::pair("501", 1), {"502", 1}, {"503", 1}, {"500", -1}})
    {
        Payment product;
        product.DecodeFromJson(tables.Find("payment", "standard_id", number));
        saved += sign * product.price;
        missing["coins"] += sign * product.count;
        for (const RewardData& goods :
             Parse(tables.Get<ItemPackage>("item_package", product.item_package_id).item_ids))
            missing[KindOf(goods)] += sign * goods.reward_count;
    }
    EXPECT_GT(saved, 0);
    for (const auto& [kind, count] : missing)
        EXPECT_LE(count, 0) << kind;
}

TEST_F(PricesTest, WhatThePackagesBringToDressAProfileCanBeWornTogether)
{
    std::set<int> kinds;
    const auto bundle = tables.Find("payment", "market_item_id", Payment::OPEN_PACKAGE_ALL_MARKET_ID);
    // The thousands tell the kind: 10'004 and 10'017 are both kind 10, and the second insert would
    // fail, as two of a kind can't be worn together.
    for (const RewardData& item :
         Parse(tables.Get<ItemPackage>("item_package", bundle["item_package_id"].Long()).item_ids))
        if (item.reward_sub >= 10'000 && item.reward_sub < 13'000)
            EXPECT_TRUE(kinds.insert(item.reward_sub / 1000).second) << item.reward_sub;
}
}
