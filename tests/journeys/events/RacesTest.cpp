// The events that reward stages.
#include "puzzle/model/state/IGDataGame.h"
#include "server/records/player/EUserFlag.h"
#include "shell/rewards/GrantedRewards.h"
#include "tests/journeys/events/GiftJourney.h"
#include "tests/standin/server/Caller.h"

namespace
{
using player::BoardSense::Aim;
using standin::Fault;
using testing::HasSubstr;

// Gives the tests of streak, star jar and league their common steps. StartAgainAfter lets time
// pass while the game is not running, in contrast to moving the clock under a running game, which
// several tests do to let an event end before his eyes.
class RacesJourney : public GiftJourney
{
protected:
    void StartAgainAfter(double seconds)
    {
        phone.Quit();
        clock->Advance(seconds);
        phone.Start();
    }
    // Plays until the server's trophies differ from those after the last call, for one attempt may
    // not win. It needs _trophies to match the books on entry: if they were changed in between, it
    // would return without playing. After 20 attempts it gives up and leaves it to the caller's
    // checks to fail.
    void Clear()
    {
        for (int tries = 0; Books().topLeague.trophies == _trophies && tries < 20; ++tries)
            player.EnterStage().Play(Aim::WIN).ReachHome();
        _trophies = Books().topLeague.trophies;
    }
    // His prize is offered before he could play on without it.
    void OpenWithPrize()
    {
        bool couldPlayOn = false;
        // Looks after each frame, since the play button might be free only briefly between the
        // opening of the jar and the prize.
        phone.aroundFrame = [&](const auto& frame)
        {
            frame();
            couldPlayOn |= player.CanTap("PopupStarCollector/BTN_Play");
        };
        player.Tap("OfferStarCollector").WaitForPopup("PopupCommonReward");
        // The hook refers to a local variable, so it must be gone before this method returns.
        phone.aroundFrame = {};
        EXPECT_FALSE(couldPlayOn);
    }

private:
    // The trophies in the books when Clear last returned. It starts at 0, which suits a player who
    // has none yet.
    int64_t _trophies = 0;
};

TEST_F(RacesJourney, AStreakBringsPresentsAndEndsWithALoss)
{
    // Half of the largest value lies far beyond the time of any test, yet leaves room to add to it
    // without overflow.
    ArriveAt(30, [](auto& books) { books.items["8001"].endlessUntil = INT64_MAX / 2; });
    player.ClearStage();
    EXPECT_EQ(Books().streak.wins, 1);
    // The first tap on the exit brings only the warning, and the streak must still stand at 1. The
    // second tap accepts the loss and sets it to 0.
    player.EnterStage().PlayUntilLost().Tap("PopupGameContinue/BTN_exit").Wait(3);
    EXPECT_EQ(Books().streak.wins, 1) << "he is warned first";
    player.Tap("PopupGameContinue/BTN_exit").ReachHome();
    EXPECT_EQ(Books().streak.wins, 0);
}

TEST_F(RacesJourney, WhoLeavesTheGameAtTheResultKeepsHisStreak)
{
    // The wins start at 2, so a result of 3 shows both that the clear was counted and that the old
    // streak was carried on.
    ArriveAt(30, [](auto& books) { books.streak = {.season = 263210, .wins = 2}; });
    player.EnterStage().PlayUntilCleared();
    phone.Kill();
    player.Restart();
    EXPECT_EQ(Books().streak.wins, 3);
}

TEST_F(RacesJourney, AClearThatReachesTheServerAfterARestartCountsForStreakAndJar)
{
    ArriveAt(30, [](auto& books) { books.items["8001"].endlessUntil = INT64_MAX / 2; });
    player.ClearStage();
    ASSERT_EQ(Books().streak.wins, 1);
    const int64_t stars = Books().starRace.stars;
    // The clear stays on the phone, because its report gets no answer before the kill. Only after
    // EndFaults can the restart bring it to the server, where it must count for streak and jar
    // alike.
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "stage/attr/set", .times = Fault::ALWAYS});
    player.EnterStage().Play(Aim::WIN).WaitForPopup("PopupSimple");
    phone.Kill();
    phone.TakeComplaints();
    server.EndFaults();
    player.Restart();
    EXPECT_EQ(Books().streak.wins, 2);
    EXPECT_GT(Books().starRace.stars, stars);
}

TEST_F(RacesJourney, AClearCountsForTheStreakThoughHePlaysOnBeforeItsLateReportIsAnswered)
{
    ArriveAt(30, [](auto& books) { books.streak = {.season = 263210, .wins = 1}; });
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "stage/attr/set", .times = Fault::ALWAYS});
    player.EnterStage().Play(Aim::WIN).WaitForPopup("PopupSimple");
    phone.Kill();
    phone.TakeComplaints();
    server.EndFaults();
    // The faults are set before the start, for the old clear is reported on arrival. With 25
    // seconds of delay he can be in the next stage before the answer, and the streak must stand at
    // 2 by his first turn.
    server.Spoil({.kind = Fault::LATE, .call = "stage/attr/set", .seconds = 25});
    phone.Start();
    player.ReachHome().EnterStage().AwaitTurn();
    EXPECT_EQ(Books().streak.wins, 2);
}

TEST_F(RacesJourney, WhatTheServerCannotCountNowItCountsAtALaterArrival)
{
    phone.ExpectFailedRequests();
    ArriveAt(30, [](auto& books) { books.items["8001"].endlessUntil = INT64_MAX / 2; });
    const int64_t stars = Books().Stars();
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "starcollector/set", .times = Fault::ALWAYS});
    for (int stage = 0; stage < 2; ++stage)
    {
        // Set anew for each stage, since the fault is used up after two calls. The jar's fault
        // lasts through both stages.
        server.Spoil({.kind = Fault::NO_ANSWER, .call = "winningstreak/complete", .times = 2});
        player.ClearStage();
    }
    EXPECT_EQ(Books().starRace.stars, 0);
    phone.Quit();
    server.EndFaults();
    phone.Start();
    player.ReachHome().Wait(2);
    // The jar must hold just what the two stages added to all his stars. The difference is used
    // because the number of stars depends on how each stage was played.
    EXPECT_EQ(Books().starRace.stars, Books().Stars() - stars);
    EXPECT_EQ(Books().streak.wins, 2);
}

TEST_F(RacesJourney, AResultThatTheStreakRefusesKeepsHimFromNoStage)
{
    phone.ExpectFailedRequests();
    ArriveAt(30, [](auto& books) { books.items["8001"].endlessUntil = INT64_MAX / 2; });
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "winningstreak/complete", .times = Fault::ALWAYS});
    // The second clear is the real check: a refused result of the first must not block the way
    // into the next stage. Two clears lead from 30 to 32.
    player.ClearStage().ClearStage();
    EXPECT_EQ(Books().stage, 32);
}

TEST_F(RacesJourney, AResultWithoutAnAnswerReachesTheStreakWithTheNextStart)
{
    phone.ExpectFailedRequests();
    ArriveAt(30);
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "winningstreak/complete", .times = Fault::ALWAYS});
    player.ClearStage().Tap("BTN_Stage").WaitForPopup("PopupGameStart");
    server.EndFaults();
    // Two more failures remain for the start of the stage, so one attempt, or one repetition of
    // it, would not be enough. The result has to arrive before his first turn.
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "winningstreak/complete", .times = 2}); // alone
    player.Tap("BTN_MainStart").AwaitTurn();
    EXPECT_EQ(Books().streak.wins, 1);
}

TEST_F(RacesJourney, AMatchAfterAnUncountedClearLeavesTheStreakAlone)
{
    phone.ExpectFailedRequests();
    ArriveAt(31,
             [](auto& books)
             {
                 books.flags["TUTORIAL_CLEAR"] = "210,211,212,213";
                 books.streak = {.season = 263210, .wins = 1};
             });
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "winningstreak/complete", .times = Fault::ALWAYS});
    player.ClearStage();
    // If the clear had been counted already, the rest of the test would prove nothing, so it stops
    // here.
    ASSERT_EQ(Books().streak.wins, 1);
    server.EndFaults();
    player.Tap("BlitzButton").Tap("BTN_OfflineMode");
    player.WaitUntil("a board to play on", player::BoardSense::AwaitsMove, 60);
    // Leaving the match must neither end the streak nor use up the waiting result. That is told
    // when he enters his next stage, which takes the wins from 1 to 2.
    player.FindWayHome().EnterStage().AwaitTurn();
    EXPECT_EQ(Books().streak.wins, 2);
}

TEST_F(RacesJourney, ALostStreakBringsNoMoreBlocksThoughTheServerHearsOfItLate)
{
    phone.ExpectFailedRequests();
    ArriveAt(30, [](auto& books) { books.streak = {.season = 263210, .wins = 2}; });
    player.EnterStage().AwaitTurn();
    // Shows that a streak of 2 does bring blocks. Without this the 0 after the loss would say
    // nothing.
    EXPECT_GT(game::IGData::InputSpecialBlock::AllCount(), 0);
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "winningstreak/complete", .times = Fault::ALWAYS});
    // Two taps as in the test of the warning: the first warns him, the second gives up the streak.
    // The server does not hear of it yet.
    player.PlayUntilLost().Tap("PopupGameContinue/BTN_exit").Wait(3).Tap("PopupGameContinue/BTN_exit");
    player.WaitForPopup("PopupGameStart");
    server.EndFaults();
    player.Tap("BTN_MainStart").WaitForPopup("").AwaitTurn();
    EXPECT_EQ(game::IGData::InputSpecialBlock::AllCount(), 0);
    EXPECT_EQ(Books().streak.wins, 0);
}

TEST_F(RacesJourney, WhoGivesUpIsNotHeldByASilentServer)
{
    ArriveAt(30, [](auto& books) { books.streak = {.season = 263210, .wins = 2}; });
    player.EnterStage().AwaitTurn();
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "winningstreak/complete", .code = 987});
    player.Tap("BTN_pause").WaitForPopup("PopupGamePause").Tap("BTN_Quit").WaitForPopup("PopupStageQuit");
    player.Tap("BTN_Leave").ReachHome();
    // The refused report must not keep him in the stage, nor may it be forgotten: the books have
    // to show the loss once he is home.
    EXPECT_EQ(Books().streak.wins, 0) << "the next arrival has told it";
}

TEST_F(RacesJourney, WhoLeavesGoesHomeThoughTheLastBlocksClearTheStageMeanwhile)
{
    ArriveAt(30, [](auto& books) { books.streak = {.season = 263210, .wins = 2}; });
    player.EnterStage().AwaitTurn();
    server.Spoil({.kind = Fault::LATE, .call = "winningstreak/complete", .seconds = 3});
    player.Tap("BTN_pause").WaitForPopup("PopupGamePause").Tap("BTN_Quit").WaitForPopup("PopupStageQuit");
    player.Tap("BTN_Leave").Wait(1);
    // Sets the state of a cleared stage by hand, 1 second after he chose to leave. Another second
    // later the server's answer, due after 3, is still open, so the clear has its chance to get in
    // between. The quit popup must stay on top.
    game::IGData::State::AddState(game::IGData::State::CLEAR_GAME);
    player.Wait(1);
    EXPECT_EQ(player::Sight::TopPopup(), "PopupStageQuit");
    player.ReachHome();
}

TEST_F(RacesJourney, TheJarFillsWithTheStarsOfHisStagesAndIsPaidOnce)
{
    ArriveAt(30);
    player.ClearStage();
    const int64_t stars = Books().starRace.stars;
    EXPECT_GT(stars, 0);
    player.Tap("OfferStarCollector").WaitForPopup("PopupStarCollector");
    EXPECT_EQ(player.Reads("RTS_StarCnt/TXT_StarCnt"), std::to_string(stars));

    server.ChangeBooks(Books().id, [](auto& books) { books.starRace.stars = 500; });
    const int64_t coins = Books().coins;
    StartAgainAfter(DAY);
    // The first claim fails, so the coins must not change and the prize must be offered again when
    // he opens the jar. Only the second claim brings the 150.
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "starcollector/reward", .code = 987});
    player.AwaitGreeting("PopupCommonReward", "PopupStarCollector");
    player.Tap("BTN_Claim").Wait(3).FindWayHome();
    EXPECT_EQ(Books().coins, coins);
    OpenWithPrize();
    player.Tap("BTN_Claim").Wait(3);
    EXPECT_EQ(Books().coins, coins + 150);
    player.FindWayHome().Tap("OfferStarCollector").Wait(5);
    EXPECT_EQ(player::Sight::TopPopup(), "PopupStarCollector") << "he has had it";

    ComeBackAfter(14 * HOUR);
    // The icon alone proves nothing here, as it may belong to the next race. In that case the jar
    // must no longer hold the old 500 stars.
    EXPECT_FALSE(player.Sees("OfferStarCollector") && Books().starRace.stars == 500) << "another race";
}

TEST_F(RacesJourney, APrizeThatHeDidNotFetchWaitsInHisMailbox)
{
    // His mailbox is emptied so that the alarm seen later can only come from mail that arrived
    // after this.
    ArriveAt(30, [](auto& books) { books.mail.clear(); });
    server.ChangeBooks(Books().id, [](auto& books) { books.starRace.stars = 500; });
    EXPECT_FALSE(player.Sees("BTN_Mail/IMG_Alarm"));
    ComeBackAfter(5 * DAY);
    player.FindWayHome().WaitFor("BTN_Mail/IMG_Alarm").Tap("BTN_Mail");
    player.WaitFor("Your prize is here!\nCoins").WaitFor("x150");
}

TEST_F(RacesJourney, TheStageThatOpensTheRaceForHimBringsNoStars)
{
    ArriveAt(9);
    player.ClearStage();
    // Clearing stage 9 lets him join with stage 10 as his start. The stars of stage 9 came before
    // that and do not count.
    EXPECT_EQ(Books().starRace.startStage, 10);
    EXPECT_EQ(Books().starRace.stars, 0);
}

TEST_F(RacesJourney, TheJarGetsTheStarsOfAStageAlsoIfHeCouldOnlyJoinAfterIt)
{
    phone.ExpectFailedRequests();
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "starcollector/get", .times = Fault::ALWAYS});
    ArriveAt(30);
    // Taken before the stage, as the jar cannot be joined yet. When the faults end he is already
    // on the board, so the game has to join afterwards and still add what this stage brings.
    const int64_t stars = Books().Stars();
    player.EnterStage().AwaitTurn();
    server.EndFaults();
    player.PlayUntilCleared();
    EXPECT_EQ(Books().starRace.stars, Books().Stars() - stars);
}

TEST_F(RacesJourney, TheJarGetsTheStarsOfAStageAlsoIfItsAnswerWasLostAsHeArrived)
{
    phone.ExpectFailedRequests();
    ArriveAt(30, [](auto& books) { books.items["8001"].endlessUntil = INT64_MAX / 2; });
    const int64_t stars = Books().Stars();
    phone.Quit();
    // The fault meets the arrival after the restart, while the first arrival went well. The jar
    // must then gain the same stars as the stage added to his total.
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "starcollector/get"});
    phone.Start();
    player.ReachHome().ClearStage();
    EXPECT_EQ(Books().starRace.stars, Books().Stars() - stars);
}

TEST_F(RacesJourney, ItsIconComesThoughTheServerIsSlow)
{
    // No call is named, so the delay is not tied to the race: the whole arrival is slow, and the
    // icon still has to come.
    server.Spoil({.kind = Fault::LATE, .times = Fault::ALWAYS, .seconds = 2});
    ArriveAt(30);
    player.WaitFor("OfferStarCollector");
}

TEST_F(RacesJourney, AGroupThatIsLateHoldsNobodyBeforeTheJar)
{
    ArriveAt(30);
    server.Spoil({.kind = Fault::LATE, .call = "starcollector/group", .seconds = 5});
    player.Tap("OfferStarCollector").WaitForPopup("PopupStarCollector").Wait(1);
    // One second after opening, the group is still 4 seconds away. He can close the popup already,
    // and the rows are awaited only afterwards.
    EXPECT_TRUE(player.CanTap("PopupStarCollector/BTN_Close"));
    player.WaitFor("_scrollView/Viewport/Content/Cell");
}

TEST_F(RacesJourney, WhoWatchesTheEndGetsThePrizeOfHisFinalPlace)
{
    ArriveAt(30);
    server.ChangeBooks(Books().id, [](auto& books) { books.starRace.stars = 48; });
    player.Tap("OfferStarCollector").WaitForPopup("PopupStarCollector").WaitFor("Your place: 1");
    clock->Advance(DAY); // the others go on
    player.WaitForPopup("PopupCommonReward");
    // His 48 stars lead at first but not after a day. The prize must name 60, the one for his
    // final place, though the popup was opened while he was first.
    EXPECT_THAT(player.Reads("PopupCommonReward/TXT_Desc"), HasSubstr("60"));
}

TEST_F(RacesJourney, AGroupThatCannotBeReachedHasNoPlaceForHim)
{
    phone.ExpectFailedRequests();
    ArriveAt(30);
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "starcollector/group", .times = Fault::ALWAYS});
    player.Tap("OfferStarCollector").WaitFor("Try again").Wait(1);
    player.PressBack().WaitForPopup("PopupStarCollector").Wait(1);
    // A dash instead of a place and a text instead of rows: the missing group must not be taken
    // for an empty one in which he would be first.
    EXPECT_EQ(player.Reads("TXT_Rank"), "-");
    EXPECT_THAT(player.Reads("TXT_Empty"), HasSubstr("couldn't be reached"));
}

TEST_F(RacesJourney, ItsEndGreetsHimOnceHisPlaceIsKnown)
{
    phone.ExpectFailedRequests();
    ArriveAt(30);
    server.ChangeBooks(Books().id, [](auto& books) { books.starRace.stars = 500; });
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "starcollector/group", .times = Fault::ALWAYS});
    StartAgainAfter(DAY);
    // The 10 seconds give a ceremony without a known place the time to appear wrongly.
    player.ReachHome().Wait(10);
    EXPECT_FALSE(player.Sees("PopupStarCollector"));
    server.EndFaults();
    player.WaitUntil("the ceremony", [&] { return player.Sees("PopupStarCollector"); }, 150);
    // Checked without a wait, because the rows have to be there at the moment the popup opens.
    EXPECT_TRUE(player.Sees("_scrollView/Viewport/Content/Cell"));
    player.WaitForPopup("PopupCommonReward");
}

TEST_F(RacesJourney, NoPrizeIsPromisedForAPlaceFromBeforeTheEnd)
{
    phone.ExpectFailedRequests();
    ArriveAt(30);
    server.ChangeBooks(Books().id, [](auto& books) { books.starRace.stars = 48; });
    player.Tap("OfferStarCollector").WaitForPopup("PopupStarCollector").WaitFor("Your place: 1");
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "starcollector/group", .times = Fault::ALWAYS});
    clock->Advance(DAY); // the others go on
    player.WaitFor("Try again").Wait(1).PressBack().Wait(3);
    // The place he knew was the first, but it dates from before the end. As the group cannot be
    // reached, the jar has to stay on top without a prize.
    EXPECT_EQ(player::Sight::TopPopup(), "PopupStarCollector");
    server.EndFaults();
    // A short delay leaves a gap between the opening of the jar and the known place. OpenWithPrize
    // watches the play button during that gap.
    server.Spoil({.kind = Fault::LATE, .call = "starcollector/group", .seconds = 0.7});
    player.FindWayHome();
    OpenWithPrize();
    EXPECT_THAT(player.Reads("PopupCommonReward/TXT_Desc"), HasSubstr("60"));
}

TEST_F(RacesJourney, WhoTakesHisPrizeAtTheLastMomentHasNothingOfItInHisNextChest)
{
    ArriveAt(30);
    server.ChangeBooks(Books().id, [](auto& books) { books.starRace.stars = 500; });
    StartAgainAfter(36 * HOUR); // the last hour of the prizes
    player.AwaitGreeting("PopupCommonReward", "PopupStarCollector");
    PassUntil("2026-03-05 09:59:56");
    // The claim goes out about 4 seconds before the prizes end and is answered about 4 seconds
    // after. The 12 seconds of waiting cover both.
    server.Spoil({.kind = Fault::LATE, .call = "starcollector/reward", .seconds = 8});
    player.Tap("BTN_Claim").Wait(12);
    EXPECT_FALSE(player.Sees("PopupStarCollector"));
    // A reward that was granted but not shown would still be held here, and the next chest would
    // show it as its own.
    EXPECT_TRUE(game::TakeGranted().empty());
}

TEST_F(RacesJourney, WhoPlaysOnIntoTheNextRaceMeetsNobodyWhoWasOnlyInTheLast)
{
    ArriveAt(30);
    const auto lead = [](standin::Player& books) { books.starRace.stars = 500; };
    server.ChangeBooks(Books().id, lead);
    Caller rival(server.Url(), "another phone");
    rival.SignIn("QEL_GUEST", "rival");
    const auto prepare = [](standin::Player& books)
    {
        books.SkipTo(player::Player::LAST_STAGE); // The group is of the furthest.
        books.profile.nickname = "Sprinter";
    };
    server.ChangeBooks(std::stoll(rival.userId), prepare);
    // The rival has to join the race with this call before he is given his 500 stars, and he must
    // be far enough on before he joins.
    rival.Call("starcollector/get", {{"season", "0"}, {"group_id", "0"}});
    server.ChangeBooks(std::stoll(rival.userId), lead);
    StartAgainAfter(36 * HOUR); // the last hour of the prizes
    player.AwaitGreeting("PopupCommonReward", "PopupStarCollector");
    // Proves that the two did share a group. Otherwise his absence from the next race would mean
    // nothing.
    EXPECT_TRUE(player.Sees("Sprinter"));
    player.Tap("BTN_Claim").Wait(3).FindWayHome();

    clock->Advance(HOUR);
    player.Wait(30).FindWayHome().Tap("OfferStarCollector").WaitForPopup("PopupStarCollector");
    player.WaitFor("_scrollView/Viewport/Content/Cell").Wait(1);
    EXPECT_FALSE(player.Sees("Sprinter"));
}

TEST_F(RacesJourney, TheLeagueGoesOnWithoutEnd)
{
    ArriveAt(FIRST_OF_LEAGUE, [](auto& books) { books.items["8001"].endlessUntil = INT64_MAX / 2; });
    EXPECT_EQ(player.Reads("BTN_Stage"), "LEAGUE 1");
    Clear();
    EXPECT_EQ(player.Reads("BTN_Stage"), "LEAGUE 2");
    // His own stage stays where it is: the league counts its stages apart from it.
    EXPECT_EQ(Books().stage, FIRST_OF_LEAGUE);

    // Jumps to the last stage of the first map, so that one clear crosses to the second. The
    // restart makes the game read the change, and Clear still works because the trophies are left
    // alone.
    server.ChangeBooks(Books().id, [](auto& books) { books.topLeague.stage = 30; });
    player.Restart();
    EXPECT_EQ(player.Reads("BTN_Stage"), "LEAGUE 30");
    Clear();
    EXPECT_EQ(player.Reads("BTN_Stage"), "LEAGUE 31") << "the first of the next map";
    EXPECT_EQ(Books().topLeague.map, 2);
    Clear();
    EXPECT_EQ(player.Reads("BTN_Stage"), "LEAGUE 32");
    EXPECT_EQ(player.Tap("RankButton").Reads("_meRow/TXT_TopLeagueScore"), "32");
}

TEST_F(RacesJourney, TheLeagueIsThereThoughOneAnswerWasLostAsHeArrived)
{
    phone.ExpectFailedRequests();
    ArriveAt(FIRST_OF_LEAGUE);
    phone.Quit();
    // Set while the game is closed, so that it meets the very first question of the next arrival.
    // One refusal must not leave him without the league's stage.
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "topleague"});
    phone.Start();
    EXPECT_EQ(player.FindWayHome().Reads("BTN_Stage"), "LEAGUE 1");
}

TEST_F(RacesJourney, TheLeagueOffersNoStageUntilItHasToldHisPlaceOnTheNextMap)
{
    ArriveAt(FIRST_OF_LEAGUE, [](auto& books) { books.items["8001"].endlessUntil = INT64_MAX / 2; });
    server.ChangeBooks(Books().id, [](auto& books) { books.topLeague.stage = 30; });
    player.Restart();
    // Only after the restart, since the game asks for the league on arrival too. Here the question
    // after the clear is the one that has to fail.
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "topleague", .times = Fault::ALWAYS});
    phone.ExpectFailedRequests();
    Clear();
    EXPECT_EQ(player.Reads("BTN_Stage"), UNKNOWN_STAGE);
    server.EndFaults();
    // The button names no stage, but he can still enter: by his first turn the place has been
    // fetched, and the books show map 2.
    player.EnterStage().AwaitTurn();
    EXPECT_EQ(Books().topLeague.map, 2);
}

TEST_F(RacesJourney, WhoTapsBeforeTheLeagueHasAnsweredIsLedToItsStage)
{
    server.Spoil({.kind = Fault::LATE, .call = "topleague", .seconds = 9});
    server.Spoil({.kind = Fault::LATE, .call = "topleague/map", .seconds = 9});
    server.StartPlayersWith([](auto& books) { books.SkipTo(FIRST_OF_LEAGUE); });
    player.SignInAsGuest().ReachHome();
    // The tap below is only of interest while the stage is unknown, so the test stops if the
    // league has answered already.
    ASSERT_EQ(player.Reads("BTN_Stage"), UNKNOWN_STAGE);
    player.Tap("BTN_Stage").WaitForPopup("PopupGameStart");
    EXPECT_EQ(player.Reads("BTN_Stage"), "LEAGUE 1");
}

TEST_F(RacesJourney, HePlaysInTheLeagueThoughNobodyNotesThatItsRewardWaits)
{
    phone.ExpectFailedRequests();
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "userflag/update", .times = Fault::ALWAYS, .code = 987});
    server.StartPlayersWith([](auto& books) { books.SkipTo(FIRST_OF_LEAGUE); });
    player.SignInAsGuest().ReachHome();
    EXPECT_EQ(player.Reads("BTN_Stage"), "LEAGUE 1");
    server.EndFaults();
    // There is no restart here. The game has to repeat the failed note by itself, and 70 seconds
    // are given for that.
    player.Wait(70);
    EXPECT_TRUE(Books().flags.contains(std::string(game::EUserFlag::TOP_LEAGUE_SEASON)));
}

TEST_F(RacesJourney, TheLeagueFollowsAlsoALastStageThatIsConfirmedLate)
{
    ArriveAt(FIRST_OF_LEAGUE - 1, [](auto& books) { books.items["8001"].endlessUntil = INT64_MAX / 2; });
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "stage/attr/set", .times = Fault::ALWAYS});
    // An attempt can be lost, so he enters the stage again until the unanswered report brings up
    // its message. The 8 seconds give that message time to appear before the loop looks for it.
    while (player::Sight::TopPopup() != "PopupSimple")
        player.ReachHome().EnterStage().Play(Aim::WIN).Wait(8);
    phone.Kill();
    phone.TakeComplaints();
    server.EndFaults();
    // The late clear is the one that opens the league. He taps the stage button while it may still
    // be unconfirmed, and the button must lead to LEAGUE 1 all the same.
    server.Spoil({.kind = Fault::LATE, .call = "stage/attr/set", .seconds = 25});
    phone.Start();
    player.ReachHome().Tap("BTN_Stage").WaitForPopup("PopupGameStart");
    EXPECT_EQ(player.Reads("BTN_Stage"), "LEAGUE 1");
}

TEST_F(RacesJourney, TheLeaguesRewardWaitsUntilItIsPaid)
{
    ArriveAt(FIRST_OF_LEAGUE);
    server.ChangeBooks(Books().id, [](auto& books) { books.topLeague.trophies = 500; });
    const int64_t coins = Books().coins;
    StartAgainAfter(18 * HOUR); // into the reward's own event
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "topleague/reward", .code = 987});
    player.AwaitGreeting("PopupTopLeagueReward");
    player.Tap("BTN_OK").Wait(3).FindWayHome();
    EXPECT_EQ(Books().coins, coins);
    // The unpaid reward is noted as false. This is what lets the greeting come again at the next
    // start, and the payment turns it to true.
    EXPECT_THAT(Books().flags["top_league_season_reward"], HasSubstr("false"));

    // Only a minute passes, so the event in which the reward is paid is still running.
    StartAgainAfter(60);
    player.AwaitGreeting("PopupTopLeagueReward");
    player.Tap("BTN_OK").Wait(3).FindWayHome();
    EXPECT_EQ(Books().coins, coins + 500);
    EXPECT_THAT(Books().flags["top_league_season_reward"], HasSubstr("true"));

    player.Restart();
    EXPECT_FALSE(player.Sees("OfferTopLeague"));
    StartAgainAfter(DAY);
    player.AwaitGreeting("PopupOpenTopLeague").Tap("PopupOpenTopLeague/BTN_Close").FindWayHome();
    EXPECT_EQ(player.Reads("BTN_Stage"), "LEAGUE 1") << "the next season";
}

TEST_F(RacesJourney, TheLeaguesRewardIsOfferedOnceThoughTheServerCannotNoteThat)
{
    ArriveAt(FIRST_OF_LEAGUE);
    server.ChangeBooks(Books().id, [](auto& books) { books.topLeague.trophies = 500; });
    StartAgainAfter(18 * HOUR);
    phone.ExpectFailedRequests();
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "userflag/update", .times = Fault::ALWAYS});
    player.AwaitGreeting("PopupTopLeagueReward");
    player.Tap("BTN_OK").Wait(3).FindWayHome();

    // Visits are kept from here on, after the first claim, so that only claims made by the
    // restarted game are counted.
    server.KeepVisits();
    player.Restart().Wait(3).FindWayHome();
    const auto claims = [](const standin::Visit& visit)
    { return std::ranges::count(visit.calls, "topleague/reward", &standin::Visit::Call::name) > 0; };
    EXPECT_EQ(std::ranges::count_if(server.Visits(), claims), 0);
}

TEST_F(RacesJourney, AStageOfTheLeagueThatHeHasBegunInTimeCountsAfterTheEnd)
{
    ArriveAt(FIRST_OF_LEAGUE);
    ComeBackAfter(14 * HOUR); // the last hour
    player.EnterStage().AwaitTurn();
    // He began the stage in the last hour, and the league is over when he clears it. The result
    // must still carry the league's title and bring its trophy.
    clock->Advance(2 * HOUR);
    player.PlayUntilCleared();
    EXPECT_EQ(player.Reads("PopupGameResult/TXT_Title"), "LEAGUE 1");
    EXPECT_EQ(Books().topLeague.trophies, 1);
}

TEST_F(RacesJourney, AClearOfTheLeagueThatWasLostIsNotReportedAsOneOfHisOwnStages)
{
    ArriveAt(FIRST_OF_LEAGUE);
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "topleague/stage/clear", .times = Fault::ALWAYS});
    player.EnterStage().Play(Aim::WIN).WaitForPopup("PopupSimple");
    phone.Kill();
    phone.TakeComplaints();
    server.EndFaults();
    player.Restart();
    // He stays at LEAGUE 1: the lost clear is not made up for after the restart, nor does it move
    // him on as a stage of his own would.
    EXPECT_EQ(player.Reads("BTN_Stage"), "LEAGUE 1");
}

TEST_F(RacesJourney, ALeagueThatEndsWhileHeIsThereGivesHimBackHisOwnStage)
{
    ArriveAt(FIRST_OF_LEAGUE);
    ComeBackAfter(14 * HOUR); // the last hour
    EXPECT_EQ(player.Reads("BTN_Stage"), "LEAGUE 1");
    clock->Advance(2 * HOUR);
    player.AwaitGreeting("PopupTopLeagueReward");
    player.Tap("BTN_OK").Wait(3).FindWayHome();
    // With the league over, the button must go back to what it shows for a player who has finished
    // his own stages.
    EXPECT_EQ(player.Reads("BTN_Stage"), NO_STAGE_YET);
}

TEST_F(RacesJourney, TheRewardOfALeagueThatEndsBeforeHisEyesComesThoughHisGroupDidNotAtFirst)
{
    ArriveAt(FIRST_OF_LEAGUE);
    ComeBackAfter(14 * HOUR); // the last hour
    // The group stays silent for two calls as the league ends, so the reward depends on the game
    // asking again. He stays in the lobby for 40 seconds without doing anything.
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "topleague/group", .times = 2});
    clock->Advance(2 * HOUR);
    player.Wait(40).WaitForPopup("PopupTopLeagueReward");
}

TEST_F(RacesJourney, ALeagueThatHasEndedTakesNoHeartForItsStage)
{
    ArriveAt(FIRST_OF_LEAGUE);
    // Lets the league end under an open start popup and then presses the given button. He must be
    // told of the end, land at home without a league stage and still have his 5 hearts.
    const auto expectToLeaveBy = [this](const char* button)
    {
        clock->Advance(2 * HOUR);
        player.Tap(button).WaitFor("This league has ended.\nSee you next season!").Tap("ButtonCenter");
        EXPECT_EQ(player.Wait(3).FindWayHome().Reads("BTN_Stage"), NO_STAGE_YET);
        EXPECT_EQ(player.Reads("TXT_Heart"), "5");
    };
    ComeBackAfter(14 * HOUR); // the last hour
    player.Tap("BTN_Stage").WaitForPopup("PopupGameStart");
    expectToLeaveBy("BTN_NoAdStart");

    // 14 and 2 hours have passed since he arrived. With 6 days and 22 hours more it is 7 days and
    // 14 hours, the last hour of a league again, so the same 2 hours carry him past its end.
    StartAgainAfter(6 * DAY + 22 * HOUR);
    player.AwaitGreeting("PopupOpenTopLeague").Tap("PopupOpenTopLeague/BTN_Close").FindWayHome();
    player.EnterStage().PlayUntilLost().Tap("BTN_exit").WaitForPopup("PopupGameStart");
    expectToLeaveBy("BTN_MainStart");
}

TEST_F(RacesJourney, WhoClosesTheStageOfALeagueThatHasEndedStaysAtHome)
{
    ArriveAt(FIRST_OF_LEAGUE);
    ComeBackAfter(14 * HOUR); // the last hour
    player.Tap("BTN_Stage").WaitForPopup("PopupGameStart");
    clock->Advance(2 * HOUR);
    int framesWithAlert = 0;
    // Counts the frames that show the message, as it might come and go within the second of
    // waiting. Closing the popup is no attempt to play, so none is expected.
    phone.aroundFrame = [&](const auto& frame)
    {
        frame();
        framesWithAlert += player.Sees("PopupSimple/ButtonCenter");
    };
    player.Tap("BTN_exit").Wait(1);
    EXPECT_EQ(framesWithAlert, 0);
}
}
