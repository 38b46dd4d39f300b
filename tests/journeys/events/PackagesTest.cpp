/*
 * Buys event packages one by one or all together and checks the coins, decorations and badges in
 * the server's books against what the shop still offers. Open and Pay are the usual way through
 * the shop; the test with SilentStore replaces the store to hold an order open. Others move the
 * clock or disturb the server to see when the offer appears and goes.
 */
#include "tests/journeys/events/GiftJourney.h"
#include "tests/journeys/services/SilentShop.h"

namespace
{
using standin::Fault;

class PackagesJourney : public GiftJourney
{
protected:
    void Open() { player.Tap("OfferOpenPackage").WaitForPopup("PopupOpenPackage").Wait(3); }
    void Pay() { player.Tap("BTN_StoreBuy").WaitForPopup("PopupPaymentSucess").Tap("BTN_OK").Wait(1); }
};

TEST_F(PackagesJourney, APackageIsSoldOnceAndWornAtOnce)
{
    ArriveAt(12);
    const int64_t coins = Books().coins;
    Open();
    player.Tap("OBJ_SilverTab/BTN_Buy");
    Pay();
    EXPECT_EQ(Books().coins, coins + 300);
    EXPECT_EQ(Books().profile.decorations["10"], "10002");
    EXPECT_TRUE(player.Sees("OBJ_GoldTab")) << "the next that is on sale";
    EXPECT_FALSE(player.Sees("OBJ_Top/BTN_Buy")) << "all three can't be had any more";
    player.Tap("BTN_exit").WaitForPopup("");

    ComeBackAfter(3 * DAY + HOUR);
    EXPECT_FALSE(player.Sees("OfferOpenPackage"));
}

TEST_F(PackagesJourney, ItsEndIsToldInTheTimeOfHisPhone)
{
    clock->SetZone(player::NEW_YORK);
    ArriveAt(12); // at noon in UTC
    Open();
    // 7:00 in New York is 12:00 UTC, for on 6 March the city is still five hours behind.
    EXPECT_EQ(player.Reads("TXT_OpenDay"), "Until 3/6, 7:00");
}

TEST_F(PackagesJourney, WhoHasOrderedOneOfThemNeverPaysForAllThreeAsWell)
{
    ArriveAt(12);
    // The test keeps its own share of the store, through which it counts the orders and later
    // answers the first one by hand.
    const auto store = std::make_shared<SilentStore>();
    const int64_t coins = Books().coins;
    SilentStore::Use(store);
    Open();
    player.Tap("OBJ_SilverTab/BTN_Buy").Wait(11).Tap("BTN_StopWaiting").WaitForPopup("PopupOpenPackage");
    player.Tap("OBJ_Top/BTN_Buy").Wait(3);
    EXPECT_EQ(store->late.size(), 1) << "while the store keeps silent";
    // The delay must be set before the receipt is handed over. It opens a gap of 5 seconds in
    // which the package is paid for but not yet delivered, and the next tap falls into it.
    server.Spoil({.kind = Fault::LATE, .call = "payment/cash/item", .seconds = 5});
    store->late.at(0)(game::StoreKitPort::Receipt{});
    player.Tap("OBJ_Top/BTN_Buy").WaitFor("Silver Pack\nHere you are!");
    EXPECT_EQ(store->late.size(), 1) << "while it is owed to him";
    EXPECT_FALSE(player.Sees("OBJ_Top/BTN_Buy")) << "now that he has it";
    EXPECT_EQ(Books().coins, coins + 300);
}

TEST_F(PackagesJourney, AllThreeTogetherEndTheOffer)
{
    ArriveAt(12);
    Open();
    player.Tap("OBJ_Top/BTN_Buy");
    Pay();
    player.WaitForPopup("");
    EXPECT_EQ(Books().profile.decorations.size(), 3);
    for (const char* badge : {"13001", "13002", "13003", "13004", "13005", "13006"})
        EXPECT_EQ(CountOf(badge), 1) << "for the guild that he leads";
    EXPECT_FALSE(player.Sees("OfferOpenPackage"));
}

TEST_F(PackagesJourney, AnOfferWithoutAnEndWaitsUntilTheServerHasSetIt)
{
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "userflag/update", .times = Fault::ALWAYS, .code = 987});
    ArriveAt(12);
    EXPECT_FALSE(player.Sees("OfferOpenPackage"));

    constexpr double LATER_THAN_THE_LOBBY_WAITS = 12;
    server.EndFaults();
    server.Spoil({.kind = Fault::LATE, .call = "userflag/update", .seconds = LATER_THAN_THE_LOBBY_WAITS});
    player.Restart().WaitFor("OfferOpenPackage");
}
}
