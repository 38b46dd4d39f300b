#include "tests/player/Journey.h"

using standin::Fault;
using testing::HasSubstr;

namespace
{
constexpr int HEART_MAIL = 1;
constexpr int ITEM_MAIL = 2;
constexpr int PRIZE_MAIL = 9002;
// In milliseconds: 24 * 60 * 60 * 1000.
constexpr int64_t DAY = 86'400'000;
constexpr int REFUSED = 100;
constexpr int GUILDS_OPEN_AT = 12;

class MailBox : public Journey
{
protected:
    MailBox() { player.StartAsGuestAt(6); }

    void HoldsOnly(const standin::Player::Mail& mail)
    {
        // A new guest already has a welcome mail, so the box is emptied before the given mail goes
        // in.
        server.ChangeBooks(Books().id,
                           [&](standin::Player& books)
                           {
                               books.mail.clear();
                               books.Receive(mail);
                           });
    }
    void HoldsCoins() { HoldsOnly({.kind = ITEM_MAIL, .sent = Books().created, .goods = "1:0:30"}); }
    void Open()
    {
        player.Tap("BTN_Mail").WaitForPopup("PopupMail");
        // The popup can be up before its list has arrived. Either the text of a mail or the empty
        // sign shows that loading is over, so a claim made afterwards meets a settled box.
        player.WaitUntil("the mail", [&] { return player.Sees("TXT_Main") || player.Sees("OBJ_Empty"); });
    }
    // Returns right after the tap; the caller has to wait for the reward or the empty sign.
    void Claim() { player.Tap("Side/BTN_Mail"); }

    // Past alerts and retries, whatever they are.
    void ExpectCoinsAtHome(int64_t coins)
    {
        player.FindWayHome();
        // Books and label are checked apart, so a payment that reached just one of them fails.
        EXPECT_EQ(Books().coins, coins);
        EXPECT_EQ(player.Reads("TXT_Cash"), std::to_string(coins));
    }
};

TEST_F(MailBox, TheWelcomeGiftIsShownAndPaidOnceAndThenTheBoxLeadsToTheGuildsOnceTheyOpen)
{
    const int64_t coins = Books().coins;
    Open();
    Claim();
    player.WaitForPopup("PopupReward").Tap("BTN_OK").WaitForPopup("PopupMail");
    player.WaitFor("OBJ_Empty");
    EXPECT_FALSE(player.Sees("TXT_Main"));
    ExpectCoinsAtHome(coins + 100);
    EXPECT_FALSE(player.Sees("IMG_Alarm"));

    // Changed behind the game's back, hence the restart, after which the game starts from the new
    // stage.
    server.ChangeBooks(Books().id, [](standin::Player& books) { books.stage = GUILDS_OPEN_AT; });
    player.Restart();
    Open();
    EXPECT_THAT(player.Reads("TXT_Main"), HasSubstr("Join a guild"));
    EXPECT_FALSE(player.Sees("TXT_ExpireTime"));
    player.Tap("Take a look").WaitForPopup("").WaitFor("OBJ_OS");
}

TEST_F(MailBox, TheBackKeyEndsATryInVainAndTheBoxSaysThatItIsNotEmpty)
{
    phone.ExpectFailedRequests();
    // The fault lasts until EndFaults, so trying again cannot succeed before the back key is
    // pressed.
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "message/list", .times = Fault::ALWAYS});
    player.Tap("BTN_Mail").WaitFor("Try again").Wait(1).PressBack().WaitForPopup("PopupMail");
    EXPECT_THAT(player.Reads("PopupMail/OBJ_Empty"), HasSubstr("couldn't be loaded"));
    player.FindWayHome();
    server.EndFaults();
    Open();
    EXPECT_TRUE(player.Sees("TXT_Main"));
}

TEST_F(MailBox, AClaimThatFailsIsPaidExactlyOnceInTheEnd)
{
    // The same guest goes through all five faults, so the coins are read anew in each round.
    for (const Fault::Kind kind :
         {Fault::NO_ANSWER, Fault::LOST_ANSWER, Fault::LATE, Fault::ERROR_CODE, Fault::GARBAGE})
    {
        SCOPED_TRACE(kind);
        const int64_t coins = Books().coins;
        HoldsCoins();
        Open();
        // Set after the box has opened, so that the list is there and the claim is what fails.
        server.Spoil({.kind = kind, .call = "message/accept", .code = REFUSED});
        Claim();
        player.Wait(10).FindWayHome();

        Open();
        // Depending on the fault, the server may or may not have booked the claim. The books
        // decide whether a second claim is due, and the button has to agree with them.
        EXPECT_EQ(player.Sees("Claim"), !Books().mail.empty());
        if (player.Sees("Claim"))
            Claim();
        player.WaitFor("OBJ_Empty");
        // Exactly 30 more: nothing more would mean a lost gift, 60 one that was paid twice.
        ExpectCoinsAtHome(coins + 30);
    }
}

TEST_F(MailBox, AGiftIsTakenThoughNobodyCountsTheMail)
{
    const int64_t coins = Books().coins;
    HoldsCoins();
    Open();
    phone.ExpectFailedRequests();
    // The claim itself goes through "message/accept" and is left alone; just the call beside it
    // fails.
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "message/stat", .times = Fault::ALWAYS});
    Claim();
    player.WaitFor("OBJ_Empty");
    ExpectCoinsAtHome(coins + 30);
}

TEST_F(MailBox, AMailOfSeveralGoodsNamesThemAll)
{
    // Three goods, separated by commas. The amount is the last number of each, so "5:0:1" is one
    // heart, and the no-break space keeps name and amount on one line.
    HoldsOnly({.kind = ITEM_MAIL, .sent = Books().created, .goods = "1:0:30,3:4001:2,5:0:1"});
    Open();
    EXPECT_EQ(player.Reads("TXT_Main"),
              "A gift for you!\nCoins\u00A0x30, Pop Missile\u00A0x2, Hearts\u00A0x1");
    EXPECT_FALSE(player.Sees("x0"));
}

TEST_F(MailBox, APrizeSaysWhatItIsBeforeAndAfterHeTakesIt)
{
    const std::string goods =
        "Coins\u00A0x200, Pop Missile\u00A0x2, Continue Ticket\u00A0x1, Endless Hearts\u00A01h";
    HoldsOnly({.kind = PRIZE_MAIL, .sent = Books().created, .goods = "1:0:200,3:4001:2,3:5101:1,3:8001:60"});
    Open();
    EXPECT_THAT(player.Reads("TXT_Main"), HasSubstr(goods));
    Claim();
    player.WaitForPopup("PopupReward");
    EXPECT_THAT(player.Reads("TXT_reward"), HasSubstr(goods));
}

TEST_F(MailBox, AMailWithoutGoodsShowsNoReward)
{
    HoldsOnly({.kind = PRIZE_MAIL, .sent = Books().created});
    Open();
    Claim();
    // The extra second gives an unwanted reward popup time to appear on top.
    player.WaitFor("OBJ_Empty").Wait(1);
    EXPECT_EQ(player::Sight::TopPopup(), "PopupMail");
}

TEST_F(MailBox, QuickTapsTakeOneMailAfterTheOtherAndLeadNowhereElse)
{
    HoldsCoins();
    // Makes it two mails, of 30 and 40 coins. The raised stage lets the emptied box offer its way
    // to the guilds, which a tap too many could hit.
    server.ChangeBooks(Books().id,
                       [](standin::Player& books)
                       {
                           books.Receive({.kind = ITEM_MAIL, .sent = books.created, .goods = "1:0:40"});
                           books.stage = GUILDS_OPEN_AT;
                       });
    player.Restart();
    Open();
    player.WaitFor("Side/BTN_Mail").Wait(1);
    // The point is measured once, before the first tap, so later taps land there whatever the box
    // shows by then. Two taps take the two mails and the third must do nothing.
    const platform::Vec2 place = *player::Sight::Reach(*player::Sight::Find("Side/BTN_Mail").at(0));
    for (int tap = 0; tap < 3; ++tap)
        player.TapAt(place).Wait(0.2);
    EXPECT_TRUE(Books().mail.empty());
    player.Wait(1);
    EXPECT_TRUE(player.CanTap("Take a look"));
}

TEST_F(MailBox, TheNewestMailComesFirst)
{
    // Adds to the box without clearing it. Both mails are given the same time of sending, so that
    // time alone cannot put the 40 before the 30.
    const auto receive = [this](const std::string& coins)
    {
        server.ChangeBooks(
            Books().id, [&](standin::Player& books)
            { books.Receive({.kind = ITEM_MAIL, .sent = books.created, .goods = "1:0:" + coins}); });
        Open();
        EXPECT_EQ(player.Reads("TXT_Count"), "x" + coins);
        player.PressBack().WaitForPopup("");
    };
    receive("30");
    receive("40");
}

TEST_F(MailBox, AMailFromAnImpossibleDateIsPaidLikeAnyOther)
{
    const int64_t coins = Books().coins;
    // The product is 8.64e16 milliseconds, which fits 64 bits, though the same moment in
    // microseconds would not.
    HoldsOnly({.kind = ITEM_MAIL, .sent = 1'000'000'000 * DAY, .goods = "1:0:30"});
    Open();
    Claim();
    player.WaitFor("OBJ_Empty");
    ExpectCoinsAtHome(coins + 30);
}

TEST_F(MailBox, MailThatTheServerNoLongerHoldsIsGoneAtTheNextOpening)
{
    // The first opening makes the welcome mail known to the game. There is no restart afterwards,
    // so the second opening itself has to drop it.
    Open();
    player.PressBack().WaitForPopup("");
    server.ChangeBooks(Books().id, [](standin::Player& books) { books.mail.clear(); });
    Open();
    EXPECT_FALSE(player.Sees("Claim"));
}

TEST_F(MailBox, AListThatFailsShowsWhatWasKnown)
{
    Open();
    player.PressBack().WaitForPopup("");
    // The list has been loaded once by now, and the welcome mail from that time must still show
    // once the alert is closed.
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "message/list", .code = REFUSED});
    player.Tap("BTN_Mail").Tap("ButtonCenter").WaitForPopup("PopupMail");
    EXPECT_THAT(player.Reads("TXT_Main"), HasSubstr("welcome"));
    player.Tap("BTN_exit").WaitForPopup("");
}

TEST_F(MailBox, AListThatIsLateHoldsNobodyInTheBox)
{
    // After one of the five seconds the box must already let him out, and the mail still has to
    // appear later.
    server.Spoil({.kind = Fault::LATE, .call = "message/list", .seconds = 5});
    player.Tap("BTN_Mail").WaitForPopup("PopupMail").Wait(1);
    EXPECT_TRUE(player.CanTap("PopupMail/BTN_exit"));
    player.WaitFor("TXT_Main");
}

TEST_F(MailBox, AHeartWaitsUntilThereIsRoomForIt)
{
    HoldsOnly({.kind = HEART_MAIL, .sent = Books().created});
    Open();
    Claim();
    player.WaitFor("Your hearts are full!");
    EXPECT_NEAR(player::Sight::AreaOf(*player::Sight::Find("Your hearts are full!").at(0)).Center().x, 360,
                2);
    // A refused heart stays in the box, to be claimed again.
    EXPECT_EQ(Books().mail.size(), 1);

    // A lost stage takes him from five hearts to four, which makes room for the one in the mail.
    player.FindWayHome().EnterStage().PlayUntilLost().GiveUp();
    Open();
    Claim();
    player.WaitFor("OBJ_Empty").FindWayHome();
    EXPECT_EQ(player.Reads("TXT_Heart"), "5");
    EXPECT_EQ(Books().hearts, 5);
}

TEST_F(MailBox, AMailCountsDownAndVanishes)
{
    constexpr int64_t TWO_MINUTES = 120'000;
    // Mail lasts 30 days, so this one ends two minutes after the account was created. Opened
    // within the first minute, it shows "00:01:" and some seconds.
    HoldsOnly({.kind = ITEM_MAIL, .sent = Books().created - 30 * DAY + TWO_MINUTES, .goods = "1:0:30"});
    Open();
    EXPECT_THAT(player::Sight::WordsIn(*player::Sight::Find("TXT_ExpireTime").at(0)),
                testing::StartsWith("00:01:"));
    player.Wait(120);
    EXPECT_FALSE(player.Sees("Claim"));
    EXPECT_TRUE(player.Sees("OBJ_Empty"));
}

using AdMail = Journey;

TEST_F(AdMail, PaysWhenItWasWatchedToItsEnd)
{
    // Has to come before the sign-in that creates the player, which is why this test starts from
    // the bare Journey and not from a guest.
    server.StartPlayersWith([](standin::Player& books) { books.SkipTo(10); });
    phone.Start();
    player.Tap("BTN_AgreeAll").Tap("BTN_SNSLogin").Tap("BTN_Account1").ReachHome();
    const int64_t coins = Books().coins;

    player.Tap("BTN_Mail").Tap("Watch").Tap("BTN_AdDone").Wait(3).FindWayHome();
    // The amount is left open: it must be more than before, and the label must show what the books
    // say.
    EXPECT_GT(Books().coins, coins);
    EXPECT_EQ(player.Reads("TXT_Cash"), std::to_string(Books().coins));
}
}
