/*
 * Follows the points that cleared stages earn in a contest, from the promise before a stage to the
 * rewards and to what remains when the contest ends. The constructor moves the clock on by a day
 * for each test; some then set a date of their own. SetDate is given UTC and PassUntil the time of
 * Seoul, nine hours ahead, so the tests can stop just before an event's border and step over it
 * with a popup open.
 */
#include "tests/journeys/events/GiftJourney.h"

namespace
{
class PointsJourney : public GiftJourney
{
protected:
    PointsJourney() { clock->Advance(DAY); }
};

TEST_F(PointsJourney, ClearsEarnPointsAndPointsBringRewards)
{
    ArriveAt(15);
    player.Tap("BTN_Stage").WaitForPopup("PopupGameStart");
    EXPECT_THAT(player.Reads("OBJ_SubRewrd/TXT_Point"), testing::HasSubstr("10"));
    player.PressBack().WaitForPopup("").ClearStage();
    EXPECT_EQ(CountOf("20002"), 10);
    // With 60 points two rewards can be fetched one after the other. The second leaves the claimed
    // level at 50, and the button is gone. The restart lets the game read the changed books.
    server.ChangeBooks(Books().id, [](auto& books) { books.items["20002"].count = 60; });
    player.Restart();
    player.Tap("OfferRPEvent").WaitForPopup("PopupRecommendPoint").Wait(1);
    EXPECT_EQ(player::Sight::Find("RPRankItem").size(), 5);
    EXPECT_EQ(player::Sight::Find("RPBounasItem").size(), 7);

    const int64_t coins = Books().coins;
    player.Tap("PopupRecommendPoint/BTN_Get").WaitForPopup("PopupCommonReward").Tap("BTN_OK");
    player.WaitForPopup("PopupRecommendPoint").Wait(1);
    EXPECT_EQ(Books().coins, coins + 20);
    player.Tap("PopupRecommendPoint/BTN_Get").WaitForPopup("PopupCommonReward").Tap("BTN_OK");
    player.WaitForPopup("PopupRecommendPoint").Wait(1);
    EXPECT_EQ(Books().eventClaims["10001"].level, 50);
    EXPECT_FALSE(player.Sees("PopupRecommendPoint/BTN_Get"));
    player.Tap("PopupRecommendPoint/BTN_exit").WaitForPopup("");
}

TEST_F(PointsJourney, WhoStaysUpPastMidnightReadsWhatTheNewDaysFirstClearEarns)
{
    clock->SetDate("2026-03-04 14:30"); // half an hour before midnight in Seoul
    // Opens the start popup anew for each reading and closes it again, so that each call starts
    // and ends in the lobby.
    const auto promise = [this]
    {
        player.Tap("BTN_Stage").WaitForPopup("PopupGameStart");
        const std::string points = player.Reads("OBJ_SubRewrd/TXT_Point");
        player.PressBack().WaitForPopup("");
        return points;
    };
    ArriveAt(15);
    const std::string ofFirst = promise();
    player.ClearStage();
    EXPECT_NE(promise(), ofFirst);
    PassUntil("2026-03-05 00:00:01");
    player.Wait(2);
    // The texts are compared and not a number: the clear changed the promise, and the new day must
    // bring back the very one from before it.
    EXPECT_EQ(promise(), ofFirst);
}

TEST_F(PointsJourney, AClearWhoseAnswerIsLostBringsItsPointsOnce)
{
    ArriveAt(15);
    server.Spoil(
        {.kind = standin::Fault::LOST_ANSWER, .call = "stage/attr/set", .times = standin::Fault::ALWAYS});
    player.EnterStage().Play(player::BoardSense::Aim::WIN).WaitForPopup("PopupSimple");
    phone.Kill();
    phone.TakeComplaints();
    server.EndFaults();
    EXPECT_THAT(player.Restart().Reads("BTN_Stage"), testing::EndsWith(" 16"));
    // 10 is what one first clear earns; counting the clear again after the restart would show
    // here.
    EXPECT_EQ(CountOf("20002"), 10);
}

TEST_F(PointsJourney, InItsLastHoursTheEventPromisesNoFurtherPoints)
{
    // Together with the day from the constructor this is five and a half days after the fixture's
    // own start. The icon is still there, but the start popup no longer shows points.
    clock->Advance(4 * DAY + 12 * HOUR);
    ArriveAt(15);
    EXPECT_TRUE(player.Sees("OfferRPEvent"));
    player.Tap("BTN_Stage").WaitForPopup("PopupGameStart");
    EXPECT_FALSE(player.Sees("OBJ_SubRewrd/TXT_Point"));
}

TEST_F(PointsJourney, WhoChoosesHisItemsAsTheContestEndsIsPromisedNoFurtherPoints)
{
    clock->SetDate("2026-03-08 14:50");
    ArriveAt(15);
    player.Tap("BTN_Stage").WaitFor("OBJ_SubRewrd/TXT_Point");
    PassUntil("2026-03-09 00:00:01");
    player.Wait(2);
    EXPECT_FALSE(player.Sees("OBJ_SubRewrd/TXT_Point"));
}

TEST_F(PointsJourney, WhoLooksAtThemAsTheContestEndsReadsSo)
{
    clock->SetDate("2026-03-08 14:50");
    ArriveAt(15);
    player.Tap("OfferRPEvent").WaitFor("Stages cleared today: 0/10");
    PassUntil("2026-03-09 00:00:01");
    player.WaitFor("The contest is over! Claim what you have earned.");
}

TEST_F(PointsJourney, WhatIsOverGreetsNobodyAnew)
{
    clock->Advance(4 * DAY + 12 * HOUR);
    server.StartPlayersWith([](standin::Player& books) { books.SkipTo(15); });
    player.SignInAsGuest().WaitForPopup("PopupDownloader").Tap("_btnStartDownload").WaitFor("BTN_Stage");
    // Ends after 6 seconds without a popup, or 5.5 after the last one. Each greeting is checked
    // before it is closed, so one wrong popup among several is found.
    for (int quiet = 0; quiet < 12; ++quiet)
    {
        player.Wait(0.5);
        const std::string greeting = player::Sight::TopPopup();
        EXPECT_NE(greeting, "PopupRecommendPoint");
        if (greeting.empty())
            continue;
        quiet = 0;
        player.Wait(1).PressBack();
    }
    EXPECT_TRUE(player.Sees("OfferRPEvent"));
}

TEST_F(PointsJourney, WhoLooksAtThemAsTheContestGoesGetsTheRestByMail)
{
    clock->SetDate("2026-03-09 00:55"); // in Seoul five minutes before ten
    ArriveAt(15,
             [](auto& books)
             {
                 // Only the turn is set, so the claimed level keeps its default and the 20 points
                 // still have a reward to fetch.
                 books.eventClaims["10001"] = {.turn = "2026-03-03 10:00:00"};
                 books.items["20002"].count = 20;
             });
    player.Tap("OfferRPEvent").WaitFor("PopupRecommendPoint/BTN_Get");
    // The hour takes him from 9:55 to 10:55 in Seoul, past the end at ten. The popup must have
    // closed by itself before the mail can be tapped.
    player.LeaveFor(HOUR).WaitForPopup("").Tap("BTN_Mail").WaitFor("Your prize is here!\nCoins");
}

// Else his next chest would seem to hold it.
TEST_F(PointsJourney, WhoClaimsAtTheLastMomentSeesWhatHeGets)
{
    clock->SetDate("2026-03-09 00:55");
    ArriveAt(15,
             [](auto& books)
             {
                 books.eventClaims["10001"] = {.turn = "2026-03-03 10:00:00"};
                 books.items["20002"].count = 20;
             });
    player.Tap("OfferRPEvent").WaitFor("PopupRecommendPoint/BTN_Get");
    PassUntil("2026-03-09 09:59:56");
    // He taps about 4 seconds before ten and the answer takes 8, so it comes after the event has
    // ended. The reward must still be shown, and after it no popup may be left.
    server.Spoil({.kind = standin::Fault::LATE, .call = "aopen/reward", .seconds = 8});
    player.Tap("PopupRecommendPoint/BTN_Get")
        .WaitForPopup("PopupCommonReward")
        .Wait(6) // He reads it.
        .Tap("BTN_OK")
        .WaitForPopup("");
}
}
