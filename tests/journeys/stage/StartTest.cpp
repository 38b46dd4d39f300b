/*
 * Plays through what a start of a stage costs and what can come between the tap on the stage
 * button and the board: refused calls, lost answers, hasty taps, ads, missing items and missing
 * hearts. Each test gives a player his goods with StartWith, acts through his taps and compares
 * what he sees or what the server's books hold with what he began with. Faults are set before the
 * tap whose call they hit. Where a start goes through, AwaitBoard comes before the books are read,
 * as hearts and items are paid for by calls to the server.
 */
#include "framework/ui/popups/PopupManager.h"
#include "shell/curtain/SceneLoading.h"
#include "tests/journeys/stage/StageJourney.h"
#include "tests/server/FillTable.h"

namespace
{
using Start = StageJourney;
// The elements' buttons share the name BTN_Select, so the element has to be part of the path.
constexpr std::string_view FIRST_ITEM = "OBJ_ItemElement_0/BTN_Select";

TEST_F(Start, CostsOneHeartAndTheItemsThatStayChosen)
{
    // No hearts are named here, so he has the three that Goods gives by default.
    StartWith(
        {.stage = 8, .items = {{"3001", {.count = 2}}, {"3002", {.count = 2}}, {"3003", {.count = 2}}}});
    // The second tap on the first item takes the choice back, so 3001 stays at 2 while 3002 falls
    // from 2 to 1.
    player.Tap("BTN_Stage").Tap(FIRST_ITEM).Tap("OBJ_ItemElement_1/BTN_Select").Tap(FIRST_ITEM);
    // Stage 8 is below 11, so this tap brings only the notice, chooses nothing and leaves 3003 at
    // 2.
    player.Tap("OBJ_ItemElement_2/BTN_Select").WaitFor("Unlocks at stage 11.").Tap("Play");
    AwaitBoard();

    EXPECT_EQ(Books().hearts, 2);
    EXPECT_EQ(Owned("3001"), 2);
    EXPECT_EQ(Owned("3002"), 1);
    EXPECT_EQ(Owned("3003"), 2);
}

TEST_F(Start, WhoTapsTheStageButtonTwiceStillChoosesWhatHeTakesAlong)
{
    constexpr double UNTIL_THE_POPUP_LISTENS = 0.38;
    StartWith({});
    const platform::Vec2 middle = player::Sight::AreaOf(*player::Sight::Find("BTN_Stage").at(0)).Center();
    // Both taps fall on this one spot, which is on the stage button at first and on the popup's
    // start button afterwards.
    const platform::Vec2 place = middle + platform::Vec2{60, 0}; // where the popup starts the stage
    // Opening and closing the popup once beforehand lets it come up quickly the next time, so that
    // the second tap really meets it.
    player.Tap("BTN_Stage")
        .WaitForPopup("PopupGameStart")
        .Tap("BTN_exit")
        .WaitForPopup(""); // its pictures stay
    player.TapAt(place).Wait(UNTIL_THE_POPUP_LISTENS).TapAt(place).Wait(1);
    EXPECT_EQ(player::Sight::TopPopup(), "PopupGameStart");
    // A start by the second tap would have left 2 hearts.
    EXPECT_EQ(Books().hearts, 3);
}

TEST_F(Start, OnceItIsPaidTheCountersButtonsDoNotCallItOff)
{
    StartWith({});
    player.Tap("BTN_Stage").WaitForPopup("PopupGameStart").Tap("BTN_MainStart");
    // The counters are tapped by place, whatever covers them by then. Should one of them react,
    // AwaitTurn would not be reached.
    for (const char* plus : {"BTN_HeartPlus", "BTN_CoinPlus"})
        player.TapAt(player::Sight::AreaOf(*player::Sight::Find(plus).at(0)).Center());
    player.AwaitTurn();
}

TEST_F(Start, TheCurtainClosesOverThePopup)
{
    StartWith({});
    player.Tap("BTN_Stage").WaitForPopup("PopupGameStart").Tap("BTN_MainStart");
    // Looks at every single frame until the curtain's picture is there. A popup that closes even
    // one frame too early fails the test.
    while (!player.Sees("[SCENE_LOADING]/_imgBg"))
    {
        ASSERT_EQ(player::Sight::TopPopup(), "PopupGameStart");
        phone.Frames(1);
    }
    AwaitBoard();
}

TEST_F(Start, TheCurtainOpensAgainWhereAllPopupsAreClearedWhileItCloses)
{
    StartWith({});
    player.Tap("BTN_Stage").WaitForPopup("PopupGameStart").Tap("BTN_MainStart");
    // The popups must be cleared while the curtain is still on its way, so this waits for the
    // curtain to be active and not for its picture.
    player.WaitUntil("the curtain", game::SceneLoading::IsActive, 10);
    game::PopupManager::Instance().Clear();
    player.ReachHome();
}

TEST_F(Start, TheFirstStagesAreFree)
{
    StartWith({.stage = 2});
    player.Tap("BTN_Stage").WaitForPopup("PopupGameStart");
    // There is no way out of the popup in the first stages, and the start leaves all three hearts.
    EXPECT_FALSE(player.Sees("BTN_exit"));
    player.Tap("BTN_MainStart").AwaitTurn();
    EXPECT_EQ(Books().hearts, 3);
}

TEST_F(Start, ARefusedOneCostsNothingAndLetsNobodyIn)
{
    StartWith({.hearts = 5, .items = {{"3001", {.count = 1}}}});
    player.Tap("BTN_Stage").Tap(FIRST_ITEM);
    // Two refusals, one with a notice to close and one without. After both the counter must still
    // show 5, even if the client had taken the heart off in advance.
    TapInVain("BTN_MainStart", "userattr/heart/decr");
    EXPECT_EQ(player.Reads("TXT_Heart"), "5");

    // A tap near the upper edge, beside the popup, closes it. The wait gives a start that slipped
    // through the time to show.
    player.TapAt({360, 30}).WaitForPopup("").Wait(3);
    ASSERT_TRUE(player.CanTap("BTN_Stage"));
    EXPECT_EQ(Books().hearts, 5);
    EXPECT_EQ(Owned("3001"), 1);

    // A real start afterwards shows that the refusals have blocked nothing: now 5 hearts become 4.
    player.EnterStage();
    AwaitBoard();
    EXPECT_EQ(Books().hearts, 4);
}

TEST_F(Start, OneWhoseAnswerIsLostIsPaidOnce)
{
    StartWith({.items = {{"3001", {.count = 2}}}});
    // The client cannot tell whether the item was taken. However it goes on, the books must show a
    // single payment: 3 hearts become 2, and 2 items become 1.
    server.Spoil({.kind = standin::Fault::LOST_ANSWER, .call = "aitem/use"});
    player.Tap("BTN_Stage").Tap(FIRST_ITEM).Tap("BTN_MainStart");
    AwaitBoard();
    EXPECT_EQ(Books().hearts, 2);
    EXPECT_EQ(Owned("3001"), 1);
}

TEST_F(Start, AnAdsItemIsFreeAndOutlastsARefusedStart)
{
    StartWith({.stage = 8, .items = {{"3001", {.count = 1}}}});
    server.Spoil({.kind = standin::Fault::ERROR_CODE, .call = "userattr/heart/decr", .code = TOLD_ERROR});
    // The ad is watched to its end, then the heart is refused, and ButtonCenter closes the notice.
    player.Tap("BTN_Stage").Tap("BTN_WatchAdStart").Tap("BTN_AdDone").Tap("ButtonCenter");
    // No BTN_AdDone follows this time: the ad that he has already watched still counts. The item
    // of his own stays at 1, and only the heart is paid.
    player.Tap("BTN_WatchAdStart");
    AwaitBoard();

    EXPECT_EQ(Books().hearts, 2);
    EXPECT_EQ(Owned("3001"), 1);
}

TEST_F(Start, AnAdPaysForOneStartWithoutAHeart)
{
    StartWith({.stage = 8, .hearts = 0});
    // The item's ad rests after it was offered, and leaves the plain button.
    player.Tap("BTN_Stage").Tap("BTN_exit").WaitForPopup("");
    // Without a heart the start leads to a question, and his yes leads to the ad that stands in
    // for the heart.
    player.EnterStage().Tap("BTN_Game_OK").Tap("BTN_AdDone");
    AwaitBoard();
    // The ad was good for one start only, so trying again ends at the missing hearts. The books
    // stay at 0 throughout and do not fall below it.
    player.PressBack().Tap("BTN_Retry").Tap("BTN_Leave").Tap("BTN_MainStart").WaitForPopup("PopupHeartLack");
    EXPECT_EQ(Books().hearts, 0);
}

TEST_F(Start, WhatTheMailboxOpensLeavesTheQuestionWhetherHeTriesAgain)
{
    constexpr int UPDATE_MAIL = 100000;
    // The single heart goes into the first start, so the second one has to end in PopupHeartLack.
    StartWith({.hearts = 1});
    server.ChangeBooks(Books().id, [](standin::Player& books)
                       { books.Receive({.kind = UPDATE_MAIL, .sent = books.created}); });
    player.EnterStage();
    AwaitBoard();
    player.PressBack().Tap("BTN_Retry").Tap("BTN_Leave").Tap("BTN_MainStart").WaitForPopup("PopupHeartLack");
    // The popup has to be there again after the mail has been opened from it, and the way home
    // must still be free.
    player.Tap("PopupHeartLack/BTN_Mail").Tap("Update").WaitForPopup("PopupHeartLack").ReachHome();
}

TEST_F(Start, AnEndlessItemIsTakenAlongUntilItRunsOut)
{
    StartWith({.items = {{"3001", {.count = 2}}}});
    // The time is in milliseconds: 600'000 are the ten minutes that LeaveFor(600) lets pass below.
    // The books change behind the client's back, so it learns of the item only by the restart.
    server.ChangeBooks(Books().id, [](standin::Player& books)
                       { books.items["8002"].endlessUntil = books.created + 600'000; });
    player.Restart().EnterStage();
    AwaitBoard();
    // The endless 8002 stands in for 3001, whose count is therefore untouched.
    EXPECT_EQ(Owned("3001"), 2);

    // Being away takes the whole ten minutes by itself, so the end is passed however long the
    // stage before has lasted. The plain count then takes the place of the time.
    player.Restart().Tap("BTN_Stage").WaitFor("TXT_FreeTime").LeaveFor(600).Wait(2);
    EXPECT_FALSE(player.Sees("TXT_FreeTime"));
    EXPECT_EQ(player.Reads("OBJ_ItemElement_0/TXT_ItemCount"), "2");
}

TEST_F(Start, AnHourOfAnItemThatWasBoughtEarlyIsThereOnceTheItemIs)
{
    // The hour is still to come at stage 5. Clearing that stage brings him to 6, where the item is
    // there and its time begins to show.
    StartWith({.stage = 5, .items = {{"8002", {.minutesToCome = 60}}}});
    player.Tap("BTN_Stage").WaitForPopup("PopupGameStart").Wait(1);
    EXPECT_FALSE(player.Sees("TXT_FreeTime"));
    player.PressBack().WaitForPopup("").ClearStage().Tap("BTN_Stage").WaitFor("TXT_FreeTime");
}

TEST_F(Start, NoAdIsOfferedForAnItemThatIsEndless)
{
    StartWith({.stage = 8});
    player.Tap("BTN_Stage").WaitForPopup("PopupGameStart");
    // The ad has to be on offer first, or its absence after the restart would prove nothing.
    EXPECT_TRUE(player.Sees("BTN_WatchAdStart"));
    server.ChangeBooks(Books().id, [](standin::Player& books) { books.items["8002"].minutesToCome = 60; });
    player.Restart().Tap("BTN_Stage").WaitForPopup("PopupGameStart");
    EXPECT_FALSE(player.Sees("BTN_WatchAdStart"));
}

TEST_F(Start, AMissingItemIsBoughtOnceAndThenCoinsRunOut)
{
    StartWith({.stage = 8, .coins = 100});
    player.Tap("BTN_Stage").Tap(FIRST_ITEM);
    // Both refusals must leave the 100 coins alone. The purchase after them costs 60, which gives
    // the 40 checked below.
    TapInVain("BTN_Normal", "apayment/package");
    player.Tap("BTN_Normal").WaitFor("+2 Moves x3: all yours!");
    EXPECT_EQ(player.Reads("OBJ_ItemElement_0/TXT_ItemCount"), "3");
    EXPECT_EQ(player.Reads("TXT_Cash"), "40");
    EXPECT_EQ(Books().coins, 40);

    // 40 coins do not pay for the second item, so he is led to the shop and nothing is taken.
    player.Tap("OBJ_ItemElement_1/BTN_Select").Tap("BTN_Normal").WaitForPopup("").Wait(2);
    EXPECT_FALSE(player.Sees("BTN_Stage")) << "he is on the shop page";
    EXPECT_EQ(Books().coins, 40);
}

TEST_F(Start, WhoTapsOnWhileAnItemIsBoughtDoesNotBeginTheStage)
{
    StartWith({.stage = 8, .coins = 100});
    player.Tap("BTN_Stage").Tap(FIRST_ITEM).WaitForPopup("PopupGameItem");
    const platform::Vec2 middle = player::Sight::AreaOf(*player::Sight::Find("BTN_Normal").at(0)).Center();
    const platform::Vec2 place = middle + platform::Vec2{60, 0}; // where a button below starts the stage
    // Six taps, 0.12 seconds apart, go on while the purchase runs and its popup closes. Only one
    // may buy (100 - 60 = 40), and none may reach the start button below.
    for (int taps = 0; taps < 6; ++taps)
        player.TapAt(place).Wait(0.12);
    player.WaitFor("+2 Moves x3: all yours!").Wait(2);
    EXPECT_EQ(player::Sight::TopPopup(), "PopupGameStart");
    EXPECT_EQ(Books().coins, 40);
    EXPECT_EQ(Books().hearts, 3);
}

TEST_F(Start, APriceThatWasRaisedMeanwhileIsReadBeforeItIsPaid)
{
    StartWith({.stage = 8, .coins = 100});
    // The client's table now says 30 while the server goes on asking 60. The refusal with code 204
    // makes the client show the server's price, and nothing is paid until he taps again.
    game::FillTable("item_package", "{id: 301, name: OUTGAME_ITEM_3001, cash: 30, item_ids: '3:3001:3'}");
    server.Spoil({.kind = standin::Fault::ERROR_CODE, .call = "apayment/package", .code = 204});
    player.Tap("BTN_Stage").Tap(FIRST_ITEM).WaitForPopup("PopupGameItem");
    EXPECT_EQ(player.Reads("TXT_Price"), "30");
    player.Tap("BTN_Normal").WaitFor("Our prices may have changed.\nPlease have another look.");
    EXPECT_EQ(player.Reads("TXT_Price"), "60");
    EXPECT_EQ(Books().coins, 100);
}

TEST_F(Start, WithoutHeartsHeBuysAFullSet)
{
    // The full set costs 50 of the 60 coins. It brings 5 hearts, of which the start takes one.
    StartWith({.hearts = 0, .coins = 60});
    player.EnterStage().WaitForPopup("PopupHeartLack");
    TapInVain("BTN_Normal", "apayment/package");
    player.Tap("BTN_Normal").WaitFor("Your hearts are full again!");
    EXPECT_EQ(player.Reads("TXT_Heart"), "5");

    player.Tap("BTN_MainStart");
    AwaitBoard();
    EXPECT_EQ(Books().hearts, 4);
    EXPECT_EQ(Books().coins, 10);
}

TEST_F(Start, ASlowPurchaseStaysCoveredWhenHeComesBackFromAnotherApp)
{
    StartWith({.hearts = 0, .coins = 100});
    player.Tap("ShopButton").Wait(2).Tap("HomeButton").Wait(2).Tap("BTN_HeartPlus");
    // The answer takes 10 seconds, but he is back after 2 and looks 1 second later, so the
    // purchase is still running and its button must stay out of reach.
    server.Spoil({.kind = standin::Fault::LATE, .call = "apayment/package", .seconds = 10});
    player.Tap("BTN_Normal").LeaveFor(2).Wait(1);
    EXPECT_FALSE(player.CanTap("BTN_Normal"));
    player.WaitFor("Your hearts are full again!");
}

TEST_F(Start, EndlessHeartsLetHimInWithNone)
{
    StartWith({.hearts = 0, .coins = 90});
    player.EnterStage().Tap("BTN_Limit").WaitFor("Endless hearts are on!").Tap("BTN_MainStart");
    AwaitBoard();
    // All 90 coins went into the endless hearts, and the start takes none from a count that is
    // already 0.
    EXPECT_EQ(Books().hearts, 0);
    EXPECT_EQ(Books().coins, 0);
}
}
