/*
 * Plays stages to their end, by winning, losing, quitting or retrying, and checks what that costs
 * in hearts, tickets and coins. Each test gives the player his belongings with StartWith, plays
 * through the board, and compares the popups with the server's books. Where two things must happen
 * at almost the same moment, the test creates the game's own events instead of tapping. Several
 * tests rest on the default of three hearts, one of which is spent at each start.
 */
#include "framework/core/files/UserConfig.h"
#include "puzzle/model/records/GameFlow.h"
#include "puzzle/model/records/Hud.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "tests/journeys/stage/StageJourney.h"

namespace
{
using game::IGData;
using testing::HasSubstr;

class End : public StageJourney
{
protected:
    // The offer to go on is still to come.
    void PlayUntilHisMovesRunOut()
    {
        // The state is set before the popup with the offer appears, which gives a test the moment
        // in between.
        const auto hasFailed = [] { return IGData::State::HasState(IGData::State::FAIL_GAME); };
        player.AwaitTurn();
        // The failure is looked for inside the wait too, because it can come while the last move
        // plays out. Otherwise the wait would go on for a move that can no longer be made.
        while (!hasFailed())
            player.WaitUntil("the next move",
                             [&] { return hasFailed() || player.MakeMove(player::BoardSense::Aim::LOSE); });
    }
};

TEST_F(End, EachContinueCostsOneTicketMoreAndIsPaidOnce)
{
    // Two tickets: the first continue takes one, which leaves too few for the second, at a price
    // of two.
    StartWith({.coins = 100, .items = {{"5101", {.count = 2}}}});
    player.EnterStage().PlayUntilLost();
    EXPECT_EQ(player.Reads("TXT_Ticket"), "-1");
    TapInVain("BTN_Continue", "aitem/use");
    // The close mark is still there while the popup takes its leave.
    player.Tap("BTN_Continue").Wait(0.2).PressBack().WaitForPopup("");
    // 2 - 1 = 1. Neither the tap in vain nor the back key during the closing may change that.
    EXPECT_EQ(Owned("5101"), 1);

    player.PlayUntilLost();
    EXPECT_EQ(player.Reads("TXT_Ticket"), "-2");
    EXPECT_TRUE(player.Sees("OBJ_Item_B")); // It brings special blocks, too.
    player.Tap("BTN_Continue");
    EXPECT_EQ(player.Reads("OBJ_Item2/TXT_Sale"), "-10%");
    // A failed purchase must not cost coins either.
    TapInVain("OBJ_Item2/BTN_Buy", "apayment/package");
    player.Tap("OBJ_Item2/BTN_Buy").WaitForPopup("PopupGameContinue");
    // The pack adds five tickets to the one left and costs 90 of his 100 coins.
    EXPECT_EQ(player.Reads("TXT_CT"), "6");
    EXPECT_EQ(player.Reads("TXT_Cash"), "10");

    player.Tap("BTN_Continue").WaitForPopup("");
    // 6 - 2 = 4.
    EXPECT_EQ(Owned("5101"), 4);
    EXPECT_EQ(Books().coins, 10);
}

TEST_F(End, TheShopStaysOpenUntilHeHasEnoughTickets)
{
    // The first continue uses up his ticket, so the second, at two, finds him with none.
    StartWith({.coins = 60, .items = {{"5101", {.count = 1}}}});
    player.EnterStage().PlayUntilLost().Tap("BTN_Continue").WaitForPopup("").PlayUntilLost();
    player.Tap("BTN_Continue").WaitForPopup("PopupBuyContinueItem");
    EXPECT_THAT(player.Reads("PopupBuyContinueItem/TXT_Comment"), HasSubstr("needed: 2"));
    // Each single ticket costs 20 coins. After the first he still lacks one and the shop stays;
    // after the second it closes, and 60 - 40 = 20 coins are left.
    player.Tap("OBJ_Item1/BTN_Buy").Wait(3);
    EXPECT_THAT(player.Reads("PopupBuyContinueItem/TXT_Comment"), HasSubstr("needed: 1"));
    player.Tap("OBJ_Item1/BTN_Buy").WaitForPopup("PopupGameContinue");
    player.Tap("BTN_Continue").WaitForPopup("");
    EXPECT_EQ(Books().coins, 20);
}

TEST_F(End, AWonStageGivesItsHeartBackAlsoToWhoHasMoreThanAFullSet)
{
    StartWith({.hearts = 7});
    player.ClearStage();
    // The start takes him to 6 and the win back to 7. A refund that stopped at a full set would
    // leave fewer.
    EXPECT_EQ(Books().hearts, 7);
    EXPECT_EQ(player.Reads("TXT_Heart"), "7");
}

TEST_F(End, WhoHasEndlessHeartsIsNotWarnedOfLosingOne)
{
    // Far in the future, yet half the largest value, so that adding a present time to it does not
    // overflow.
    StartWith({.items = {{"8001", {.endlessUntil = INT64_MAX / 2}}}});
    player.EnterStage().AwaitTurn().PressBack().Tap("BTN_Quit").WaitForPopup("PopupStageQuit");
    EXPECT_THAT(player.Reads("TXT_Info"), HasSubstr("won't lose"));
}

TEST_F(End, WhoHasStartedForAnAdIsNotWarnedOfLosingAHeart)
{
    // Without hearts he can start by watching an ad. No heart was spent on it, so leaving cannot
    // lose one.
    StartWith({.stage = 8, .hearts = 0});
    // The offer of an item for another ad comes first, and leaves the plain button.
    player.Tap("BTN_Stage").Tap("BTN_exit").WaitForPopup("").EnterStage();
    player.Tap("BTN_Game_OK").Tap("BTN_AdDone").AwaitTurn().PressBack().Tap("BTN_Quit");
    player.WaitForPopup("PopupStageQuit");
    EXPECT_THAT(player.Reads("TXT_Info"), HasSubstr("won't lose"));
}

TEST_F(End, WithoutCoinsForTicketsHeIsShownTheShopAndMayStillGiveUp)
{
    // One coin short of a single ticket.
    StartWith({.coins = 19});
    player.EnterStage().PlayUntilLost().Tap("BTN_Continue").Tap("OBJ_Item1/BTN_Buy");
    // Each popup that he closes must bring back the one before it.
    player.WaitForPopup("PopupGameShop").Tap("BTN_exit").WaitForPopup("PopupBuyContinueItem").Tap("BTN_exit");
    player.WaitForPopup("PopupGameContinue").PressBack().Wait(1); // a second press, meant for the last one
    EXPECT_TRUE(player.CanTap("BTN_Continue"));
    EXPECT_EQ(player.GiveUp().Reads("TXT_Cash"), "19");
}

TEST_F(End, TheBackKeyClosesTheExplanationFirstAndThenGivesUp)
{
    StartWith({});
    player.EnterStage().PlayUntilLost().Tap("BTN_Help").WaitFor("IMG_HelpBG");
    // The wait shows that a single press closes the explanation and nothing behind it.
    player.PressBack().Wait(2);
    EXPECT_FALSE(player.Sees("IMG_HelpBG"));
    EXPECT_TRUE(player.CanTap("BTN_Continue"));
    player.PressBack().WaitForPopup("PopupGameStart"); // offers to try again
}

TEST_F(End, AFullGaugeContinuesForNothingAndKeepsThePrice)
{
    // The gauge is full at twenty failures, and this loss is the twentieth.
    StartWith({.items = {{"5101", {.count = 1}}}, .failures = 19});
    player.EnterStage().PlayUntilLost().WaitFor("OBJ_Free").Tap("BTN_Continue").WaitForPopup("");
    player.PlayUntilLost();
    // The free continue does not count towards the price, which is still that of a first one.
    EXPECT_EQ(player.Reads("TXT_Ticket"), "-1");
    EXPECT_EQ(Owned("5101"), 1);
}

TEST_F(End, OnlyAContinueForTicketsPromisesTheirBlocks)
{
    // One failure fewer than above: the first loss makes 19 and is continued for a ticket, the
    // second makes 20 and is free.
    StartWith({.items = {{"5101", {.count = 1}}}, .failures = 18});
    player.EnterStage().PlayUntilLost().Tap("BTN_Continue").WaitForPopup("").PlayUntilLost();
    player.WaitFor("OBJ_Free");
    EXPECT_FALSE(player.Sees("OBJ_Item_B"));
}

TEST_F(End, ARetryCostsAnotherHeart)
{
    StartWith({});
    player.EnterStage().PlayUntilLost().Tap("BTN_exit").WaitForPopup("PopupGameStart");
    // 3 - 1 = 2, before the retry has been started.
    EXPECT_EQ(player.Reads("TXT_Heart"), "2");
    player.Tap("BTN_MainStart");
    // The retry builds a new board, which must be there before play goes on.
    AwaitBoard();
    player.PlayUntilLost().GiveUp();
    EXPECT_EQ(player.Reads("TXT_Heart"), "1");
    EXPECT_EQ(Books().hearts, 1);
}

TEST_F(End, WhoLeavesTheOfferToTryAgainSeesNoBoardBeforeTheCurtainHasClosed)
{
    StartWith({});
    player.EnterStage().PlayUntilLost().Tap("BTN_exit").WaitForPopup("PopupGameStart").Tap("BTN_exit");
    // Goes frame by frame, so that not even one frame with the popup gone and the curtain still
    // open slips through. The assertion also ends the loop in that case.
    while (!player.Sees("[SCENE_LOADING]/_imgBg"))
    {
        ASSERT_EQ(player::Sight::TopPopup(), "PopupGameStart");
        phone.Frames(1);
    }
    player.ReachHome();
}

TEST_F(End, AStageWonWithEndlessHeartsGivesBackNoneThatWasLostBefore)
{
    // The loss takes his last heart, and the coins are there for endless hearts.
    StartWith({.hearts = 1, .coins = 90});
    player.EnterStage().PlayUntilLost().Tap("BTN_exit").Tap("BTN_MainStart").Tap("BTN_Limit");
    player.WaitFor("Endless hearts are on!").Tap("BTN_MainStart").PlayUntilCleared();
    // The won start took no heart, so there is none to give back. A refund would show as 1.
    EXPECT_EQ(Books().hearts, 0);
}

// Two fingers can press both in the pause menu.
TEST_F(End, WhoQuitsAndRestartsAtOnceGoesHome)
{
    StartWith({.stage = 3});
    player.EnterStage().AwaitTurn();
    // Both events are created with no frame between them, and quitting has to prevail.
    game::EngineExtension::CreateEntityData(game::QuitGame{});
    game::EngineExtension::CreateEntityData(game::RetryGame{});
    player.ReachHome();
    EXPECT_EQ(player.Reads("BTN_Stage"), "STAGE 3");
}

TEST_F(End, WhoQuitsAsHisMovesRunOutIsNotOfferedMoreAtHome)
{
    StartWith({});
    player.EnterStage();
    PlayUntilHisMovesRunOut();
    game::EngineExtension::CreateEntityData(game::QuitGame{});
    // Three seconds at home give an offer left over from the stage time to appear.
    player.WaitFor("BTN_Stage").Wait(3);
    EXPECT_NE(player::Sight::TopPopup(), "PopupGameContinue");
}

TEST_F(End, TheOfferToGoOnWaitsForTheMenuThatHeHasJustOpened)
{
    StartWith({.items = {{"5101", {.count = 1}}}});
    player.EnterStage();
    PlayUntilHisMovesRunOut();
    // Held back, the offer must not be lost: it follows as soon as the menu is closed, and the
    // continue still works.
    player.PressBack().WaitForPopup("PopupGamePause").Wait(5);
    EXPECT_EQ(player::Sight::TopPopup(), "PopupGamePause");
    player.PressBack().WaitForPopup("PopupGameContinue").Tap("BTN_Continue").AwaitTurn();
}

TEST_F(End, AStageThatIsClearedBehindThePauseMenuIsNotToBeLeft)
{
    StartWith({});
    player.EnterStage().AwaitTurn();
    const auto isCleared = [] { return IGData::State::HasState(IGData::State::CLEAR_GAME); };
    while (!isCleared())
    {
        // Each round makes one winning move and opens the question whether to quit right behind
        // it, while the board may still be moving. If the stage is not cleared by the time the
        // board is quiet, he goes back and plays on. In the round that clears it, the popups have
        // to close by themselves.
        player.WaitUntil("the next move", [&] { return player.MakeMove(player::BoardSense::Aim::WIN); });
        game::EngineExtension::CreateEntityData(game::ClickPauseButton{});
        game::EngineExtension::CreateEntityData(game::ClickQuitButton{});
        player.WaitForPopup("PopupStageQuit");
        player.WaitUntil("a quiet board", [&] { return isCleared() || player::BoardSense::AwaitsMove(); });
        if (!isCleared())
            player.Tap("BTN_Stay").Tap("BTN_Resume");
        player.WaitForPopup("");
    }
    player.WaitForPopup("PopupGameResult");
    // The heart spent at the start has come back, so he did not leave the stage.
    EXPECT_EQ(Books().hearts, 3);
}

TEST_F(End, WhoQuitsWithoutNetworkGetsHomeAllTheSame)
{
    StartWith({});
    player.EnterStage().AwaitTurn().PressBack();
    phone.ExpectFailedRequests();
    // Cut off just before he leaves, so that the stage itself was loaded and played with a
    // network.
    phone.SetOnline(false);
    player.Tap("BTN_Quit").Tap("BTN_Leave").ReachHome();
}

TEST_F(End, WhoIsSignedOutOnTheWayHomeReadsSoBeforeTheCurtainOpens)
{
    constexpr int SIGNED_IN_ELSEWHERE = 105;
    StartWith({});
    player.EnterStage().AwaitTurn().PressBack().Tap("BTN_Quit");
    // No call is named, so the fault is not tied to one. It is set after the question has opened,
    // to meet what is sent when he leaves.
    server.Spoil({.kind = standin::Fault::ERROR_CODE, .code = SIGNED_IN_ELSEWHERE});
    player.Tap("BTN_Leave").WaitFor("[SCENE_LOADING]/_imgBg").WaitForPopup("PopupSimple");
    EXPECT_TRUE(player.CanTap("ButtonCenter"));
    // The alert must be usable while the curtain is still closed behind it.
    EXPECT_TRUE(player.Sees("[SCENE_LOADING]/_imgBg"));
}

TEST_F(End, ThePauseMenuMutesAndQuitsOnlyWhenHeIsSure)
{
    StartWith({});
    player.EnterStage();
    AwaitBoard();
    player.PressBack().Tap("BTN_Music").Tap("BTN_Quit").Tap("BTN_Stay").WaitForPopup("PopupGamePause");
    EXPECT_FALSE(game::UserConfig::Instance().GetKey(game::UserConfig::MUSIC));
    // The music button must leave the effects as they were.
    EXPECT_TRUE(game::UserConfig::Instance().GetKey(game::UserConfig::EFFECTS));

    player.Tap("BTN_Quit").Tap("BTN_Leave").ReachHome();
    // Leaving after the start costs the heart: 3 - 1 = 2.
    EXPECT_EQ(player.Reads("TXT_Heart"), "2");
    EXPECT_EQ(Books().hearts, 2);
}

TEST_F(End, AStageThatIsLeftWhileItShowsAHintLeavesNothingToTheNext)
{
    StartWith({});
    // Leaves while the hint is on the board. The next stage must still reach his turn.
    player.EnterStage().AwaitTurn().WaitFor("IGMatchEdgeEffect");
    player.PressBack().Tap("BTN_Quit").Tap("BTN_Leave").ReachHome().EnterStage().AwaitTurn();
}

TEST_F(End, WhoWaitsForAResultSeesThatTheGameHasNotStopped)
{
    StartWith({});
    server.Spoil({.kind = standin::Fault::LATE, .call = "stage/attr/set", .seconds = 25});
    player.EnterStage().AwaitTurn();
    // Used as a condition, but it also plays: each call may make a move until the stage counts as
    // cleared. After that it just waits for the game to announce the clear, which comes later than
    // the state.
    const auto hasPlayedToTheEnd = [&]
    {
        if (!IGData::State::HasState(IGData::State::CLEAR_GAME))
            player.MakeMove(player::BoardSense::Aim::WIN);
        return game::IGEntityManager::HasData<game::ClearGame>();
    };
    player.WaitUntil("the clear", hasPlayedToTheEnd, 300);
    player.Wait(1);
    // The sign of waiting comes between 1 and 1.5 seconds after the clear, so a quick answer would
    // not make it flash up. It must go when the result appears.
    EXPECT_FALSE(player.Sees("IconContainer"));
    player.Wait(0.5);
    EXPECT_TRUE(player.Sees("IconContainer"));
    player.WaitForPopup("PopupGameResult");
    EXPECT_FALSE(player.Sees("IconContainer"));
}

TEST_F(End, TheResultShowsTheStarsThatTheServerHasWrittenDown)
{
    StartWith({.stage = 3});
    player.EnterStage().PlayUntilCleared().Wait(2);
    EXPECT_EQ(player.Reads("TXT_Title"), "STAGE 3");
    // The stars in the popup are counted as objects and compared with the number that the books
    // hold for this stage.
    EXPECT_EQ(std::ssize(player::Sight::Find("PopupGameResult/Star")), Books().results["3"].stars);

    player.Tap("BTN_OK").ReachHome();
    EXPECT_EQ(player.Reads("TXT_Heart"), std::to_string(Books().hearts));
}
}
