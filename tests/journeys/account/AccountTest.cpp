/*
 * Plays whole sessions of signing in, linking, signing out, deleting and buying against a
 * simulated server, and checks what the player reads and what the server's books hold.
 * StartPlayersWith shapes the players that are created after it, so it has to come before the
 * sign-in it is meant for. Tests often give two games different stages, and the number on
 * BTN_Stage then tells which one was loaded. Between taps a test may spoil calls, edit the books
 * or move the clock, and a restart shows whether a result lasts.
 */
#include "account/friends/FriendManager.h"
#include "framework/core/files/LocalCacheHelper.h"
#include "platform/time/PhoneTime.h"
#include "shell/shop/StoreKitPort.h"
#include "standin/host/HostPlatform.h"
#include "tests/journeys/account/AccountJourney.h"

using player::Player;
using player::BoardSense::Aim;
using standin::Fault;
using testing::EndsWith;
using testing::HasSubstr;

namespace
{
// From the home page to the host platform's sheet.
Player& Link(Player& who)
{
    return who.Tap("BTN_Setting").Tap("BTN_LinkAccount").Tap("ButtonRight");
}

// Waiting for the title's text proves that the game went back to the title. Reaching home alone
// would not show that.
Player& PassTitle(Player& who)
{
    return who.WaitFor("(5/18)").ReachHome();
}

TEST_F(AccountJourney, AGuestLinksAnAccountAndPlaysOnWithASecondDevice)
{
    player.StartAsGuestAt(5).ClearStage();
    // From here on new players get no head start, so a 6 on the second device can come from the
    // linked game alone.
    server.StartPlayersWith({});
    const std::string coins = player.Reads("TXT_Cash");
    PassTitle(Link(player).Tap("BTN_Account2"));
    player.Restart().Tap("BTN_Setting").WaitFor("BTN_Logout");
    EXPECT_FALSE(player.Sees("BTN_LinkAccount"));
    phone.Quit();

    // Shares the server and the clock with the first phone but has a home of its own, and so
    // begins without any local files.
    player::Handset tablet(server, clock, phone.Home() + "-second");
    Player there(tablet);
    tablet.Start();
    there.Tap("BTN_AgreeAll").Tap("BTN_SNSLogin").Tap("BTN_Account2");
    EXPECT_THAT(Alert(there), HasSubstr("another device"));
    there.Tap("ButtonRight").ReachHome();
    EXPECT_THAT(there.Reads("BTN_Stage"), EndsWith(" 6"));
    EXPECT_EQ(there.Reads("TXT_Cash"), coins);
    there.ClearStage();
    tablet.Quit();
    // This handset belongs to the test and not to the fixture, so its complaints are asked for
    // here.
    EXPECT_THAT(tablet.TakeComplaints(), testing::IsEmpty());

    // The first phone now holds the older state. It has to ask as well, and then take over stage
    // 7, which was reached on the tablet.
    phone.Start();
    EXPECT_THAT(Alert(player), HasSubstr("another device"));
    EXPECT_THAT(player.Tap("ButtonRight").ReachHome().Reads("BTN_Stage"), EndsWith(" 7"));
}

TEST_F(AccountJourney, TheNextPlayerCountsOnlyWhatIsHisOwn)
{
    StartOnHost(8);
    // These three are what the next player must not inherit. The restart below lets the game read
    // the changed books.
    server.ChangeBooks(Books().id, [](standin::Player& books) { books.items["5101"].count = 3; });
    const auto hasFriends = [] { return game::FriendManager::Instance().CachedFriends.Size() > 0; };
    player.Restart()
        .WaitUntil("his friends", hasFriends)
        .Tap("BTN_Setting")
        .Tap("BTN_Logout")
        .Tap("ButtonRight");
    server.StartPlayersWith(
        [](standin::Player& books)
        {
            books.SkipTo(23); // which is easily lost
            books.items.clear();
        });
    player.Tap("BTN_SNSLoginAsGuest").Tap("ButtonCenter").ReachHome();
    EXPECT_FALSE(hasFriends());
    player.EnterStage().PlayUntilLost();
    // He owns no items, so continuing has to offer a purchase. With the three of the previous
    // player still counted, this popup would not come.
    player.Tap("BTN_Continue").WaitForPopup("PopupBuyContinueItem");
}

TEST_F(AccountJourney, AGuestWhoseAccountHasAGameChoosesBetweenTheTwo)
{
    StartOnHost();
    player.Tap("BTN_Setting").Tap("BTN_Logout").Tap("ButtonRight");
    // The guest is at stage 3 and the account at 5, so the stage shows which of the two games was
    // chosen.
    server.StartPlayersWith([](standin::Player& books) { books.SkipTo(3); });
    player.Tap("BTN_SNSLoginAsGuest").Tap("ButtonCenter").ReachHome();

    EXPECT_THAT(Alert(Link(player).Tap("BTN_Account1")), HasSubstr("already has"));
    // Declining keeps the guest's game, and the restart shows that nothing was linked behind his
    // back.
    player.Tap("ButtonLeft").WaitForPopup("PopupSetting").Tap("BTN_exit");
    EXPECT_THAT(player.Restart().Reads("BTN_Stage"), EndsWith(" 3"));

    PassTitle(Link(player).Tap("BTN_Account1").Tap("ButtonRight"));
    EXPECT_THAT(player.Reads("BTN_Stage"), EndsWith(" 5"));
    // The choice has to outlast the session, not just the page shown after linking.
    EXPECT_THAT(player.Restart().Reads("BTN_Stage"), EndsWith(" 5"));
}

TEST_F(AccountJourney, AClearThatTheServerHasMissedWaitsForWhoHasEarnedIt)
{
    constexpr int UNKNOWN_ERROR = 4711; // it comes without words
    StartOnHost(4);
    // Both games begin at stage 4. A guest who read 5 would have been given the clear of the
    // account.
    server.StartPlayersWith([](standin::Player& books) { books.SkipTo(4); });
    server.Spoil(
        {.kind = Fault::ERROR_CODE, .call = "stage/attr/set", .times = Fault::ALWAYS, .code = UNKNOWN_ERROR});
    player.EnterStage().Play(Aim::WIN);
    while (player::Sight::TopPopup() == "PopupGameContinue") // bad luck
        player.GiveUp().EnterStage().Play(Aim::WIN);
    player.ReachHome().Tap("BTN_Setting").Tap("BTN_Logout").Tap("ButtonRight").WaitFor("BTN_SNSLogin");
    // The fault lasts until he has signed out, so the clear cannot reach the server while its
    // owner is still signed in.
    server.EndFaults();

    player.Tap("BTN_SNSLoginAsGuest").Tap("ButtonCenter").ReachHome();
    EXPECT_THAT(player.Reads("BTN_Stage"), EndsWith(" 4"));
    PassTitle(Link(player).Tap("BTN_Account1").Tap("ButtonRight"));
    // The clear was kept for its owner and delivered once he was back: 4 becomes 5.
    EXPECT_THAT(player.Reads("BTN_Stage"), EndsWith(" 5"));
}

TEST_F(AccountJourney, TheBackKeyClosesTheHostsSheetAndNothingBeneath)
{
    phone.Start();
    // The second of waiting gives the title time to react to the same key press. No popup may have
    // opened by then.
    player.Tap("BTN_AgreeAll").Tap("BTN_SNSLogin").WaitFor("BTN_Account1").PressBack().Wait(1);
    EXPECT_EQ(player::Sight::TopPopup(), "");
    player.Tap("BTN_SNSLoginAsGuest").Tap("ButtonCenter").ReachHome();

    Link(player).WaitFor("BTN_Account1").PressBack().Wait(1);
    EXPECT_FALSE(player.Sees("BTN_Account1"));
    EXPECT_TRUE(player.CanTap("BTN_LinkAccount"));
    // The settings took no notice of the first press, so it needs a second one to close them. An
    // empty name means that no popup is open.
    player.PressBack().WaitForPopup("");
}

// Before the account is added he stays a guest; after that the link holds.
TEST_F(AccountJourney, NoRefusedCallOfALinkCostsHimHisGame)
{
    // Both lines are bound to be logged when calls are refused, so the phone is told to expect
    // them.
    for (const char* line : {"Api failed", "Unexpected type In DiffPID"})
        phone.Expect(line);
    player.StartAsGuestAt(5);
    server.StartPlayersWith({});
    const auto refuse = [&](const char* call) { server.Spoil({.kind = Fault::ERROR_CODE, .call = call}); };

    // The account is not added, so he returns to the settings as a guest and can try to link
    // again.
    refuse("yad/platform/add");
    Link(player).Tap("BTN_Account1").Tap("ButtonCenter").WaitForPopup("PopupSetting");
    EXPECT_TRUE(player.Wait(1).CanTap("BTN_LinkAccount"));

    // This time adding succeeds and the call after it fails. The link already exists, so the game
    // goes through the title and must come back with stage 5.
    refuse("yad/platform/list");
    PassTitle(player.Tap("BTN_LinkAccount").Tap("ButtonRight").Tap("ButtonCenter"));
    EXPECT_THAT(player.Restart().Reads("BTN_Stage"), EndsWith(" 5"));
}

TEST_F(AccountJourney, WhoIsKilledWhileHisGuestIsDroppedComesBackWithHisAccount)
{
    player.StartAsGuestAt(5);
    server.StartPlayersWith({});
    // The server carries out the call but its answer gets lost, so the phone cannot know that the
    // guest is already gone.
    server.Spoil({.kind = Fault::LOST_ANSWER, .call = "yad/guest/del", .times = 2});
    Link(player).Tap("BTN_Account1").WaitFor("ButtonCenter");
    // Starting without quitting first plays the part of the kill, with the error still on the
    // screen.
    phone.Start();
    EXPECT_THAT(player.ReachHome().Reads("BTN_Stage"), EndsWith(" 5"));
}

TEST_F(AccountJourney, WhoSignsOutIsAskedAtTheTitleAndFindsHisGameAgain)
{
    StartOnHost();
    server.StartPlayersWith({});
    EXPECT_THAT(Alert(player.Tap("BTN_Setting").Tap("BTN_Logout")), HasSubstr("Sign out?"));
    // Declining leaves the settings open, which is why BTN_Logout can be tapped again without
    // opening them anew.
    player.Tap("ButtonLeft").Tap("BTN_Logout").Tap("ButtonRight").WaitFor("BTN_SNSLogin");

    // A fresh start must not sign him in by itself. The test has to find the sign-in button on the
    // title again.
    phone.Quit();
    phone.Start();
    EXPECT_THAT(player.Tap("BTN_SNSLogin").Tap("BTN_Account1").ReachHome().Reads("BTN_Stage"),
                EndsWith(" 5"));
}

TEST_F(AccountJourney, TheNextPlayerOnThePhoneIsNotGivenTheClearThatTheServerMissed)
{
    StartOnHost();
    // Both players are at stage 5, the stage of the clear stored below. If it were sent for the
    // wrong one, he would read 6.
    server.StartPlayersWith([](standin::Player& books) { books.SkipTo(5); });
    game::LocalCacheHelper::SetKey("STAGE_CLEAR_INFO", R"({"star_cnt":"3","score":"900","stage":"5"})");
    player.Tap("BTN_Setting").Tap("BTN_Logout").Tap("ButtonRight");
    player.Tap("BTN_SNSLogin").Tap("BTN_Account2").ReachHome();
    EXPECT_THAT(player.Reads("BTN_Stage"), EndsWith(" 5"));
    // Read again after a restart, since a clear still lying in the cache could be sent at the next
    // start.
    EXPECT_THAT(player.Restart().Reads("BTN_Stage"), EndsWith(" 5"));
}

TEST_F(AccountJourney, ADeletedAccountCanBeKeptAtFirstAndIsGoneLater)
{
    StartOnHost();
    // A new game would begin at stage 3, which sets it apart from the kept one at 5.
    server.StartPlayersWith([](standin::Player& books) { books.SkipTo(3); });
    clock->SetDate("2026-03-01 22:00"); // In Seoul the next day has begun.
    const platform::DateTime today = platform::PhoneTime::Now().Calendar();
    const auto deleteAccount = [&]
    {
        EXPECT_THAT(Alert(player.Tap("BTN_Setting").Tap("BTN_UnRegister")), HasSubstr("within 7 days"));
        player.Tap("ButtonRight").WaitFor("BTN_SNSLogin");
    };

    deleteAccount();
    const std::string question = Alert(player.Tap("BTN_SNSLogin").Tap("BTN_Account1"));
    EXPECT_THAT(question, HasSubstr("Keep it"));
    // The date in the question follows the phone's calendar. The trailing space closes the day, so
    // that a 2 is not found in a 20.
    EXPECT_THAT(question, HasSubstr(today.ToText("yyyy / M / d ")));
    EXPECT_THAT(player.Tap("ButtonRight").ReachHome().Reads("BTN_Stage"), EndsWith(" 5"));

    deleteAccount();
    phone.Quit();
    // Eight days, one more than the seven in which the account can be kept, so the same sign-in
    // now leads to a new game.
    clock->Advance(8 * 24 * 3600);
    phone.Start();
    EXPECT_THAT(player.Tap("BTN_SNSLogin").Tap("BTN_Account1").ReachHome().Reads("BTN_Stage"),
                EndsWith(" 3"));
}

TEST_F(AccountJourney, AGuestWhoDeletesHisGameStartsOverAtOnce)
{
    player.StartAsGuestAt(5);
    server.StartPlayersWith([](standin::Player& books) { books.SkipTo(3); });
    EXPECT_THAT(Alert(player.Tap("BTN_Setting").Tap("BTN_UnRegister")), Not(HasSubstr("7 days")));
    player.Tap("ButtonRight").Tap("BTN_SNSLoginAsGuest").Tap("ButtonCenter").ReachHome();
    EXPECT_THAT(player.Reads("BTN_Stage"), EndsWith(" 3"));

    // Set before the deletion, because the server creates the next guest after it. Stage 4 then
    // tells him from the guest at 3.
    server.StartPlayersWith([](standin::Player& books) { books.SkipTo(4); });
    phone.ExpectFailedRequests();
    // The server deletes the guest although the phone never hears of it. Going back to the title
    // must therefore end in a new game and not in an error.
    server.Spoil({.kind = Fault::LOST_ANSWER, .call = "register/un", .times = 4});
    player.Tap("BTN_Setting").Tap("BTN_UnRegister").Tap("ButtonRight").WaitFor("Try again").Wait(1);
    player.PressBack().ReachHome();
    EXPECT_THAT(player.Reads("BTN_Stage"), EndsWith(" 4"));
    EXPECT_THAT(player.Restart().Reads("BTN_Stage"), EndsWith(" 4"));
}

TEST_F(AccountJourney, WhoseAccountDoesNotLetHimInMayChooseAnother)
{
    player.StartAsGuestAt(5);
    const int64_t guest = Books().id;
    server.StartPlayersWith([](standin::Player& books) { books.SkipTo(3); });
    // The popup for a leaving player is left with its left button, the one for a banned player
    // with its centre button.
    for (const auto& [status, leave] :
         {std::pair(standin::Player::LEAVING, "ButtonLeft"), {standin::Player::BANNED, "ButtonCenter"}})
    {
        server.ChangeBooks(guest, [status](standin::Player& books) { books.status = status; });
        phone.Quit();
        phone.Start();
        player.WaitForPopup("PopupSimple").Tap(leave).WaitFor("BTN_SNSLogin");
        // Signing in as the same guest meets the same popup. It neither lets him in nor hands him
        // a new guest.
        player.Tap("BTN_SNSLoginAsGuest").Tap("ButtonCenter").WaitForPopup("PopupSimple").Tap(leave);
    }
    player.Tap("BTN_SNSLogin").Tap("BTN_Account1").ReachHome();
    EXPECT_THAT(player.Reads("BTN_Stage"), EndsWith(" 3"));
}

// The phone's store, which takes its time.
struct LateStore final : game::StoreKitPort
{
    std::optional<Product> Find(std::string_view id) const override
    {
        return Product{.id = std::string(id), .priceText = "1,200", .currencyCode = "KRW"};
    }
    // Nothing is confirmed here. The callback is kept, and the test calls it at the moment it
    // wants the store to answer.
    void Buy(std::string_view, std::string_view, const Ended& ended) override { confirm = ended; }
    void HandOver(const Taken&) override {}

    // Empty until something is bought, which is how a test sees that the order has reached the
    // store. The next purchase at this store replaces it.
    Ended confirm;
};

TEST_F(AccountJourney, WhatTheStoreConfirmsLateIsCreditedToItsBuyerAlone)
{
    const auto store = std::make_shared<LateStore>();
    const auto buy = [&]
    {
        game::StoreKitPort::Use(store);
        // Cleared so that the wait below cannot be satisfied by the callback of the previous
        // purchase.
        store->confirm = nullptr;
        player.Tap("ShopButton").Wait(1).Tap("BasicPackage/BTN_Buy");
        player.WaitUntil("the store", [&] { return store->confirm != nullptr; });
        // The hours end the session, so the game is back at the title while the order is still
        // open.
        player.LetHoursPass(5);
    };
    const auto confirm = [&] { store->confirm(game::StoreKitPort::Receipt{}); };
    StartOnHost();
    const int64_t buyer = Books().id;
    const int64_t coins = Books().coins;
    // Reads the buyer's books by his id, because Books() without one follows whoever is signed in.
    const auto coinsOfBuyer = [&] { return server.Books(buyer).coins; };

    buy();
    player.WaitFor("(5/18)");
    confirm(); // while nobody is signed in
    player.ReachHome();
    EXPECT_EQ(coinsOfBuyer(), coins + 700);

    server.StartPlayersWith([](standin::Player& books) { books.SkipTo(5); });
    // The pack can be bought once, so its purchase is struck from the books. The restart then lets
    // the game offer it again.
    server.ChangeBooks(buyer, [](standin::Player& books) { books.purchases.clear(); });
    player.Restart();
    buy();
    player.ReachHome().Tap("BTN_Setting").Tap("BTN_Logout").Tap("ButtonRight");
    player.Tap("BTN_SNSLoginAsGuest").Tap("ButtonCenter").ReachHome();
    const int64_t coinsOfOther = Books().coins;
    confirm(); // while somebody else is
    player.Wait(3);
    // The order is credited to neither player yet: it is not the guest's, and its buyer is not
    // signed in.
    EXPECT_EQ(Books().coins, coinsOfOther);
    EXPECT_EQ(coinsOfBuyer(), coins + 700);

    PassTitle(Link(player).Tap("BTN_Account1").Tap("ButtonRight"));
    player.ReachHome();
    // Two packs of 700 each. The second is credited when its buyer returns.
    EXPECT_EQ(coinsOfBuyer(), coins + 1400);
}

// The first one is still open when he starts anew.
class TwoOrders : public AccountJourney
{
protected:
    enum Product
    {
        STARTER_PACK, // He may buy it once.
        COINS,
    };

    TwoOrders() { StartOnHost(); }

    void Order()
    {
        // The first order stays unconfirmed through the passing hours, so the second is made in a
        // new session while the first is open.
        late = Buy(COINS);
        player.LetHoursPass(5).ReachHome();
        second = Buy(COINS);
    }
    game::StoreKitPort::Ended Buy(Product product)
    {
        // A store of its own for this order. With a shared one, the second purchase would
        // overwrite the callback of the first.
        const auto store = std::make_shared<LateStore>();
        game::StoreKitPort::Use(store);
        player.Tap("ShopButton").Wait(1);
        if (product == STARTER_PACK)
            player.Tap("BasicPackage/BTN_Buy");
        else
            player.Scroll("PageShop/_scrollView", {0, 300}).Tap("5,900");
        player.WaitUntil("the store", [&] { return store->confirm != nullptr; });
        return store->confirm;
    }
    // Closes one thank-you popup per credited order and waits until it is gone before looking for
    // the next.
    void ExpectThanks(int count)
    {
        for (; count > 0; --count)
            player.Tap("PopupPaymentSucess/BTN_OK").WaitForPopup("");
    }

    const game::StoreKitPort::Receipt receipt;
    game::StoreKitPort::Ended late;
    game::StoreKitPort::Ended second;
};

TEST_F(TwoOrders, AreCreditedOnceEachThoughOneIsConfirmedLate)
{
    const int64_t coins = Books().coins;
    Order();
    // The newer order is confirmed first, so the order of confirmation must not matter.
    second(receipt);
    ExpectThanks(1);
    late(receipt);
    ExpectThanks(1);
    EXPECT_EQ(Books().coins, coins + 1000);
    player.Restart().Wait(3);
    // The COINS are 500 an order. The restart would show an order that was kept by mistake and
    // credited once more.
    EXPECT_EQ(Books().coins, coins + 1000);
}

TEST_F(TwoOrders, AreCreditedOnceEachThoughBothAreConfirmedTogether)
{
    const int64_t coins = Books().coins;
    Order();
    late(receipt);
    second(receipt);
    ExpectThanks(2);
    EXPECT_EQ(Books().coins, coins + 1000);

    // The same again with the confirmations swapped, with no frame for the game to finish one
    // before the other arrives.
    Order();
    second(receipt);
    late(receipt);
    ExpectThanks(2);
    EXPECT_EQ(Books().coins, coins + 2000);
}

TEST_F(TwoOrders, AreCreditedOnceEachThoughHeHasStoppedWaitingForOne)
{
    const int64_t coins = Books().coins;
    Order();
    // The button to stop waiting is tapped after eleven seconds. That gives up the wait and not
    // the order, which is still credited when confirmed.
    player.Wait(11).Tap("BTN_StopWaiting");
    late(receipt);
    ExpectThanks(1);
    EXPECT_EQ(Books().coins, coins + 500);
    second(receipt);
    ExpectThanks(1);
    EXPECT_EQ(Books().coins, coins + 1000);
}

TEST_F(TwoOrders, DontWaitForEachOtherWhereTheServerRefusesOne)
{
    const int64_t coins = Books().coins;
    late = Buy(STARTER_PACK);
    player.LetHoursPass(5).ReachHome();
    second = Buy(COINS);
    player.LetHoursPass(5).ReachHome();
    // The fault strikes the first payment call, which is that of the starter pack.
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "payment/cash/item", .code = 987});
    late(receipt);
    second(receipt);
    ExpectThanks(1);
    // 500 and not 700 shows that the coins were credited and the refused pack was not, and that
    // the refusal did not hold up the order behind it.
    EXPECT_EQ(Books().coins, coins + 500);
}

TEST_F(TwoOrders, AreNeverMadeOfWhatIsSoldOnce)
{
    const int64_t coins = Books().coins;
    late = Buy(STARTER_PACK);
    player.LetHoursPass(5).ReachHome();
    const auto store = std::make_shared<LateStore>();
    game::StoreKitPort::Use(store);
    player.Tap("ShopButton").Wait(1).Tap("BasicPackage/BTN_Buy").Wait(2);
    // The open order for the pack already blocks a second one. It has to be stopped before the
    // store is asked, because the store would take the money.
    EXPECT_FALSE(store->confirm) << "he would pay for what the server refuses";
    late(receipt);
    ExpectThanks(1);
    EXPECT_EQ(Books().coins, coins + 700);
}

TEST_F(AccountJourney, WhoHasPlayedOnElsewhereReadsOfItOnlyOnTheTitle)
{
    StartOnHost();
    player.EnterStage().AwaitTurn();
    server.ChangeBooks(Books().id, [](standin::Player& books) { books.deviceId = "another"; });
    std::set<std::string> alerts;
    // Looks at the words on screen after each frame, so that an alert shown for a moment is caught
    // too. The set keeps one copy of each text.
    phone.aroundFrame = [&](const auto& frame)
    {
        frame();
        for (const platform::Object* words : player::Sight::Find("TXT_contents"))
            alerts.insert(player::Sight::WordsIn(*words));
    };
    player.LetHoursPass(5).WaitForPopup("PopupSimple");
    // Exactly one text may have appeared from the stage to the title, the question there.
    EXPECT_THAT(alerts, testing::ElementsAre(HasSubstr("Carry on")));
}

// The host platform, which takes its time to look at a sign-in again.
struct SlowHost final : standin::HostPlatform
{
    // Keeps the callback instead of answering, so the test can let the answer arrive in a later
    // session.
    void Resume(const Answered<Result>& answered) override { resumed = answered; }

    Answered<Result> resumed;
};

TEST_F(AccountJourney, ASignInThatHasExpiredInTheLastSessionLeavesTheNextStartAlone)
{
    constexpr int EXPIRED = 401;
    const auto host = std::make_shared<SlowHost>();
    server.StartPlayersWith([](standin::Player& books) { books.SkipTo(5); });
    phone.Start();
    game::QelAccount::HostKit::Use(host);
    player.Tap("BTN_AgreeAll").Tap("BTN_SNSLogin").Tap("BTN_Account1").ReachHome();
    PassTitle(player.LetHoursPass(5));
    player.LetHoursPass(5).WaitFor("(5/18)");
    // The verdict on the old sign-in arrives while the title is loading again. It concerns a
    // session that is over and must not raise an alert now.
    host->resumed(game::QelAccount::HostResult{EXPIRED, "expired"});
    player.Wait(1);
    EXPECT_EQ(player::Sight::TopPopup(), "");
}

TEST_F(AccountJourney, ADeletionThatFailsSaysSoAndKeepsTheAccount)
{
    constexpr int UNKNOWN_ERROR = 4711; // it comes without words
    player.StartAsGuestAt(5).Tap("BTN_Setting");
    // One of the codes comes without words of its own, and the player must be told something even
    // then.
    for (const int code : {100, UNKNOWN_ERROR})
    {
        server.Spoil({.kind = Fault::ERROR_CODE, .call = "register/un", .code = code});
        EXPECT_NE(Alert(player.Tap("BTN_UnRegister").Tap("ButtonRight").Wait(1)), "") << code;
        // The settings are still open beneath the alert, so the next round starts from
        // BTN_UnRegister directly.
        player.Tap("ButtonCenter");
    }
    EXPECT_THAT(player.Tap("BTN_exit").Restart().Reads("BTN_Stage"), EndsWith(" 5"));
}

TEST_F(AccountJourney, ADeletionWithoutAnAnswerIsTriedAgainOrEndsAtTheTitleThatKnows)
{
    StartOnHost();
    server.StartPlayersWith([](standin::Player& books) { books.SkipTo(3); });
    phone.ExpectFailedRequests();
    // To the phone both faults look alike. With NO_ANSWER the account is untouched, with
    // LOST_ANSWER the server has already begun to delete it.
    for (const Fault::Kind kind : {Fault::NO_ANSWER, Fault::LOST_ANSWER})
    {
        server.Spoil({.kind = kind, .call = "register/un", .times = 4});
        player.Tap("BTN_Setting").Tap("BTN_UnRegister").Tap("ButtonRight").WaitFor("Try again").Wait(1);
        player.Tap("Try again").Wait(1).WaitFor("Try again").PressBack();
        if (kind == Fault::LOST_ANSWER)
        {
            // Only the server knows that the deletion went through, so the title asks whether to
            // keep the account. After the other fault he reaches home without being asked.
            EXPECT_THAT(Alert(player), HasSubstr("Keep it"));
            player.Tap("ButtonRight");
        }
        EXPECT_THAT(player.ReachHome().Reads("BTN_Stage"), EndsWith(" 5"));
    }
}
}
