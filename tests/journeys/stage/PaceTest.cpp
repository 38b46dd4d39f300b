// How long it takes from one stage to the next for somebody who knows the way.
#include "platform/input/Input.h"
#include "tests/journeys/stage/StageJourney.h"

namespace
{
class Pace : public StageJourney
{
protected:
    Pace() { clock->SetDate("2026-01-01 12:00"); } // No event holds him up.

    // The home page has come into view behind the opening curtain.
    void AwaitFirstSight()
    {
        player.WaitUntil("the home page",
                         [&] { return player.Sees("BTN_Stage") && !player.Sees("[SCENE_LOADING]/_imgBg"); });
    }
    // Whatever covers it, he taps where it is.
    void TapPlaceOfStageButton()
    {
        player.TapAt(player::Sight::AreaOf(*player::Sight::Find("BTN_Stage").front()).Center());
    }
    void TapStageButtonAtFirstSight()
    {
        AwaitFirstSight();
        TapPlaceOfStageButton();
    }
    void AwaitTipOnTheWay() { player.Tap("BTN_Stage").Tap("BTN_NoAdStart").WaitFor("TXT_Info"); }
};

TEST_F(Pace, FromAResultToTheNextMoveItTakesAboutSevenSeconds)
{
    constexpr double LONGEST = 7.5;
    StartWith({.stage = 21, .hearts = 5});
    player.EnterStage().PlayUntilCleared();
    const double end = phone.Now();
    player.Tap("BTN_OK").WaitFor("[SCENE_LOADING]/_imgBg");
    TapStageButtonAtFirstSight();
    player.WaitForPopup("PopupGameStart")
        .Tap(player.Sees("BTN_NoAdStart") ? "BTN_NoAdStart" : "BTN_MainStart");
    player.AwaitTurn();
    EXPECT_LT(phone.Now() - end, LONGEST);
    EXPECT_EQ(Books().hearts, 4);
}

// It may be the only word about what stands in the way there.
TEST_F(Pace, TheTipOfAStageCanBeReadOnTheWayThere)
{
    constexpr double WHOLE = 2;
    constexpr double COMING_AND_GOING = 0.4;
    StartWith({.stage = 23});
    AwaitTipOnTheWay();
    const double start = phone.Now();
    EXPECT_THAT(player.Reads("TXT_Info"), testing::HasSubstr("Striped poles"));
    player.WaitUntil("the stage", [&] { return !player.Sees("TXT_Info"); });
    EXPECT_NEAR(phone.Now() - start, WHOLE + COMING_AND_GOING, 0.1);
}

TEST_F(Pace, ATipThatALessonRepeatsHoldsNobodyUp)
{
    StartWith({.stage = 12});
    AwaitTipOnTheWay();
    const double start = phone.Now();
    player.WaitUntil("the stage", [&] { return !player.Sees("TXT_Info"); });
    EXPECT_LT(phone.Now() - start, 1);
}

TEST_F(Pace, TheFirstTapOnTheStageButtonCounts)
{
    StartWith({.stage = 21});
    for (const bool hasOpened : {false, true})
    {
        phone.Quit();
        phone.Start();
        AwaitFirstSight();
        while (hasOpened && player.Sees("[SCENE_LOADING]/_sceneLoading"))
            phone.Frames(1);
        TapPlaceOfStageButton();
        player.WaitForPopup("PopupGameStart");
    }
}

TEST_F(Pace, TheFirstTapCountsWhereItIsAndNotWhereHisThumbHoldsThePhone)
{
    constexpr int THUMB = 5;
    StartWith({.stage = 21});
    phone.Quit();
    phone.Start();
    platform::Input::Current().Touch(THUMB, {710, 600});
    TapStageButtonAtFirstSight();
    player.WaitForPopup("PopupGameStart");
}
}
