// What begins while the player is there.
#include "server/statics/Statics.h"
#include "server/statics/shop/Payment.h"
#include "shell/shop/OwedOrder.h"
#include "tests/journeys/events/GiftJourney.h"

namespace
{
using standin::Fault;
using testing::HasSubstr;

// Sets up what the tests below share: a league that starts without its map, an order still owed to
// the player, and a count of what the game has asked the server.
class BeginningsJourney : public GiftJourney
{
protected:
    // Seconds in which whatever is due gets asked for. Tests use it to let things arrive, and to
    // show that something stays away although there was time for it.
    static constexpr double UNTIL_ALL_HAVE_ASKED = 25;

    void SeeLeagueBeginWithoutItsMap()
    {
        // The fault is set after his arrival, which is to go well, and before ten o'clock, so that
        // even the first request for the map fails. It stays in force until the caller ends it.
        phone.ExpectFailedRequests();
        PassUntil("2026-03-05 09:50");
        ArriveAt(FIRST_OF_LEAGUE);
        server.Spoil({.kind = Fault::ERROR_CODE, .call = "topleague/map", .times = Fault::ALWAYS});
        PassUntil("2026-03-05 10:00");
        player.Wait(UNTIL_ALL_HAVE_ASKED).FindWayHome();
    }
    // Its credit has failed.
    void OweStarterPack()
    {
        // The product is looked up in the game's tables and the order is kept under the player's
        // id, so this works only after he has arrived.
        const auto starter = game::Statics::Instance().payment.First(
            [](const game::ServerStatics::Payment& row) { return row.name == "PRODUCT_STARTER"; });
        game::OwedOrder{.receipt = {}, .productId = starter->id, .name = {}}.Keep(std::to_string(Books().id));
    }

    // Counts visits that carry the call, so one that carries it twice counts once. The server has
    // to be told to keep its visits first.
    int Requests(std::string_view call) const
    {
        const auto isIt = [call](const standin::Visit& visit)
        { return std::ranges::count(visit.calls, call, &standin::Visit::Call::name) > 0; };
        return static_cast<int>(std::ranges::count_if(server.Visits(), isIt));
    }
};

TEST_F(BeginningsJourney, TheLeagueGreetsWhoHasWaitedForItWithAStage)
{
    PassUntil("2026-03-05 09:50");
    ArriveAt(FIRST_OF_LEAGUE);
    EXPECT_EQ(player.Reads("BTN_Stage"), NO_STAGE_YET);
    PassUntil("2026-03-05 10:00");
    player.WaitForPopup("PopupOpenTopLeague").Tap("PopupOpenTopLeague/BTN_Close").FindWayHome();
    EXPECT_EQ(player.Reads("BTN_Stage"), "LEAGUE 1");
    player.EnterStage().AwaitTurn();
}

TEST_F(BeginningsJourney, TheLeagueGreetsNobodyBeforeItsMapHasCome)
{
    SeeLeagueBeginWithoutItsMap();
    EXPECT_EQ(player.Reads("BTN_Stage"), UNKNOWN_STAGE);
    server.EndFaults();
    // The map is asked for again by itself, and a minute is enough for that.
    player.Wait(61).AwaitGreeting("PopupOpenTopLeague").Tap("PopupOpenTopLeague/BTN_Close").FindWayHome();
    EXPECT_EQ(player.Reads("BTN_Stage"), "LEAGUE 1");
}

TEST_F(BeginningsJourney, TheStageOpensForWhoTapsItAsSoonAsHeComesBack)
{
    SeeLeagueBeginWithoutItsMap();
    server.EndFaults();
    // The old fault has to end first, as this one is added to those in force. The tap comes 1.5
    // seconds after his return, while an answer that takes 3 is still on its way, and it must not
    // be lost.
    server.Spoil({.kind = Fault::LATE, .call = "init/static", .seconds = 3});
    player.LeaveFor(120).Wait(1.5).Tap("BTN_Stage").WaitForPopup("PopupGameStart");
}

TEST_F(BeginningsJourney, TheLeagueWaitsBehindTheButtonForWhoComesFromAMatch)
{
    PassUntil("2026-03-05 09:50");
    ArriveAt(FIRST_OF_LEAGUE, [](auto& books) { books.flags["TUTORIAL_CLEAR"] = "210,211,212,213"; });
    player.Tap("BlitzButton").Tap("BTN_OfflineMode");
    // The clock moves past ten only once the board is ready, so that the league begins in the
    // middle of the match.
    player.WaitUntil("a board to play on", player::BoardSense::AwaitsMove, 60);
    PassUntil("2026-03-05 10:00");
    player.FindWayHome();
    EXPECT_EQ(player.Reads("BTN_Stage"), "LEAGUE 1");
}

TEST_F(BeginningsJourney, NobodyWaitsForReportsOnHisWayHome)
{
    constexpr double SHORT = 12;
    ArriveAt(30);
    player.EnterStage().PlayUntilCleared();
    phone.ExpectFailedRequests();
    // Set after the stage is cleared, so it meets the reports sent on the way home. Waiting for a
    // single one would take 60 seconds, far beyond the 12 allowed.
    server.Spoil({.kind = Fault::LATE, .call = "logs/stats", .times = Fault::ALWAYS, .seconds = 60});
    const double began = phone.Now();
    player.Tap("BTN_OK").ReachHome();
    EXPECT_LT(phone.Now() - began, SHORT);
}

TEST_F(BeginningsJourney, AnEventOfWhichTheServerTellsNothingKeepsNoOtherAway)
{
    constexpr int FIRST = 1, AFTER_THE_OTHERS = 4; // The celebrity's event is asked for then.
    phone.ExpectFailedRequests();
    // An hour is longer than the whole test, so these two requests stay unanswered. In the end
    // just the celebrity's offer may be missing.
    for (const int request : {FIRST, AFTER_THE_OTHERS})
        server.Spoil({.kind = Fault::LATE, .call = "aopen", .nth = request, .seconds = 3600});
    ArriveAt(30);
    player.Wait(20).FindWayHome();
    EXPECT_TRUE(player.Sees("OfferRPEvent"));
    EXPECT_TRUE(player.Sees("OfferEventAttend"));
    EXPECT_FALSE(player.Sees("OfferTovelaEventStage"));
}

TEST_F(BeginningsJourney, WhatKeepsSilentIsAskedForEverMoreSeldom)
{
    constexpr double QUARTER_OF_AN_HOUR = 900;
    phone.ExpectFailedRequests();
    server.Spoil(
        {.kind = Fault::LATE, .call = "starcollector/get", .times = Fault::ALWAYS, .seconds = 2 * HOUR});
    ArriveAt(30);
    // Kept from here on, so that requests made during his arrival do not count.
    server.KeepVisits();
    player.Wait(QUARTER_OF_AN_HOUR);
    // Asking once a minute would make about fifteen requests in this quarter of an hour. Five at
    // most means that the pauses grow.
    EXPECT_LE(Requests("starcollector/get"), 5) << "what he does waits behind it";
}

TEST_F(BeginningsJourney, AContestBeginsWithoutThePointsOfTheLast)
{
    PassUntil("2026-03-10 09:50");
    ArriveAt(30,
             [](auto& books)
             {
                 // The books still hold the turn of a week ago and 150 points from it. The contest
                 // that starts at ten must not show them as his or offer a gift for them.
                 books.eventClaims["10001"] = {.turn = "2026-03-03 10:00:00"};
                 books.items["20002"].count = 150;
             });
    PassUntil("2026-03-10 10:00");
    player.AwaitGreeting("PopupRecommendPoint").Wait(1);
    EXPECT_THAT(player.Reads("PopupRecommendPoint/TXT_MePoint"), HasSubstr("0"));
    EXPECT_FALSE(player.Sees("PopupRecommendPoint/BTN_Get"));
}

TEST_F(BeginningsJourney, TheStageThatOpensThePackagesBringsThem)
{
    // Half of the largest value is endless enough and leaves room to add a span without overflow.
    ArriveAt(8, [](auto& books) { books.items["8001"].endlessUntil = INT64_MAX / 2; });
    // The offer must be absent at stage 8, or its coming would prove nothing about the stage he
    // clears next.
    ASSERT_FALSE(player.Sees("OfferOpenPackage"));
    player.EnterStage().PlayUntilCleared().Tap("BTN_OK").AwaitGreeting("PopupOpenPackage");
    player.FindWayHome().WaitFor("OfferOpenPackage");
}

TEST_F(BeginningsJourney, AStageThatReachesTheServerAtTheNextStartOpensItsEventAtOnce)
{
    ArriveAt(13, [](auto& books) { books.items["8001"].endlessUntil = INT64_MAX / 2; });
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "stage/attr/set", .times = Fault::ALWAYS});
    player.EnterStage().Play(player::BoardSense::Aim::WIN).WaitForPopup("PopupSimple");
    // The win has not reached the server, and the phone stops without a proper end. Only what it
    // has stored by now can bring the stage to the server at the next start.
    phone.Kill();
    // The failed requests have left complaints that belong to the test, so they are taken away
    // before the new start.
    phone.TakeComplaints();
    server.EndFaults();
    phone.Start();
    player.AwaitGreeting("PopupRecommendPoint").Wait(1);
    EXPECT_EQ(player::Sight::Find("RPRankItem").size(), 5);
}

TEST_F(BeginningsJourney, MidnightBringsBoxesAndFreeCoinsToWhoPlaysOn)
{
    ArriveAt(30, [](auto& books) { books.items["8001"].endlessUntil = INT64_MAX / 2; });
    // Today's free coins are taken first, so any that he finds later must come from the new day.
    player.TakeFreeCoins().Tap("HomeButton").FindWayHome();
    // Set 4 means that three sets of three are behind him and the day has no more to offer. The
    // restart lets the game learn of it.
    server.ChangeBooks(Books().id, [](auto& books) { books.attendance.set = 4; });
    player.Restart();
    ASSERT_FALSE(player.Sees("OfferAttend"));
    PassUntil("2026-03-03 23:59:50");
    player.EnterStage().PlayUntilCleared().Tap("BTN_OK").ReachHome();
    // Read after the stage has paid, so that the 10 more can only be the free coins.
    const int64_t coins = Books().coins;
    EXPECT_EQ(Books().leagueChestDay, "20260304") << "the first opens from now on";
    EXPECT_TRUE(player.Sees("ShopButton/root/root2/IMG/IMG_off/Ani_Alarm"));
    player.WaitFor("OfferAttend").TakeFreeCoins();
    EXPECT_EQ(Books().coins, coins + 10);
}

TEST_F(BeginningsJourney, WhatHeHasPaidForComesWhileTheRestWaitsBehindAPopup)
{
    ArriveAt(6);
    clock->Advance(DAY);
    // By the end of this wait all that the new day brings is queued behind the popup. The order
    // that is owed next has to get past it.
    player.Tap("BTN_Setting").WaitForPopup("PopupSetting").Wait(UNTIL_ALL_HAVE_ASKED);
    OweStarterPack();
    player.WaitFor("Sprout Pack\nHere you are!").WaitForPopup("PopupSetting");
}

TEST_F(BeginningsJourney, WhatHeHasPaidForComesWhileWhatWasMissingWaitsBehindAPopup)
{
    constexpr const char* MISSING = "starcollector/get";
    constexpr double PATIENCE = 150;
    phone.ExpectFailedRequests();
    server.Spoil({.kind = Fault::ERROR_CODE, .call = MISSING, .times = Fault::ALWAYS});
    ArriveAt(30);
    server.EndFaults();
    // Refused during his arrival, the call is now answered, but 3 seconds late. He opens the popup
    // while the answer is on its way and waits 5, so that it arrives behind the popup.
    server.Spoil({.kind = Fault::LATE, .call = MISSING, .seconds = 3});
    server.KeepVisits();
    player.WaitUntil("its way to him", [&] { return Requests(MISSING) > 0; }, PATIENCE);
    player.Tap("BTN_Setting").WaitForPopup("PopupSetting").Wait(5);
    OweStarterPack();
    player.WaitFor("Sprout Pack\nHere you are!").WaitForPopup("PopupSetting");
}

TEST_F(BeginningsJourney, AStageThatHeHasBegunStaysWhateverBeginsMeanwhile)
{
    ArriveAt(30);
    PassUntil("2026-03-04 00:00");
    // He enters a second after midnight, while the new day's requests are still running, and gives
    // them time to finish during the stage.
    player.Wait(1).EnterStage().AwaitTurn().Wait(UNTIL_ALL_HAVE_ASKED);
    player.PlayUntilCleared();
    EXPECT_EQ(Books().stage, 31);
}

TEST_F(BeginningsJourney, WhatBeginsAsHeStartsAStageLeavesHisStreakAlone)
{
    ArriveAt(30, [](auto& books) { books.streak = {.season = 263210, .wins = 2}; });
    PassUntil("2026-03-04 00:00");
    player.Wait(1).Tap("BTN_Stage").WaitForPopup("PopupGameStart");
    server.KeepVisits();
    player.Wait(UNTIL_ALL_HAVE_ASKED);
    EXPECT_EQ(Requests("winningstreak"), 0) << "the server would end the game that he begins now";
    player.Tap("PopupGameStart/Background/BTN_exit").Wait(UNTIL_ALL_HAVE_ASKED);
    // The request was put off and not dropped: it goes out once he has closed the popup.
    EXPECT_EQ(Requests("winningstreak"), 1);
}

TEST_F(BeginningsJourney, ForTablesThatDoNotComeNothingElseIsRepeated)
{
    constexpr double PAUSE_BY_THEN = 240;
    phone.ExpectFailedRequests();
    ArriveAt(30);
    server.KeepVisits();
    // His arrival still had its tables. From midnight on they are refused, and they alone may be
    // asked for again and again.
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "init/static", .times = Fault::ALWAYS});
    PassUntil("2026-03-04 00:00");
    player.Wait(300);
    EXPECT_EQ(Requests("winningstreak"), 1);
    EXPECT_GE(Requests("init/static"), 4);
    server.EndFaults();
    // By now the pause between two tries may have grown to 240 seconds, so the wait covers one
    // whole pause and the requests that follow.
    player.Wait(PAUSE_BY_THEN + UNTIL_ALL_HAVE_ASKED);
    EXPECT_EQ(Requests("winningstreak"), 2) << "the newer tables may tell of more";
}

TEST_F(BeginningsJourney, HeartsOfHisGuildAreAnnouncedOnTheHomePage)
{
    // Without this the letters he starts with would light the alarm before the hearts arrive.
    ArriveAt(30, [](auto& books) { books.mail.clear(); });
    EXPECT_FALSE(player.Sees("BTN_Mail/IMG_Alarm"));
    player.Tap("FamButtom").Wait(2);
    const auto send = [](standin::Player& books) { books.Receive({.kind = 1, .sent = books.created}); };
    // The letter arrives while he is on another page, and the alarm must be on when he comes home,
    // without a restart.
    server.ChangeBooks(Books().id, send);
    player.Tap("HomeButton").WaitFor("BTN_Mail/IMG_Alarm");
}
}
