/*
 * Follows players between the home page and the stages, and compares the stage's button and the
 * counters with the server's books. Several tests spoil a call before the step that sends it, then
 * end the fault and restart, to see what the game has kept of a clear that the server never took.
 * LostClear holds the steps they share. Since EndFaults clears what was spoilt, a further fault
 * has to be set after LoseClearOf.
 */
#include "tests/player/Journey.h"

namespace
{
using testing::HasSubstr;

class LobbyJourney : public Journey
{
protected:
    void ExpectCountersAsBooked()
    {
        std::string coins = player.Reads("TXT_Cash");
        // The screen groups the digits, so "1,250" has to become "1250" before it is compared.
        std::erase(coins, ',');
        EXPECT_EQ(coins, std::to_string(Books().coins));
        EXPECT_EQ(player.Reads("TXT_Heart"), std::to_string(Books().hearts));
    }
};

TEST_F(LobbyJourney, TheFirstStagesLeadFromOneToTheNext)
{
    player.StartAsGuestAt(1); // the first two come before the home page
    // He meets the home page at stage 3, so the first clear makes the button say 4.
    for (int stage = 4; stage <= 6; ++stage)
    {
        player.ClearStage();
        EXPECT_EQ(player.Reads("BTN_Stage"), "STAGE " + std::to_string(stage));
        ExpectCountersAsBooked();
    }
}

TEST_F(LobbyJourney, AStartFromFullHeartsShowsOneLessAndNeverTwo)
{
    player.StartAsGuestAt(4).EnterStage().Wait(0.4);
    // Full is 5, so 4 is one less; if the start were taken off twice, it would read 3.
    EXPECT_EQ(player::Sight::WordsIn(*player::Sight::Find("TXT_Heart").at(0)), "4");
}

TEST_F(LobbyJourney, AClearThatNeverReachedTheServerCountsAfterARestart)
{
    player.StartAsGuestAt(4).EnterStage();
    // Lasts until EndFaults, so that repeated calls fail as well.
    server.Spoil(
        {.kind = standin::Fault::NO_ANSWER, .call = "stage/attr/set", .times = standin::Fault::ALWAYS});
    player.Play(player::BoardSense::Aim::WIN).WaitForPopup("PopupSimple");
    // If the clear had reached the books after all, the restart below would prove nothing.
    ASSERT_EQ(Books().stage, 4);
    phone.TakeComplaints();

    server.EndFaults();
    player.Restart();
    EXPECT_EQ(player.Reads("BTN_Stage"), "STAGE 5");
    EXPECT_EQ(Books().stage, 5);
}

TEST_F(LobbyJourney, WhoHasGoneOnIsNotAskedToTryAgainForWhatHeLookedAtBefore)
{
    struct Look
    {
        const char* button;
        const char* call; // brings what he wants to see
    };
    clock->SetDate("2026-03-03 12:00"); // The star collector is on.
    phone.ExpectFailedRequests();
    player.StartAsGuestAt(31).Wait(2).FindWayHome();
    for (const Look& look :
         {Look{"BTN_Mail", "message/list"}, Look{"OfferStarCollector", "starcollector/group"},
          Look{"RankButton", "ranking/get/all/user/stage/ranking"}, Look{"BlitzButton", "royalranking"}})
    {
        // The answer takes 40 seconds. He leaves after about 2 and is watched for 30 more, so the
        // call is still open for about all that time.
        server.Spoil({.kind = standin::Fault::LATE,
                      .call = look.call,
                      .times = standin::Fault::ALWAYS,
                      .seconds = 40});
        player.Tap(look.button).Wait(2).FindWayHome();
        for (int second = 0; second < 30; ++second)
            ASSERT_FALSE(player.Wait(1).Sees("Try again")) << look.call;
        server.EndFaults();
    }
}

// A clear that waits for the next start, as the server could not be reached.
class LostClear : public LobbyJourney
{
protected:
    // Ends with the notice of the failure still up, the books still at this stage and the server
    // answering again. The tests then restart to have the clear sent.
    void LoseClearOf(int stage)
    {
        player.StartAsGuestAt(stage).EnterStage();
        server.Spoil(
            {.kind = standin::Fault::NO_ANSWER, .call = "stage/attr/set", .times = standin::Fault::ALWAYS});
        player.Play(player::BoardSense::Aim::WIN).WaitForPopup("PopupSimple");
        phone.TakeComplaints();
        server.EndFaults();
    }
};

TEST_F(LostClear, ShowsItselfAlsoWhenItIsConfirmedLate)
{
    LoseClearOf(4);
    server.Spoil({.kind = standin::Fault::LATE, .call = "stage/attr/set", .seconds = 14});
    player.Restart();
    EXPECT_EQ(player.Reads("BTN_Stage"), "STAGE 4");
    // One second more than the answer takes. Until then the button has to show the old stage.
    player.Wait(15);
    EXPECT_EQ(player.Reads("BTN_Stage"), "STAGE 5");
}

TEST_F(LostClear, IsCountedOnceThoughHePlaysWhileTheAnswerIsUnderWay)
{
    LoseClearOf(4);
    server.Spoil({.kind = standin::Fault::LATE, .call = "stage/attr/set", .seconds = 14});
    // He is back on the board of stage 4 when the answer arrives, and leaves it without clearing
    // it again.
    player.Restart().EnterStage().AwaitTurn().Wait(15);
    player.PressBack().Tap("BTN_Quit").Tap("BTN_Leave").ReachHome();
    EXPECT_EQ(player.Reads("BTN_Stage"), "STAGE 5");
    // A clear sent twice would be counted as 2.
    EXPECT_EQ(Books().clearsThatDay, 1);
}

TEST_F(LostClear, IsGivenUpWhenTheServerHasRefusedItThreeTimes)
{
    constexpr int REFUSED_WITH_AN_ALERT = 100;
    player.StartAsGuestAt(4).EnterStage();
    server.Spoil({.kind = standin::Fault::ERROR_CODE,
                  .call = "stage/attr/set",
                  .times = standin::Fault::ALWAYS,
                  .code = REFUSED_WITH_AN_ALERT});
    player.Play(player::BoardSense::Aim::WIN);
    // Other calls succeed while he reads.
    const auto read = [this]
    { player.WaitForPopup("PopupSimple").Wait(12).Tap("PopupSimple/ButtonCenter").Wait(2); };
    read(); // This leads to the title.
    read();
    phone.Quit();
    phone.Start();
    read();
    // Begins after the third refusal, so that the count below concerns the last restart, in which
    // the clear may not be sent any more.
    server.KeepVisits();
    player.Restart();
    const auto reports = [](const standin::Visit& visit)
    { return std::ranges::count(visit.calls, "stage/attr/set", &standin::Visit::Call::name) > 0; };
    EXPECT_EQ(std::ranges::count_if(server.Visits(), reports), 0);
}

TEST_F(LostClear, OpensTheGuildsPageBeforeTheGuideLeadsThere)
{
    LoseClearOf(11);
    player.Restart();
    ASSERT_EQ(Books().stage, 12);
    player.Tap("FamButtom").Wait(2);
    // The clear of stage 11 came with the restart, so the page has to know of stage 12 already and
    // may not show its notice.
    EXPECT_FALSE(player.Sees("Opens at stage 12"));
}

TEST_F(LobbyJourney, ANewPlaceIsNamedBeforeAnythingElseShowsThere)
{
    server.StartPlayersWith(
        [](standin::Player& books)
        {
            books.SkipTo(12);
            books.flags["user_show_cutscene_stage"] = "13"; // the story has been told
        });
    phone.settings.seed = 2; // a lucky one
    player.SignInAsGuest().ReachHome().EnterStage().PlayUntilCleared().Tap("BTN_OK");
    player.WaitFor("Village Fair");
    // The name shows while no popup is up yet, and is gone once he has reached the home page.
    EXPECT_EQ(player::Sight::TopPopup(), "");
    player.ReachHome();
    EXPECT_FALSE(player.Sees("Village Fair"));
}

TEST_F(LobbyJourney, WhoHasClearedAllStagesHearsThatMoreWillCome)
{
    clock->SetDate("2026-01-01 12:00"); // There is no league yet.
    player.StartAsGuestAt(player::Player::LAST_STAGE + 1).Tap("BTN_Stage");
    player.WaitUntil("a notice", [] { return !player::Sight::TopPopup().empty(); });
    // Any popup will do except one that would start a stage, as there is none left beyond
    // LAST_STAGE.
    EXPECT_THAT(player::Sight::TopPopup(), testing::Not(HasSubstr("GameStart")));
    player.ReachHome();
}
}
