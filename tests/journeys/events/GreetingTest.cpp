/*
 * Follows a new guest through sign-in, restarts, stages and matches, and checks which event popups
 * open by themselves and how often. SignIn starts the guest at stage 20 and stops at the lobby;
 * TakeGreetings then closes what opens and returns the names for comparison. The tests differ in
 * what comes between two such looks: a quit, a kill, a cleared stage or a server that does not
 * answer.
 */
#include "tests/journeys/events/GiftJourney.h"

namespace
{
using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

class GreetingJourney : public GiftJourney
{
protected:
    // StartPlayersWith has to come before the sign-in, since it prepares the books with which a
    // new player starts.
    void SignIn()
    {
        server.StartPlayersWith([](standin::Player& books) { books.SkipTo(20); });
        player.SignInAsGuest().WaitForPopup("PopupDownloader").Tap("_btnStartDownload").WaitFor("BTN_Stage");
    }
    // The popups of these events that open by themselves. He closes them all.
    std::vector<std::string> TakeGreetings()
    {
        std::vector<std::string> seen;
        // Counts looks half a second apart that found nothing. Twelve of them, 6 seconds, end the
        // loop if no popup comes at all. A popup sets the count to 0 and the loop raises it to 1,
        // so eleven more, 5.5 seconds, end it after the last one.
        for (int quiet = 0; quiet < 12; ++quiet)
        {
            player.Wait(0.5);
            const std::string popup = player::Sight::TopPopup();
            if (popup.empty())
                continue;
            quiet = 0;
            const bool isOfOthers = popup == "PopupCommonReward" || popup == "PopupStarCollector" ||
                                    popup == "PopupWinningStreak";
            // A popup that is still on top at the next look is listed once. One that returns after
            // a different popup is listed again, and the exact matchers then fail.
            if (!isOfOthers && (seen.empty() || seen.back() != popup))
                seen.push_back(popup);
            player.Wait(1).PressBack();
        }
        return seen;
    }
};

TEST_F(GreetingJourney, EachEventIsAnnouncedOnce)
{
    SignIn();
    EXPECT_THAT(TakeGreetings(), UnorderedElementsAre("PopupEventAttend", "PopupOpenPackage",
                                                      "PopupRecommendPoint", "PopupTovelaEventStage"));
    phone.Quit();
    phone.Start();
    player.WaitFor("BTN_Stage");
    EXPECT_THAT(TakeGreetings(), ElementsAre("PopupEventAttend")) << "its gift still waits";
    player.Tap("OfferEventAttend").WaitForPopup("PopupCommonReward").Tap("BTN_Claim");
    player.WaitForPopup("PopupEventAttend").FindWayHome();
    phone.Quit();
    phone.Start();
    player.WaitFor("BTN_Stage");
    EXPECT_THAT(TakeGreetings(), IsEmpty());
}

TEST_F(GreetingJourney, TheRaceExplainsItselfOnceThoughTheServerCannotNoteThatYet)
{
    phone.ExpectFailedRequests();
    SignIn();
    server.Spoil(
        {.kind = standin::Fault::NO_ANSWER, .call = "userflag/update", .times = standin::Fault::ALWAYS});
    player.WaitForPopup("PopupStarCollector").Tap("BTN_Play").WaitForPopup("PopupGameStart");
    phone.Quit();
    server.EndFaults();
    bool isExplainedAgain = false;
    // The hook is set before the start so that the first frames are watched too. It has to run
    // frame() itself, and the |= keeps a sighting that lasted a single frame.
    phone.aroundFrame = [&](const auto& frame)
    {
        frame();
        isExplainedAgain |= player::Sight::TopPopup() == "PopupStarCollector";
    };
    phone.Start();
    player.FindWayHome();
    EXPECT_FALSE(isExplainedAgain);
    EXPECT_TRUE(Books().flags.contains("open_starcollector_season"));
}

TEST_F(GreetingJourney, WhoQuitsDuringTheFirstIsGreetedByTheOthersLater)
{
    SignIn();
    player.WaitForPopup("PopupStarCollector");
    phone.Kill();
    phone.Start();
    player.WaitFor("BTN_Stage");
    EXPECT_THAT(TakeGreetings(), UnorderedElementsAre("PopupEventAttend", "PopupOpenPackage",
                                                      "PopupRecommendPoint", "PopupTovelaEventStage"));
}

TEST_F(GreetingJourney, WhoPlaysOnFromTheFirstIsGreetedByTheOthersAfterTheStage)
{
    SignIn();
    player.WaitForPopup("PopupStarCollector").Tap("BTN_Play");
    player.WaitForPopup("PopupGameStart").Tap("BTN_MainStart").WaitFor("BTN_pause").PlayUntilCleared();
    player.Tap("BTN_OK").AwaitGreeting("PopupWinningStreak");
    EXPECT_THAT(TakeGreetings(), UnorderedElementsAre("PopupEventAttend", "PopupOpenPackage",
                                                      "PopupRecommendPoint", "PopupTovelaEventStage"));
}

TEST_F(GreetingJourney, TheCalendarOpensOnceHoweverManyMatchesWerePlayed)
{
    const auto pastTheLessons = [](standin::Player& books)
    { books.flags["TUTORIAL_CLEAR"] = "210,211,212,213"; };
    ArriveAt(31, pastTheLessons);
    player.Tap("BlitzButton");
    for (int match = 0; match < 2; ++match)
    {
        // Each match is left as soon as the board awaits a move, so two rounds give two returns
        // from a match without playing one to its end.
        player.Tap("BTN_OfflineMode").WaitUntil("a board to play on", player::BoardSense::AwaitsMove, 60);
        player.PressBack().WaitForPopup("PopupStageQuit").Tap("BTN_Leave").WaitFor("BTN_QuickMatch");
    }
    player.Wait(3).Tap("HomeButton");
    EXPECT_THAT(TakeGreetings(), ElementsAre("PopupEventAttend"));
}
}
