/*
 * Drives whole matches through the screen, from the page through the waiting room and the board to
 * the ranking, and checks what is shown and what the books say afterwards. StartAfterMatches comes
 * first in each test, since it fills the books and brings the player to the page. From there a
 * test plays with PlayOn or lets the match run without him, and many of them disturb it on the way
 * by lost messages, a phone without a line, the back button or another app. Tests that end with
 * EnterMatch show that he is free to play again.
 */
#include "assets/sound/SoundManager.h"
#include "realtime/channel/WebsocketClient.h"
#include "standin/rooms/Rooms.h"
#include "tests/journeys/versus/MatchJourney.h"
#include "versus/match/BlitzManager.h"

namespace
{
using standin::Fault;

TEST_F(MatchJourney, LeadsFromThePageToTheRankingAndOnToTheNext)
{
    // He starts without matches and without points, so that this one match lifts him into a new
    // grade and the badge appears.
    StartAfterMatches(0, 0);
    player.Tap("BTN_QuickMatch");
    PlayOn(0.5);
    EXPECT_EQ(player.WaitFor("Play again").Reads("TXT_PlayerCnt"), "1/20") << "a newcomer's first match";
    EXPECT_EQ(Books().flags["royal_test_cnt"], "1");

    player.Tap("Play again").WaitForPopup("PopupRoyalGradeUp");
    EXPECT_EQ(player.Reads("TXT_Grade"), "Grade 2 reached!");
    player.Tap("BTN_OK").WaitForPopup("PopupBlitzReady").Tap("BTN_Exit");
    // LeagueScore reads the books anew at each try, so the wait ends once the page has caught up
    // with them.
    player.WaitUntil("his new score", [&] { return player.Reads("TXT_Grade") == LeagueScore(); });
    EXPECT_GT(Books().leagueScore, 0);
}

TEST_F(MatchJourney, TwoQuickPressesLeaveItsRankingAndNotTheGame)
{
    StartAfterMatches(0);
    player.Tap("BTN_QuickMatch").WaitUntil("the ranking", SeesRanking, LONGEST_MATCH);
    player.Wait(2);
    // The six presses come within about half a second, so later ones can fall while the ranking is
    // still closing. Afterwards the page must be there with no popup over it, not even a question
    // whether to quit.
    for (int press = 0; press < 6; ++press)
        player.PressBack().Wait(0.1);
    player.WaitFor("BTN_QuickMatch").Wait(1);
    EXPECT_EQ(player::Sight::TopPopup(), "");
}

TEST_F(MatchJourney, CountsThoughHePressesBackAsItsRankingOpens)
{
    StartAfterMatches(0);
    player.Tap("BTN_QuickMatch").WaitUntil("the ranking", SeesRanking, LONGEST_MATCH);
    player.PressBack().Wait(1).PressBack().WaitFor("BTN_QuickMatch");
    // A match may add or take points, so the test asks only that the score has moved from the 50
    // he started with.
    EXPECT_NE(Books().leagueScore, AMID_A_GRADE);
}

TEST_F(MatchJourney, WhoTurnsBackAtHisNewGradeIsLedIntoNoOtherMatch)
{
    StartAfterMatches(0, 0);
    player.Tap("BTN_QuickMatch");
    PlayOn(0.5);
    // The popup name "" waits until none is open. The five seconds after it give a room that opens
    // late the time to show itself.
    player.Tap("Play again").WaitForPopup("PopupRoyalGradeUp").PressBack().WaitForPopup("").Wait(5);
    EXPECT_FALSE(SeesRoom());
}

TEST_F(MatchJourney, ANewcomersNextMatchIsAgainstBotsToo)
{
    StartAfterMatches(1);
    player.Tap("BTN_QuickMatch");
    // The count starts at 1, so the two matches bring it to 2 and 3, both still below TEST_ROOMS.
    for (const char* matches : {"2", "3"})
    {
        player.WaitForPopup("PopupBlitzReady");
        PlayOn(2);
        player.WaitFor("Play again").Wait(1);
        EXPECT_EQ(Books().flags["royal_test_cnt"], matches);
        // No badge has to be passed here, because 50 points lie amid a grade. The room that this
        // opens is awaited at the top of the next round.
        player.Tap("Play again");
    }
}

TEST_F(MatchJourney, BringsItsPointsThoughItCannotBeCounted)
{
    StartAfterMatches(1);
    phone.ExpectFailedRequests();
    // The fault lasts to the end, so trying again can't bring the count through. The points must
    // reach the books without it.
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "userflag/update", .times = Fault::ALWAYS});
    player.Tap("BTN_QuickMatch");
    PlayOn(0.5);
    player.WaitFor("Play again").Tap("BTN_Close").WaitFor("BTN_QuickMatch");
    EXPECT_NE(Books().leagueScore, AMID_A_GRADE);
}

TEST_F(MatchJourney, WhoDoesNothingWatchesHowTheOthersEnd)
{
    StartAfterMatches(TEST_ROOMS);
    // He makes no move, so the ranking opens while others still play. "Play again" is therefore
    // awaited separately, further down.
    player.Tap("BTN_QuickMatch").WaitUntil("the ranking", SeesRanking, LONGEST_MATCH);
    player.Tap("Watch").WaitFor("BTN_Watching").Wait(5);
    // The spot is worked out before the first tap, as the button may be gone by the second.
    // WaitFor has just seen the button, so the list is not empty when front() is called.
    const platform::Vec2 back = player::Sight::AreaOf(*player::Sight::Find("BTN_Watching").front()).Center();
    player.TapAt(back).TapAt(back).Wait(1);
    EXPECT_TRUE(player.CanTap("Watch")) << "two quick taps show the ranking again";
    player.Tap("Watch").WaitFor("BTN_Watching");
    player.WaitUntil("the others' end", [&] { return player.Sees("Play again"); }, LONGEST_MATCH);
    player.Tap("BTN_Close").WaitFor("BTN_QuickMatch");
}

TEST_F(MatchJourney, ShowsThePlayersEmojiAtHisSeat)
{
    StartAfterMatches(TEST_ROOMS);
    player.Tap("BTN_QuickMatch").WaitForPopup("PopupBlitzReady");
    // Without this look beforehand, an emoji that had been there from the start would pass for the
    // one he sends.
    EXPECT_FALSE(player.Sees("IMG_Emoji"));
    player.Tap("BTN_Emoticon").Tap("EmojiKey").WaitFor("IMG_Emoji");
}

TEST_F(MatchJourney, CanBeLeftInTheMiddle)
{
    StartAfterMatches(TEST_ROOMS);
    EnterMatch();
    player.Wait(10).PressBack().WaitForPopup("PopupStageQuit").Tap("BTN_Leave");
    player.WaitFor("BTN_QuickMatch").Wait(5);
    EnterMatch(); // the next is a game of its own
}

TEST_F(MatchJourney, WhoIsAwayUntilItsEndReadsTheRankingWhenHeComesBack)
{
    StartAfterMatches(TEST_ROOMS);
    // He is away for 600 seconds, as long as LONGEST_MATCH, so the match can end without him.
    player.Tap("BTN_OfflineMode").WaitForPopup("PopupIGBBlitzCount").LeaveFor(600);
    // The ranking is looked for again after five seconds, since it has to stay and not just flash
    // by.
    player.WaitUntil("the ranking", SeesRanking).Wait(5);
    EXPECT_TRUE(SeesRanking());
}

TEST_F(MatchJourney, TheMusicOfALostRoomEndsWithIt)
{
    phone.Expect("[BlitzManager.Error]");
    StartAfterMatches(TEST_ROOMS);
    player.Tap("BTN_QuickMatch").WaitForPopup("PopupBlitzReady");
    // The fault begins only when the waiting room is open, so that a room is lost which he had
    // already entered.
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "/msg/socket", .times = Fault::ALWAYS});
    player.WaitForPopup("").Wait(1);
    EXPECT_TRUE(game::SoundManager::Instance().GetSoundSource("bgm_lobby", game::ESOUND_TYPE::BGM));
}

TEST_F(MatchJourney, WhoMissesTheNewsThatItLoadsOrStartsComesAllTheSame)
{
    StartAfterMatches(TEST_ROOMS);
    for (const char* news : {"START_LOADING", "START_GAME"})
    {
        // Each round withholds one of the two messages and then leaves the match, so that the next
        // round begins on the page again.
        server.Spoil({.kind = Fault::NO_ANSWER, .call = std::string("hears shout ") + news});
        EnterMatch();
        player.PressBack().WaitForPopup("PopupStageQuit").Tap("BTN_Leave").WaitFor("BTN_QuickMatch").Wait(3);
    }
}

TEST_F(MatchJourney, WhoIsOfflineForAMomentBeforeItsFirstMoveReadsWhyHeIsBack)
{
    phone.ExpectFailedRequests();
    StartAfterMatches(TEST_ROOMS);
    player.Tap("BTN_QuickMatch").WaitForPopup("PopupIGBBlitzCount").Wait(1);
    phone.SetOnline(false); // After three seconds bots would take over.
    player.WaitForPopup("").Wait(0.5);
    phone.SetOnline(true);
    // The text is read when the line is back, so the reason must outlast the moment without one.
    EXPECT_THAT(player.WaitFor("TXT_Loading").Reads("TXT_Loading"),
                testing::HasSubstr("connection was lost"));
    EnterMatch();
}

// Else its line would stay open, with a key that is too old an hour later.
TEST_F(MatchJourney, AMatchThatStallsGoesOnAndLaterHeFindsAnother)
{
    StartAfterMatches(TEST_ROOMS);
    EnterMatch();
    // The shouts about the running game stay away for as long as he plays, yet PlayOn must still
    // get him to an end.
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "hears shout RUNNING_GAME", .times = Fault::ALWAYS});
    PlayOn(0.5);
    server.EndFaults();
    // 3700 seconds are an hour and 100 seconds more, so that a key from the first match would be
    // too old by now.
    player.WaitFor("Play again").Tap("BTN_Close").WaitFor("BTN_QuickMatch").Wait(3700);
    EnterMatch();
}

TEST_F(MatchJourney, NoStrangersTakeThePlacesInARoomThatTheServerHasEnded)
{
    StartAfterMatches(TEST_ROOMS);
    EnterMatch();
    // The topic has to be read while the match runs, because the closing frame must name the very
    // room he is in.
    const std::string room = game::BlitzManager::Instance().CurrentTopic().Topic;
    // The frame is handed straight to the client, as if it had come over the line. After it the
    // match must go on in offline mode up to a ranking.
    game::WebsocketClient::Instance().Receive(standin::Rooms::Frame(room, game::ENetEvent::phx_close, {}));
    player.Wait(2);
    EXPECT_TRUE(game::BlitzManager::Instance().IsOfflineMode());
    PlayOn(0.5);
    player.WaitFor("Play again");
}

// Where he goes while his points still fly, he can play.
TEST_F(MatchJourney, WhoHurriesOnFromAMatchIsNotHeld)
{
    StartAfterMatches(TEST_ROOMS);
    EnterMatch();
    PlayOn(0.5);
    // Nothing is awaited between the two taps: the haste is what is tested. The same holds for the
    // way home after the second match.
    player.WaitFor("Play again").Tap("BTN_Close").Tap("BTN_OfflineMode");
    player.WaitUntil("a board to play on", player::BoardSense::AwaitsMove, 60);
    PlayOn(0.5);
    player.Tap("PopupBlitzRank/BTN_Close").Tap("HomeButton").Tap("BTN_Stage").WaitForPopup("PopupGameStart");
    player.Tap("BTN_MainStart").AwaitTurn();
}

// Whenever the cable is cut after he has asked for a match, he ends on a ranking or on the page again.
class CutCable : public MatchJourney, public testing::WithParamInterface<int>
{
};

TEST_P(CutCable, NeverHoldsThePlayer)
{
    phone.Expect("[BlitzManager.Error]");
    StartAfterMatches(TEST_ROOMS);
    player.Tap("BTN_QuickMatch").Wait(GetParam());
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "/msg/socket", .times = Fault::ALWAYS});
    // PlayOn stops at the ranking, at the page or at a ButtonCenter, and the branches below lead
    // from the first and the last of these to the page, where EnterMatch has to begin.
    PlayOn(0.5);
    server.EndFaults();
    if (SeesRanking())
        player.WaitFor("Play again").Tap("BTN_Close");
    else if (player.CanTap("ButtonCenter")) // it has told him why
        player.Tap("ButtonCenter").Wait(1);
    EnterMatch();
}
INSTANTIATE_TEST_SUITE_P(SecondsAfter, CutCable, testing::Values(0, 4, 14, 17, 40));

// Whenever he turns to another app after he has asked for a match, he can play it when he comes back.
class AwayUntilItRuns : public MatchJourney, public testing::WithParamInterface<int>
{
};

TEST_P(AwayUntilItRuns, LosesNothing)
{
    constexpr int SECONDS_AWAY = 16;
    StartAfterMatches(TEST_ROOMS);
    player.Tap("BTN_QuickMatch");
    // The parameter counts frames and not seconds, which places the pause exactly within the
    // opening of the room.
    phone.Frames(GetParam());
    platform::World::Current().SetPaused(true);
    // While the game is paused, its clock and the server's move on together one second at a time,
    // so that what is due on the server comes in order and not in one leap of 16 seconds.
    for (int second = 0; second < SECONDS_AWAY; ++second)
    {
        clock->Advance(1);
        server.SetTime(platform::DateTime::FromTicks(clock->utcTicks)); // The others don't wait for him.
    }
    platform::World::Current().SetPaused(false);
    player.WaitForPopup("PopupIGBBlitzCount").WaitForPopup("");
    // The move is tried again until the board takes one. Directly afterwards the board must not
    // await another, which shows that the move has had an effect.
    player.WaitUntil("a move", [this] { return player.MakeMove(player::BoardSense::Aim::WIN); });
    EXPECT_FALSE(player::BoardSense::AwaitsMove()) << "what he has moved still falls";
    PlayOn(0.5);
    player.WaitFor("Play again");
}
INSTANTIATE_TEST_SUITE_P(FramesAfter, AwayUntilItRuns,
                         testing::Values(6, 15)); // before the waiting room is seen, and while it opens
}
