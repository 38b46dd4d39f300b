/*
 * Plays purchases, free coins and paid ads through the shop and compares the balance in the
 * server's books with what the player is due. A typical journey notes his coins, spoils a server
 * call, buys, lifts the fault and expects the product's coins exactly once. The orders counted in
 * StoreSettings tell separately whether he was charged again. A fault set with ALWAYS lasts until
 * EndFaults, so the order of spoiling, buying and lifting decides what is tested. BrokenPurchase
 * holds the common start of the journeys in which he has paid but nothing has arrived.
 */
#include "platform/data/Preferences.h"
#include "server/statics/Statics.h"
#include "server/statics/shop/Payment.h"
#include "services/ads/AdManager.h"
#include "shell/lobby/Lobby.h"
#include "shell/shop/OwedOrder.h"
#include "standin/ads/Ads.h"
#include "standin/store/Store.h"
#include "tests/journeys/services/SilentShop.h"
#include "tests/journeys/shop/ShopJourney.h"

namespace
{
using standin::Fault;
using standin::StoreSettings;

// Ads are for those of age.
void GrownUp(standin::Player& books)
{
    books.SkipTo(10);
    books.profile.age = 30;
    books.profile.ageTold = books.created;
}

// Goes out after he has paid. Spoiling it gives a paid order that is not credited.
constexpr const char* CREDIT = "payment/cash/item";
// Asked before the store opens, so spoiling it keeps BTN_StoreBuy away. It is asked again later in
// a purchase, which is why one journey spoils only the third call.
constexpr const char* STATISTICS = "payment/payment/stat";

TEST_F(ShopJourney, TheStarterPackIsCreditedOnceAndThenLeavesTheList)
{
    player.StartAsGuestAt(5);
    const int64_t coins = Books().coins;
    OpenShop();
    EXPECT_EQ(player.Reads("TXT_PrevPrice"), "12,000");
    player.Tap("BasicPackage/BTN_Buy").Tap("BTN_StoreCancel").Wait(1);
    // Two ways out of the store, its own button and the back key. Neither may cost or credit
    // anything.
    player.Tap("BasicPackage/BTN_Buy").WaitFor("BTN_StoreBuy").PressBack().Wait(1).WaitForPopup("");
    EXPECT_FALSE(player.Sees("BTN_StoreBuy"));
    ExpectCoins(coins);

    // The server has credited the order but the game does not learn of it and must ask again. The
    // repeat may not count, so 700 coins are expected and not 1400.
    server.Spoil({.kind = Fault::LOST_ANSWER, .call = CREDIT});
    player.Tap("BasicPackage/BTN_Buy").Tap("BTN_StoreBuy").Tap("PopupPaymentSucess/BTN_OK").WaitForPopup("");
    ExpectCoins(coins + 700);
    // The old price was read above while the pack was on offer, so its absence shows that the pack
    // has left the list.
    EXPECT_FALSE(player.Sees("TXT_PrevPrice"));
}

TEST_F(ShopJourney, AnOrderThatTheServerRefusesIsDeliveredByTheNextTapWithoutPayingAgain)
{
    player.StartAsGuestAt(5);
    const int64_t coins = Books().coins;
    OpenShop();
    server.Spoil({.kind = Fault::ERROR_CODE, .call = CREDIT, .code = 987});
    player.Tap("BasicPackage/BTN_Buy").Tap("BTN_StoreBuy");
    player.WaitFor("Your purchase is safe\nand will arrive soon.").Wait(3);
    EXPECT_FALSE(player.Sees("PopupPaymentSucess"));
    ExpectCoins(coins);

    // There is no tap on BTN_StoreBuy this time: the tap on the product must lead straight to the
    // thanks. The single order below confirms that the store was not asked again.
    player.Tap("BasicPackage/BTN_Buy").Tap("PopupPaymentSucess/BTN_OK").WaitForPopup("");
    ExpectCoins(coins + 700);
    EXPECT_EQ(StoreSettings::Load().orders, 1);
}

TEST_F(ShopJourney, WhoeverHasPaidMayPlayWhileTheServerCannotCreditIt)
{
    constexpr int BUSY = 101;
    player.StartAsGuestAt(5);
    phone.ExpectFailedRequests();
    // Grows by 500 in each round, so the second round ends at 1000 above the start.
    int64_t coins = Books().coins;
    for (const Fault::Kind kind : {Fault::NO_ANSWER, Fault::ERROR_CODE})
    {
        OpenShop();
        // ALWAYS carries the fault over the Quit and Start below, so the game starts and a stage
        // is played with the order still open.
        server.Spoil({.kind = kind, .call = CREDIT, .times = Fault::ALWAYS, .code = BUSY});
        player.Scroll("PageShop/_scrollView", {0, 300}).Tap("5,900").Tap("BTN_StoreBuy");
        player.WaitFor("Try again")
            .Wait(1)
            .PressBack()
            .WaitFor("Your purchase is safe\nand will arrive soon.");
        phone.Quit();
        phone.Start();
        player.ReachHome().Wait(3);
        EXPECT_TRUE(player.CanTap("BTN_Stage"));
        player.EnterStage().AwaitTurn().FindWayHome();
        ExpectCoins(coins);

        // Only now can the order be credited, and the restart is what brings it.
        server.EndFaults();
        player.Restart().Wait(3).FindWayHome();
        coins += 500;
        ExpectCoins(coins);
    }
    // Two rounds and two orders, so none of the repeated calls has made him pay again.
    EXPECT_EQ(StoreSettings::Load().orders, 2);
}

// The line breaks as he has paid, and he closes the alert.
class BrokenPurchase : public ShopJourney
{
protected:
    static constexpr double A_MINUTE = 60;

    // Needs an open shop with the price in sight. The fault stays on when it returns, so the
    // caller has to end it before anything can arrive.
    void BuyInVain(std::string_view price, Fault::Kind kind = Fault::NO_ANSWER)
    {
        // Matters for LATE. An answer that came while the game still waited would credit the
        // order, and "Try again" would not appear.
        constexpr double LONGER_THAN_THE_GAME_WAITS = 25;
        phone.ExpectFailedRequests();
        server.Spoil(
            {.kind = kind, .call = CREDIT, .times = Fault::ALWAYS, .seconds = LONGER_THAN_THE_GAME_WAITS});
        player.Tap(price).Tap("BTN_StoreBuy").WaitFor("Try again").Wait(1).PressBack();
        player.WaitFor("Your purchase is safe\nand will arrive soon.");
    }
    // The product at 5,900 brings 500 coins, which is what the callers add to the balance.
    void BuyCoinsInVain(Fault::Kind kind = Fault::NO_ANSWER)
    {
        OpenShop();
        player.Scroll("PageShop/_scrollView", {0, 300});
        BuyInVain("5,900", kind);
    }
};

TEST_F(BrokenPurchase, ComesWhileHeWaits)
{
    player.StartAsGuestAt(5);
    int64_t coins = Books().coins;
    for (const Fault::Kind kind : {Fault::NO_ANSWER, Fault::LOST_ANSWER, Fault::LATE})
    {
        BuyCoinsInVain(kind);
        player.Wait(A_MINUTE);
        server.EndFaults();
        // The minute after the thanks gives a second credit time to show itself, as the game may
        // have sent several calls for the same order.
        player.Wait(A_MINUTE).Tap("PopupPaymentSucess/BTN_OK").WaitForPopup("").Wait(A_MINUTE);
        coins += 500;
        ExpectCoins(coins);
    }
    EXPECT_EQ(StoreSettings::Load().orders, 3);
}

TEST_F(BrokenPurchase, ComesAsSoonAsThePhoneIsBackHoweverLongThatTook)
{
    player.StartAsGuestAt(5);
    const int64_t coins = Books().coins;
    BuyCoinsInVain();
    // Over three minutes of failure and one offline come before the line is back. The eight
    // seconds below are then short, so the delivery has to follow the phone's return and not a
    // long pause between attempts.
    player.Wait(190);
    phone.SetOnline(false);
    player.Wait(A_MINUTE);
    // Comes before the phone is online, so that its very first attempt can succeed.
    server.EndFaults();
    phone.SetOnline(true);
    player.Wait(8).Tap("PopupPaymentSucess/BTN_OK").WaitForPopup("");
    ExpectCoins(coins + 500);
}

class FallenServer : public BrokenPurchase, public testing::WithParamInterface<Fault::Kind>
{
};

// All phones ask at once, and would keep it down.
TEST_P(FallenServer, HearsLittleFromWhoWaitsAtHomeAndSoonBringsWhatHeHasPaidFor)
{
    constexpr double HOUR = 60 * A_MINUTE;
    constexpr int MOST_REQUESTS = 100;
    clock->SetDate("2026-03-03 12:00"); // Several events are on.
    player.StartAsGuestAt(30);
    const int64_t coins = Books().coins;
    BuyCoinsInVain();
    phone.Quit();
    phone.Start();
    // The server may fail only after the game has got this far, or he would not arrive at all.
    player.WaitUntil("his arrival", [] { return game::Lobby::Instance() != nullptr; });
    // Names no call, so the fault is not limited to the credit. Two hours exceed the hour that is
    // watched, so with LATE no answer falls into it.
    server.Spoil({.kind = GetParam(), .times = Fault::ALWAYS, .seconds = 2 * HOUR});
    player.ReachHome();
    // Begins after the arrival, so that only the requests of the waiting are counted.
    server.KeepVisits();
    player.Wait(HOUR);
    // A hundred in 3600 seconds allows one about every 36 seconds.
    EXPECT_LE(server.Visits().size(), MOST_REQUESTS);
    server.EndFaults();
    // Bounds the other side: attempts must be rare enough for the limit above, yet close enough to
    // deliver within two minutes of the server's recovery. The books are read, as no popup need be
    // closed for it.
    player.WaitUntil("his coins", [&] { return Books().coins == coins + 500; }, 2 * A_MINUTE);
}

INSTANTIATE_TEST_SUITE_P(Ways, FallenServer,
                         testing::Values(Fault::NO_ANSWER, Fault::ERROR_CODE, Fault::LATE));

TEST_F(BrokenPurchase, HoldsUpNoPopupOverAGameWhileTheServerKeepsSilent)
{
    const auto visitShop = [this] { player.Tap("OBJ_Item1/BTN_Buy").WaitForPopup("PopupGameShop"); };
    // The wait is the actual check that nothing is held up: the popup below the shop has to come
    // back while the server is silent.
    const auto leaveShop = [this]
    { player.Tap("PopupGameShop/BTN_exit").WaitForPopup("PopupBuyContinueItem"); };
    LoseStageWithoutCoins();
    visitShop();
    BuyInVain("1,200", Fault::LATE);
    // The credit is already late. With this call late as well, neither part of the open order can
    // be finished.
    server.Spoil({.kind = Fault::LATE, .call = STATISTICS, .times = Fault::ALWAYS, .seconds = 25});
    leaveShop();
    player.Wait(2 * A_MINUTE);
    server.KeepVisits();
    for (int visits = 0; visits < 6; ++visits)
    {
        visitShop();
        leaveShop();
        player.Wait(3);
    }
    // True for a visit with at least one such call, so the count below is of visits and not of
    // calls.
    const auto asks = [](const standin::Visit& visit)
    { return std::ranges::count(visit.calls, STATISTICS, &standin::Visit::Call::name) > 0; };
    // Six openings of the shop may set off one request at most. One for each would give six.
    EXPECT_LE(std::ranges::count_if(server.Visits(), asks), 1);
}

TEST_F(BrokenPurchase, ComesAlsoWhenTheShopSellsItNoMore)
{
    player.StartAsGuestAt(5);
    const int64_t coins = Books().coins;
    BuyCoinsInVain();
    // Empties the product table in memory, so the delivery cannot depend on finding the product
    // there.
    game::Statics::Instance().payment.Clear();
    server.EndFaults();
    player.Wait(A_MINUTE).Tap("PopupPaymentSucess/BTN_OK").WaitForPopup("");
    ExpectCoins(coins + 500);
}

TEST_F(BrokenPurchase, ComesWithTheNextThatHeBuysHoweverLongTheServerHasKeptSilent)
{
    player.StartAsGuestAt(5);
    const int64_t coins = Books().coins;
    BuyCoinsInVain();
    server.Spoil({.kind = Fault::LATE, .call = STATISTICS, .times = Fault::ALWAYS, .seconds = 25});
    // Four minutes in which both calls go unanswered, so any growing pause between attempts has
    // had time to become long.
    player.Wait(4 * A_MINUTE);
    server.EndFaults();
    player.Tap("1,200").Tap("BTN_StoreBuy");
    // Two orders and two thanks, one popup after the other. The sum below is 500 for the old order
    // and 700 for the new.
    for (int thanks = 0; thanks < 2; ++thanks)
        player.Tap("PopupPaymentSucess/BTN_OK").WaitForPopup("");
    ExpectCoins(coins + 500 + 700);
}

TEST_F(BrokenPurchase, TellsWhatHasComeThoughAnOlderVersionHasStoredIt)
{
    player.StartAsGuestAt(5);
    const auto starter = game::Statics::Instance().payment.First([](const game::ServerStatics::Payment& row)
                                                                 { return row.name == "PRODUCT_STARTER"; });
    // Put into storage directly, under the player's id as text. The name is left unset, so the
    // notice has to find "Sprout Pack" by the product id.
    game::OwedOrder{.receipt = {}, .productId = starter->id, .name = {}}.Keep(std::to_string(Books().id));
    player.WaitFor("Sprout Pack\nHere you are!");
}

// The game may have ended before the store told of the first.
TEST_F(ShopJourney, WhatIsSoldOnceComesAsOftenAsHeHasPaidForIt)
{
    player.StartAsGuestAt(5);
    const int64_t coins = Books().coins;
    const auto starter = game::Statics::Instance().payment.First([](const game::ServerStatics::Payment& row)
                                                                 { return row.name == "PRODUCT_STARTER"; });
    // The test rests on this: with a higher limit, two deliveries would prove nothing about what
    // is sold once.
    ASSERT_EQ(starter->max_pay_count, 1);
    // Both orders are alike in every field, so neither may be taken for a copy of the other. Two
    // times 700 makes the 1400 expected below.
    for (int order = 0; order < 2; ++order)
        game::OwedOrder{.receipt = {}, .productId = starter->id, .name = starter->name}.Keep(
            std::to_string(Books().id));
    for (int thanks = 0; thanks < 2; ++thanks)
        player.Tap("PopupPaymentSucess/BTN_OK").WaitForPopup("");
    ExpectCoins(coins + 2 * 700);
}

TEST_F(BrokenPurchase, KeepsHimFromNoOther)
{
    player.StartAsGuestAt(5);
    const int64_t coins = Books().coins;
    BuyCoinsInVain();
    server.EndFaults();
    // The next credit answers four seconds late, so the purchase after 7.5 seconds can fall into
    // the delivery of the older order. Both have to arrive.
    server.Spoil({.kind = Fault::LATE, .call = CREDIT, .seconds = 4});
    player.Wait(7.5).Tap("1,200").Tap("BTN_StoreBuy");
    for (int thanks = 0; thanks < 2; ++thanks)
        player.Tap("PopupPaymentSucess/BTN_OK").WaitForPopup("");
    ExpectCoins(coins + 500 + 700);
}

TEST_F(BrokenPurchase, EmptiesNoChestThatHeOpensAsItComes)
{
    player.StartAsGuestAt(7);
    BuyCoinsInVain();
    player.FindWayHome();
    server.EndFaults();
    // Keeps the delivery open for three seconds, enough to open the chest meanwhile.
    server.Spoil({.kind = Fault::LATE, .call = STATISTICS, .seconds = 3});
    server.KeepVisits();
    // The first visit after KeepVisits tells that the game has begun to deliver. Opening the chest
    // earlier would miss the overlap.
    player.WaitUntil("its way to him", [this] { return !server.Visits().empty(); }, A_MINUTE);
    player.Tap("BTN_Chest").WaitFor("TXT_Screen");
    EXPECT_EQ(player.Reads("Slot1/TXT_ItemCount"), "x50");
}

TEST_F(BrokenPurchase, ComesInTimeToGoOnWithALostStage)
{
    LoseStageWithoutCoins();
    player.Tap("OBJ_Item1/BTN_Buy").WaitForPopup("PopupGameShop");
    BuyInVain("1,200");
    player.Wait(10).Tap("PopupGameShop/BTN_exit").WaitForPopup("PopupBuyContinueItem");
    // Leaves the offer and comes back by BTN_Continue, so the coins arrive while he is between
    // these popups.
    player.Tap("PopupBuyContinueItem/BTN_exit").WaitForPopup("PopupGameContinue");
    server.EndFaults();
    player.Tap("BTN_Continue");
    player.WaitUntil("his coins", [this] { return player.Sees("PopupNoticeText"); }, A_MINUTE);
    player.WaitForPopup("PopupBuyContinueItem");
    EXPECT_EQ(player.Reads("PopupBuyContinueItem/TXT_Cash"), "100");
    player.Tap("OBJ_Item1/BTN_Buy").Wait(3);
    // He began with none, got 100 and paid 20 for the item.
    EXPECT_EQ(Books().coins, 80);
}

TEST_F(BrokenPurchase, ComesAfterAMatch)
{
    server.StartPlayersWith(
        [](standin::Player& books)
        {
            books.SkipTo(31);
            books.flags["TUTORIAL_CLEAR"] = "210,211,212,213"; // the lessons before the first match
        });
    player.SignInAsGuest().ReachHome();
    const int64_t coins = Books().coins;
    BuyCoinsInVain();
    player.Tap("BlitzButton").Tap("BTN_OfflineMode");
    player.WaitUntil("a board to play on", player::BoardSense::AwaitsMove, A_MINUTE);
    player.FindWayHome();
    server.EndFaults();
    player.Wait(3 * A_MINUTE).Tap("PopupPaymentSucess/BTN_OK").WaitForPopup("");
    EXPECT_EQ(Books().coins, coins + 500);
}

TEST_F(BrokenPurchase, WaitsForHimWhileAnotherPlays)
{
    const auto signIn = [this](const char* account) { player.Tap("BTN_SNSLogin").Tap(account).ReachHome(); };
    const auto signOut = [this]
    { player.Tap("BTN_Setting").Tap("BTN_Logout").Tap("ButtonRight").WaitFor("BTN_SNSLogin"); };
    server.StartPlayersWith([](standin::Player& books) { books.SkipTo(5); });
    phone.Start();
    player.Tap("BTN_AgreeAll");
    signIn("BTN_Account1");
    // Noted while he is the one playing, as Books() gives another's books after the next sign-in.
    const int64_t buyer = Books().id;
    const int64_t coins = Books().coins;
    BuyCoinsInVain();
    player.FindWayHome();
    signOut();
    server.EndFaults();

    signIn("BTN_Account2");
    player.Wait(2 * A_MINUTE);
    EXPECT_NE(Books().id, buyer);
    // Checks both sides: the other player gets nothing from the open order, and the buyer is not
    // credited while he is away.
    EXPECT_EQ(Books().coins, coins);
    EXPECT_EQ(server.Books(buyer).coins, coins);

    signOut();
    signIn("BTN_Account1");
    player.Wait(A_MINUTE).FindWayHome();
    ExpectCoins(coins + 500);
}

TEST_F(ShopJourney, AnOrderThatIsRefusedForGoodIsToldOnceInEachSitting)
{
    const std::string refusal =
        "Sprout Pack\nWe couldn't deliver this yet.\nWe'll try again at your next start.";
    player.StartAsGuestAt(5);
    const int64_t coins = Books().coins;
    OpenShop();
    server.Spoil({.kind = Fault::ERROR_CODE, .call = CREDIT, .times = Fault::ALWAYS});
    player.Tap("BasicPackage/BTN_Buy").Tap("BTN_StoreBuy").WaitForPopup("PopupSimple").Tap("ButtonCenter");
    player.WaitForPopup("");
    int told = 0;
    // Runs around every frame from here on, and has to call frame() for the game to go on. A
    // sighting counts only in the frame in which the text appears, so one that stays for a hundred
    // frames still adds one. The popup of the purchase itself was closed before and is not
    // counted.
    phone.aroundFrame = [&](const auto& frame)
    {
        const bool wasSeen = player.Sees(refusal);
        frame();
        told += !wasSeen && player.Sees(refusal);
    };
    for (const int sitting : {1, 2})
    {
        // The stage and the way home offer chances to tell him again within the same sitting.
        player.Restart().EnterStage().AwaitTurn().FindWayHome().Wait(3);
        // The count is not reset, so it must be 1 after the first restart and 2 after the second.
        EXPECT_EQ(told, sitting);
    }
    server.EndFaults();
    player.Restart().Wait(3);
    ExpectCoins(coins + 700);
}

TEST_F(ShopJourney, WhatWasRefusedBeforeComesByItselfOnceHeHasPaidForItAnew)
{
    const auto tapProduct = [this]
    {
        OpenShop();
        player.Scroll("PageShop/_scrollView", {0, 300}).Tap("5,900");
    };
    const auto buyInVain = [&](int refusals)
    {
        server.Spoil({.kind = Fault::ERROR_CODE, .call = CREDIT, .times = refusals, .code = 987});
        tapProduct();
        player.Tap("BTN_StoreBuy").WaitFor("Your purchase is safe\nand will arrive soon.");
        // Coming home from a stage gives the game a chance to try the order again by itself.
        player.FindWayHome().EnterStage().AwaitTurn().FindWayHome().Wait(3);
    };
    player.StartAsGuestAt(5);
    const int64_t coins = Books().coins;
    // The second refusal meets the attempt after the stage, so the order stays open. The next tap
    // on the product then delivers it without BTN_StoreBuy.
    buyInVain(2);
    tapProduct();
    player.Tap("PopupPaymentSucess/BTN_OK").WaitForPopup("");
    ExpectCoins(coins + 500);
    // Only the purchase itself is refused here, so the attempt after the stage succeeds and no tap
    // is needed. The earlier refusals must not keep the new order from being tried.
    buyInVain(1);
    ExpectCoins(coins + 1000);
}

TEST_F(ShopJourney, AnOrderOutlivesTheGameAndIsCreditedOnceWhetherItsCallHadArrivedOrNot)
{
    player.StartAsGuestAt(5);
    int64_t coins = Books().coins;
    for (const Fault::Kind kind : {Fault::NO_ANSWER, Fault::LOST_ANSWER, Fault::NO_ANSWER})
    {
        OpenShop();
        // Twice, so that the repeated call fails like the first and the game is killed with the
        // order still open.
        server.Spoil({.kind = kind, .call = CREDIT, .times = 2});
        player.Scroll("PageShop/_scrollView", {0, 300})
            .Tap("5,900")
            .Tap("BTN_StoreBuy")
            .WaitForPopup("PopupSimple");
        // Ends the game abruptly, in contrast to Quit, so the order must have been stored by now.
        phone.Kill();
        phone.Start();
        player.ReachHome().Wait(3).FindWayHome();
        coins += 500;
        ExpectCoins(coins);
    }
    // One more start shows that nothing is still owed after the credit.
    player.Restart().Wait(3);
    ExpectCoins(coins);
    EXPECT_EQ(StoreSettings::Load().orders, 3);
}

TEST_F(ShopJourney, WhoBuysOnASlowLineMayStopWaitingAndPaysForNothingThatHeDoesNotGet)
{
    constexpr double UNTIL_HE_MAY_LEAVE = 11;
    player.StartAsGuestAt(5);
    phone.ExpectFailedRequests();
    const int64_t coins = Books().coins;
    OpenShop();
    player.Scroll("PageShop/_scrollView", {0, 300});
    server.Spoil({.kind = Fault::LATE, .call = STATISTICS, .times = 2, .seconds = 12});
    // He leaves before the late answer is there. The 20 seconds let it arrive, and even then the
    // store may not open.
    player.Tap("5,900").Wait(UNTIL_HE_MAY_LEAVE).Tap("BTN_StopWaiting").Wait(20);
    EXPECT_FALSE(player.Sees("BTN_StoreBuy"));

    server.Spoil({.kind = Fault::LATE, .call = CREDIT, .times = 2, .seconds = 12});
    // This time he has paid before he stops waiting, so the order goes on and ends in thanks.
    player.Tap("5,900").Tap("BTN_StoreBuy").Wait(UNTIL_HE_MAY_LEAVE).Tap("BTN_StopWaiting");
    player.WaitFor("Your purchase is safe\nand will arrive soon.").Tap("PopupPaymentSucess/BTN_OK");
    player.WaitForPopup("").Wait(10);
    ExpectCoins(coins + 500);
}

TEST_F(ShopJourney, WhoHasStoppedWaitingIsNotToldThatItFailed)
{
    player.StartAsGuestAt(5);
    phone.ExpectFailedRequests();
    OpenShop();
    player.Scroll("PageShop/_scrollView", {0, 300});
    for (const char* silent : {STATISTICS, CREDIT})
    {
        server.Spoil({.kind = Fault::LATE, .call = silent, .times = Fault::ALWAYS, .seconds = 40});
        player.Tap("5,900");
        // Compares addresses, not texts, which works because the loop takes the very pointer that
        // CREDIT holds.
        if (silent == CREDIT)
            player.Tap("BTN_StoreBuy");
        player.Wait(5).Tap("BTN_StopWaiting");
        // Looks once a second for a minute, longer than the 40 seconds of a late answer, so a
        // failure told only briefly or late is noticed as well.
        for (int second = 0; second < 60; ++second)
            ASSERT_FALSE(player.Wait(1).Sees("Try again")) << silent;
        server.EndFaults();
    }
}

TEST_F(ShopJourney, WhatHeHasStoppedWaitingForComesHoweverSlowlyTheServerAnswers)
{
    player.StartAsGuestAt(5);
    const int64_t coins = Books().coins;
    // Slows the server in general and not a single call, and there is no EndFaults: the order has
    // to arrive at this pace.
    server.SlowDown(12);
    OpenShop();
    player.Scroll("PageShop/_scrollView", {0, 300});
    player.Tap("5,900").WaitFor("BTN_StoreBuy").Tap("BTN_StoreBuy").Wait(5).Tap("BTN_StopWaiting");
    player.Wait(60).Tap("PopupPaymentSucess/BTN_OK").WaitForPopup("");
    ExpectCoins(coins + 500);
}

TEST_F(ShopJourney, WhatTheStoreConfirmsLateAndWhatHeBuysAnewAreEachCreditedOnce)
{
    constexpr double UNTIL_THE_GAME_STARTS_ANEW = 14 * 3600;
    const game::StoreKitPort::Receipt receipt;
    const auto order = [this]
    {
        OpenShop();
        player.Scroll("PageShop/_scrollView", {0, 300}).Tap("5,900");
    };
    player.StartAsGuestAt(5);
    phone.ExpectFailedRequests();
    const auto store = std::make_shared<SilentStore>();
    game::StoreKitPort::Use(store);
    order();
    player.Wait(11).Tap("BTN_StopWaiting").LeaveFor(UNTIL_THE_GAME_STARTS_ANEW).ReachHome();
    // Read only after the long absence, so that nothing the new start may change enters the sum.
    const int64_t coins = Books().coins;
    order();
    player.Wait(1);
    // Stops the test if an order is missing, as both entries are used by index below.
    ASSERT_THAT(store->late, testing::SizeIs(2));
    server.Spoil({.kind = Fault::LOST_ANSWER, .call = CREDIT, .times = 2});
    // The older order is confirmed first, while the newer one still waits. It must be credited on
    // its own, and the newer one must not be taken for its repetition.
    store->late[0](receipt);
    player.Wait(2);
    EXPECT_EQ(Books().coins, coins + 500);
    store->late[1](receipt);
    player.Wait(3).FindWayHome();
    ExpectCoins(coins + 1000);
}

TEST_F(ShopJourney, WhatTheStoreConfirmsAfterTheGameHasEndedArrivesOnce)
{
    player.StartAsGuestAt(5);
    const int64_t coins = Books().coins;
    // The store takes the order but does not answer before the game is killed, so the confirmation
    // can reach only the next run.
    StoreSettings::Edit([](auto& store) { store.answer = "late"; });
    OpenShop();
    player.Tap("BasicPackage/BTN_Buy").Wait(1);
    phone.Kill();
    phone.Start();
    player.ReachHome().Wait(3).FindWayHome();
    ExpectCoins(coins + 700);
    player.Restart().Wait(3);
    ExpectCoins(coins + 700);
}

TEST_F(ShopJourney, NobodyPaysWhileTheServerFailsNorForWhatIsSoldOut)
{
    player.StartAsGuestAt(5);
    // No tap on BTN_StoreBuy follows, so the count of orders is what tells whether the store was
    // reached.
    StoreSettings::Edit([](auto& store) { store.answer = "buy"; });
    OpenShop();
    server.Spoil({.kind = Fault::ERROR_CODE, .call = STATISTICS, .code = 987});
    player.Tap("BasicPackage/BTN_Buy").Wait(3);
    EXPECT_EQ(StoreSettings::Load().orders, 0);
}

TEST_F(ShopJourney, WhatIsCreditedIsThankedForAndCountedOnceWhateverBecomesOfTheStatistics)
{
    player.StartAsGuestAt(5);
    const int64_t coins = Books().coins;
    OpenShop();
    // Lets the first two calls pass, so he can buy, and fails the third. The credit must be
    // thanked for all the same.
    server.Spoil({.kind = Fault::ERROR_CODE, .call = STATISTICS, .nth = 3, .code = 100});
    player.Tap("BasicPackage/BTN_Buy").Tap("BTN_StoreBuy").Tap("PopupPaymentSucess/BTN_OK").WaitForPopup("");
    ExpectCoins(coins + 700);
    EXPECT_FALSE(player.Sees("TXT_PrevPrice"));
    // The price of one pack. Counting the purchase twice would give 2400.
    EXPECT_EQ(platform::Preferences::Current().Int("Analytics.PaidCash"), 1200);
}

TEST_F(ShopJourney, CoinsThatAreBoughtOverALostStagePayForGoingOn)
{
    LoseStageWithoutCoins();
    player.Tap("OBJ_Item1/BTN_Buy");
    // The price text is the same as that of the starter pack, but over a lost stage it stands for
    // a product of 100 coins, not 700.
    player.WaitForPopup("PopupGameShop").Tap("1,200").Tap("BTN_StoreBuy").Tap("PopupPaymentSucess/BTN_OK");
    EXPECT_EQ(player.WaitForPopup("PopupGameShop").Reads("PopupGameShop/TXT_Cash"), "100");
    EXPECT_EQ(Books().coins, 100);

    player.Tap("PopupGameShop/BTN_exit").Tap("OBJ_Item1/BTN_Buy").Wait(3);
    EXPECT_LT(Books().coins, 100);
}

TEST_F(ShopJourney, CoinsThatTheStoreConfirmsLateStillPayForGoingOn)
{
    LoseStageWithoutCoins();
    const auto store = std::make_shared<SilentStore>();
    game::StoreKitPort::Use(store);
    player.Tap("OBJ_Item1/BTN_Buy")
        .WaitForPopup("PopupGameShop")
        .Tap("1,200")
        .Wait(11)
        .Tap("BTN_StopWaiting");
    player.Tap("PopupGameShop/BTN_exit").WaitForPopup("PopupBuyContinueItem");
    // The store confirms after he has left the shop, so the coins must reach the popup that is
    // open now. With no purchase recorded, at() throws.
    store->late.at(0)(game::StoreKitPort::Receipt{});
    player.WaitFor("PopupNoticeText").WaitForPopup("PopupBuyContinueItem");
    EXPECT_EQ(player.Reads("PopupBuyContinueItem/TXT_Cash"), "100");
    player.Tap("OBJ_Item1/BTN_Buy").Wait(3);
    EXPECT_EQ(Books().coins, 80);
}

TEST_F(ShopJourney, TheWholeListBeginsWithWhatTheShortOneLeftOut)
{
    player.StartAsGuestAt(5);
    OpenShop();
    ScrollDown();
    ScrollDown();
    player.Tap("BTN_More").Wait(1);
    EXPECT_TRUE(player.Sees("Fair Gift Box"));
}

TEST_F(ShopJourney, TheFreeCoinsComeOnceADay)
{
    player.StartAsGuestAt(5);
    const int64_t coins = Books().coins;
    OpenShop();
    ScrollDown();
    // Noted before the list changes, to tell whether taking the coins makes it jump.
    const float height = HeightOf("Picnic Basket");
    player.Tap("BTN_Get").Tap("PopupReward/BTN_OK").WaitForPopup("").Wait(1);
    EXPECT_NEAR(HeightOf("Picnic Basket"), height, 1) << "he is still where he took them";
    player.Restart();
    OpenShop();
    ScrollDown();
    EXPECT_FALSE(player.Sees("BTN_Get"));
    ExpectCoins(coins + 10);

    player.LetHoursPass(24).Restart();
    OpenShop();
    ScrollDown();
    EXPECT_TRUE(player.CanTap("BTN_Get"));
}

TEST_F(ShopJourney, AWatchedAdIsPaidOnceAndAClosedOneNever)
{
    server.StartPlayersWith(GrownUp);
    player.SignInAsGuest().ReachHome();
    // Includes the 10 free coins that are taken first, so closing the ad must leave exactly this
    // sum.
    const int64_t coins = Books().coins + 10;
    OpenShop();
    ScrollDown();
    player.Tap("BTN_Get").Tap("PopupReward/BTN_OK").WaitForPopup("");
    ScrollDown();
    player.Tap("BTN_AdGet")
        .Tap("BTN_AdClose")
        .WaitForPopup("PopupSimple")
        .Tap("ButtonCenter")
        .WaitForPopup("");
    ExpectCoins(coins);

    // Watched to its end, the ad pays 10 more.
    player.Wait(5).Tap("BTN_AdGet").Tap("BTN_AdDone").Tap("PopupReward/BTN_OK").WaitForPopup("");
    ExpectCoins(coins + 10);
    ScrollDown();
    EXPECT_TRUE(player.Sees("TXT_AdTimer"));
    EXPECT_FALSE(player.Sees("BTN_AdGet"));

    // One second more than ten minutes, after which the ad is offered again.
    player.Wait(601);
    ScrollDown();
    EXPECT_TRUE(player.CanTap("BTN_AdGet"));
}

TEST_F(ShopJourney, AnAdThatPaysLateRestsToo)
{
    server.StartPlayersWith(GrownUp);
    player.SignInAsGuest().ReachHome().TakeFreeCoins();
    const auto kit = std::make_shared<SilentAds>();
    // Must come after he is home and before the tap, so that the ad he asks for is the one held
    // back.
    SilentAds::Use(kit);
    player.Tap("BTN_AdGet").Wait(11).Tap("BTN_StopWaiting").WaitForPopup("PopupSimple").Tap("ButtonCenter");
    player.WaitForPopup("");
    // The ad opens although he has given up on it. Watched to its end it pays, and the pause
    // before the next one must start as usual.
    kit->openLate();
    player.Tap("BTN_AdDone").Tap("PopupReward/BTN_OK").WaitForPopup("");
    EXPECT_TRUE(player.Sees("TXT_AdTimer"));
    EXPECT_FALSE(player.Sees("BTN_AdGet"));
}

TEST_F(ShopJourney, AnAdThatIsLoadedAfterHisArrivalIsOfferedToo)
{
    server.StartPlayersWith(GrownUp);
    player.SignInAsGuest().ReachHome().TakeFreeCoins();
    // Set before the restart, so that he arrives with no ad loaded. The setting is then lifted
    // while the game runs, and the request below loads one.
    standin::AdSettings::Edit([](standin::AdSettings& ads) { ads.fails = "load"; });
    player.Restart();
    standin::AdSettings::Edit([](standin::AdSettings& ads) { ads.fails = ""; });
    game::AdManager::Instance().RequestAd(game::QELYAD::Ads::EMoPubAdType::REWARDED_VIDEO);
    player.Wait(1);
    OpenShop();
    ScrollDown();
    EXPECT_TRUE(player.CanTap("BTN_AdGet"));
}
}
