/*
 * Taps ahead of a slow or silent server and checks that the player ends up where he asked to go,
 * with one game and one message at a time. FinishMatch plays a match at normal speed and slows the
 * server down before the ranking is closed. FoundGuild gives him the guild that friendly matches
 * need and ends on the arena's page. Tests that fail a request then show that he is told of it, or
 * that he can play regardless.
 */
#include "analytics/AnalyticsHelper.h"
#include "platform/data/JsonNode.h"
#include "realtime/channel/WebsocketClient.h"
#include "tests/journeys/versus/MatchJourney.h"

namespace
{
using standin::Fault;

// He taps what he wants next before the last thing has ended, and the server takes its time.
class HastyPlayer : public MatchJourney
{
protected:
    static bool IsOnline() { return game::WebsocketClient::Instance().IsConnected(); }

    // Back to a page that still shows what the match has brought.
    void FinishMatch()
    {
        EnterMatch();
        PlayOn(0.5);
        player.WaitFor("Play again");
        // Names no call, so each answer from here on comes 1.5 seconds late. Set after the match,
        // which would otherwise be slowed too.
        server.Spoil({.kind = Fault::LATE, .times = Fault::ALWAYS, .seconds = 1.5});
        player.Tap("BTN_Close");
    }
    void FoundGuild()
    {
        player.Tap("FamButtom").Tap("BTN_Agree").Wait(3).FindWayHome().Tap("FamButtom").Tap("CreateTab/Off");
        player.Type("_inputFamName", "Hazelnuts").Type("_inputFamDec", "Nuts!").Tap("BTN_Create");
        player.WaitFor("BTN_FamInfo").Tap("BlitzButton").WaitFor("BTN_FriendMatch").Wait(1);
    }
};

// The late answers to the match arrive during the 10 seconds, and none of them may pull him off
// the home page.
TEST_F(HastyPlayer, StaysWhereHeGoesAfterAMatch)
{
    StartAfterMatches(TEST_ROOMS);
    FinishMatch();
    player.Tap("HomeButton").Wait(10);
    EXPECT_TRUE(player.CanTap("BTN_Stage"));
}

TEST_F(HastyPlayer, GetsTheStageThatHeAsksForAfterAMatch)
{
    StartAfterMatches(TEST_ROOMS);
    FinishMatch();
    player.Tap("HomeButton").Tap("BTN_Stage").Tap("BTN_MainStart").AwaitTurn();
}

TEST_F(HastyPlayer, GetsTheLessonThatHeAsksForAfterAMatch)
{
    StartAfterMatches(TEST_ROOMS);
    FinishMatch();
    player.BeCurious();
    player.Tap("BTN_Help").WaitForPopup("PopupRoyalGuide").Tap("BTN_Right").Wait(0.5).Tap("BTN_Right");
    player.Tap("BTN_Go").AwaitTutorial();
    EXPECT_EQ(player.Reads("TXT_TutoMission"), "Lesson 1: Time");
}

TEST_F(HastyPlayer, StartsOneGameAtATime)
{
    StartAfterMatches(TEST_ROOMS);
    player.Tap("BTN_OfflineMode");
    // Ten looks, 0.1 seconds apart, cover the first second after the tap, when a second game could
    // be started.
    for (int look = 0; look < 10; ++look)
    {
        EXPECT_FALSE(player.CanTap("BTN_QuickMatch") || player.CanTap("BTN_OfflineMode"));
        player.Wait(0.1);
    }
    player.WaitUntil("a board to play on", player::BoardSense::AwaitsMove, 60);
}

TEST_F(HastyPlayer, EndsTheSearchOfAPageThatSlidesPast)
{
    constexpr float AHEAD = 80; // pixels that it moves until his finger lifts
    StartAfterMatches(TEST_ROOMS);
    FoundGuild();
    // Keeps the search going while the page slides away under it.
    server.Spoil({.kind = Fault::LATE, .call = "royalranking", .seconds = 1});
    player.Tap("ShopButton");
    const platform::Vec2 place =
        player::Sight::AreaOf(*player::Sight::Find("BTN_FriendMatch").at(0)).Center();
    // The button's place was measured at the start of the slide, so the tap aims 80 pixels further
    // on, where the button will be.
    player.TapAt(place + platform::Vec2{AHEAD, 0});
    EXPECT_TRUE(player.Sees("Calling your guild"));
    player.Wait(2);
    EXPECT_TRUE(player.CanTap("HomeButton"));
    player.Wait(10).Tap("HomeButton").Tap("BTN_Stage").WaitForPopup("PopupGameStart");
    // The search has to close its line as well, and not merely vanish from the screen.
    EXPECT_FALSE(IsOnline());
}

TEST_F(HastyPlayer, HearsWhyNoRoomComes)
{
    StartAfterMatches(TEST_ROOMS);
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "says phx_join"});
    player.Tap("BTN_QuickMatch").WaitForPopup("PopupSimple").Tap("ButtonCenter");
    EnterMatch();
}

// The request for a room is refused, yet the batched statistics must already hold the search.
TEST_F(HastyPlayer, CountsAsASearcherAlsoWithoutARoom)
{
    phone.Expect("[BlitzManager.Error]");
    StartAfterMatches(TEST_ROOMS);
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "/api/v1/game/quickjoin"});
    player.Tap("BTN_QuickMatch").WaitForPopup("PopupSimple").Wait(1);
    platform::JsonNode stats = platform::JsonNode::Array();
    game::AnalyticsHelper::FlushBatchedCalls(stats);
    EXPECT_THAT(stats.ToText(), testing::HasSubstr("quick_room"));
}

TEST_F(HastyPlayer, HearsWhyNoFriendlyRoomComes)
{
    StartAfterMatches(TEST_ROOMS);
    FoundGuild();
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "says create_game"});
    player.Tap("BTN_FriendMatch").WaitForPopup("PopupSimple").Tap("ButtonCenter");
    player.Tap("BTN_FriendMatch").WaitForPopup("PopupBlitzReady");
}

TEST_F(HastyPlayer, HearsOnceThatHisFriendlyRoomKeepsSilent)
{
    phone.Expect("[BlitzManager.Error]");
    StartAfterMatches(TEST_ROOMS);
    FoundGuild();
    // Lets one join through and silences the second. One popup may come of it, and 3 seconds after
    // it is closed there must be no other.
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "says phx_join", .nth = 2});
    player.Tap("BTN_FriendMatch").WaitForPopup("PopupSimple").Tap("ButtonCenter").WaitForPopup("").Wait(3);
    EXPECT_EQ(player::Sight::TopPopup(), "");
}

TEST_F(HastyPlayer, PlaysThoughNoAnswerAboutHisLeagueComes)
{
    // Answers are 1000 seconds late, so none arrives within these 80.
    constexpr double PAST_ALL_RETRIES = 80;
    StartAfterMatches(TEST_ROOMS);
    FoundGuild();
    server.Spoil({.kind = Fault::LATE, .call = "royalranking", .times = Fault::ALWAYS, .seconds = 1000});
    player.Tap("BTN_FriendMatch").WaitForPopup("PopupBlitzReady").Wait(PAST_ALL_RETRIES);
    EXPECT_TRUE(SeesRoom());
}

TEST_F(HastyPlayer, FindsARoomThoughNoAnswerAboutHisLeagueComes)
{
    StartAfterMatches(TEST_ROOMS);
    server.Spoil({.kind = Fault::LATE, .call = "royalranking", .times = Fault::ALWAYS, .seconds = 1000});
    player.Tap("BTN_QuickMatch").WaitForPopup("PopupBlitzReady");
}

TEST_F(HastyPlayer, ChoosesWhomToAttackInTheWaitingRoom)
{
    StartAfterMatches(TEST_ROOMS);
    player.Tap("BTN_QuickMatch").WaitForPopup("PopupBlitzReady");
    const auto others = [] { return player::Sight::Find("TXT_PlayerName"); }; // and he, who came first
    // He comes first in the list, so with more than two names the last one is surely somebody
    // else.
    player.WaitUntil("company", [&] { return others().size() > 2; });
    player.TapAt(player::Sight::AreaOf(*others().back()).Center()).Wait(1);
    EXPECT_EQ(player::Sight::Find("Ring").size(), 1);
}
}
