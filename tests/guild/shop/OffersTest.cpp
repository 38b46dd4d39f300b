/*
 * Checks how the guild shop turns texts of the form "goods:rate" into priced offers, how it draws
 * such texts from the slots, and whether the packaged tables keep members' prices below those of
 * the ordinary shop. Drawing and parsing meet in that text: what DrawMerchandises returns is read
 * back by OffersOf.
 */
#include "framework/core/text/StringHelper.h"
#include "guild/shop/PopupFamShop.h"
#include "server/statics/PackagedStatics.h"
#include "server/statics/Statics.h"
#include "server/statics/shop/ItemPackage.h"
#include "tests/server/ModelFixture.h"

namespace game
{
namespace
{
class OffersTest : public ModelFixture
{
protected:
    OffersTest()
    {
        // A cost ends with its amount. Goods 1 have cost type 1 and goods 2 and 3 have type 2,
        // which the drawing test relies on.
        FillTable("family_shop",
                  R"({id: 1, cost: "1:0:150"}, {id: 2, cost: "2:0:5"}, {id: 3, cost: "2:0:15"})");
    }
};

TEST_F(OffersTest, APriceIsRoundedToTheEvenCoin)
{
    // A half goes to the even neighbour: 5 less 10 percent is 4.5 and becomes 4, while 15 less 10
    // percent is 13.5 and becomes 14. A rate that is missing or not a number counts as no
    // discount.
    for (const auto& [offer, price] :
         {std::pair{"1:0", 150}, {"1:30", 105}, {"2:10", 4}, {"3:10", 14}, {"2:x", 5}, {"2", 5}})
        EXPECT_EQ(PopupFamShop::OffersOf(offer).at(0).Price(), price) << offer;
}

TEST_F(OffersTest, GoodsThatTheTableLacksKeepTheirPlace)
{
    const auto offers = PopupFamShop::OffersOf("2:0,99:20,1:10");
    ASSERT_EQ(offers.size(), 3);
    // Unknown goods yield an entry with a null pointer instead of being skipped, so whoever reads
    // offers must check goods before using it.
    EXPECT_EQ(offers[1].goods, nullptr);
    EXPECT_EQ(offers[2].goods->id, 1);
    EXPECT_EQ(offers[2].rate, 10);
}

TEST_F(OffersTest, ADrawnOfferIsOneThatItsSlotAllows)
{
    FillModel("family_info: {id: 7}");
    // The weights in cost_type_rate are for type 2 first and type 1 second. "0:1" thus leaves
    // goods 1 of the pocket "1,2", and "1:0" leaves goods 3 of "1,3".
    FillTable("family_shop_slot_data", R"(
        {id: 1, discount_rate_min: 10, discount_rate_max: 30, cost_type_rate: "0:1", item_pocket: "1,2"},
        {id: 2, discount_rate_min: 20, discount_rate_max: 20, cost_type_rate: "1:0", item_pocket: "1,3"})");
    std::set<int> rates;
    for (int i = 0; i < 60; ++i)
    {
        const auto offers = PopupFamShop::OffersOf(PopupFamShop::DrawMerchandises());
        ASSERT_EQ(offers.size(), 2);
        EXPECT_EQ(offers[0].goods->id, 1);
        EXPECT_EQ(offers[1].goods->id, 3);
        EXPECT_EQ(offers[1].rate, 20);
        rates.insert(offers[0].rate);
    }
    // Rates move in steps of ten and stop short of the maximum, so 10 to 30 gives 10 and 20. Where
    // both bounds are 20, as in the second slot, the rate is 20.
    EXPECT_THAT(rates, testing::ElementsAre(10, 20));
}

// The guide promises members a special price. The ordinary shop sells several at once.
TEST_F(OffersTest, WhatIsSoldForCoinsCostsLessThanInTheOrdinaryShop)
{
    PackagedStatics::Load();
    FillModel("family_info: {id: 7}");
    std::set<std::string, std::less<>> drawn;
    constexpr int MILLISECONDS = 1000; // The present one decides which goods are drawn.
    // Goes through a full second, so that every millisecond has had its draw. The set keeps one
    // copy of each distinct offer.
    for (int time = 0; time < MILLISECONDS; ++time, clock->Advance(0.001))
    {
        const std::string merchandises = PopupFamShop::DrawMerchandises();
        for (const std::string_view entry : StringHelper::Split(merchandises, ','))
            drawn.emplace(entry);
    }

    const auto costsCoins = [](const ServerStatics::FamilyShop& goods)
    { return goods.ParsedCost().reward_type == static_cast<int>(ServerStatics::EFamShopAttr::coin); };
    std::set<int> compared;
    for (const std::string& entry : drawn)
    {
        const PopupFamShop::Offer offer = PopupFamShop::OffersOf(entry).at(0);
        const RewardData goods(offer.goods->item_ids);
        for (const auto& package : Statics::Instance().item_package)
        {
            const auto ordinary = RewardData::ParseItemIDs(package->item_ids, true);
            // Comparable is just a package that costs coins and holds a single kind of item, the
            // same one as the offer.
            if (!costsCoins(*offer.goods) || package->cash == 0 || ordinary.size() != 1 ||
                ordinary[0].reward_type != goods.reward_type || ordinary[0].reward_sub != goods.reward_sub)
                continue;
            // Compares prices per piece without dividing. One piece for 90 against five for 500
            // gives 90 * 5 = 450, which is less than 500 * 1.
            EXPECT_LT(offer.Price() * ordinary[0].reward_count, package->cash * goods.reward_count) << entry;
            compared.insert(offer.goods->id);
        }
    }
    // Goods without a counterpart would slip through the loop unnoticed, so all goods sold for
    // coins must have been compared at least once.
    EXPECT_EQ(compared.size(), Statics::Instance().family_shop.Where(costsCoins).size());
}
}
}
