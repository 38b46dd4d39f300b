/*
 * Uses the developers' menu on the home page and compares what it does with the books. The
 * constructor has a guest at stage 20 before each test begins. Open has to come before any of the
 * menu's buttons is tapped, and AwaitStage goes to the home page before it reads the stage's name.
 */
#include "tests/player/Journey.h"

namespace
{
using testing::IsEmpty;

class DeveloperMenu : public Journey
{
protected:
    DeveloperMenu() { player.StartAsGuestAt(20); }

    // A button of the menu stands for the whole of it.
    bool IsOpen() const { return player.Sees("BTN_GotoStage"); }
    void Open() { player.Tap("BTN_Menu").WaitFor("BTN_GotoStage").Wait(0.5); }
    void AwaitStage(const std::string& name)
    {
        player.ReachHome();
        EXPECT_EQ(player.Reads("BTN_Stage"), name);
    }
};

TEST_F(DeveloperMenu, GoesToAStageAndClearsItWithAsManyStarsAsAsked)
{
    for (const std::string stage : {"5", "40"})
    {
        Open();
        player.Type("IF_Stage", stage).Tap("BTN_GotoStage");
        AwaitStage("STAGE " + stage);
        EXPECT_FALSE(IsOpen());
    }

    Open();
    player.Tap("BTN_ClearStage_2").Wait(1);
    AwaitStage("STAGE 41");
    EXPECT_FALSE(IsOpen());
    // The number in the button's name is that of the stars.
    EXPECT_EQ(Books().results.at("40").stars, 2);
    player.EnterStage().WaitFor("BTN_pause"); // with the board of 41
    EXPECT_FALSE(player.Sees("BTN_Menu"));
}

TEST_F(DeveloperMenu, AnInputThatIsNoStageLeadsToTheFirst)
{
    Open();
    player.Type("IF_Stage", "-3").Tap("BTN_GotoStage").Wait(3);
    EXPECT_EQ(Books().stage, 1);
}

TEST_F(DeveloperMenu, FinishesVersusLessonsAndStartsAllTutorialsAnew)
{
    // Gives the reset something to remove, so that the empty list at the end proves it.
    server.ChangeBooks(Books().id, [](standin::Player& books) { books.tutorialsPaid = {{"9", 1}}; });
    Open();
    player.Tap("BTN_RoyalTutoComplete").Wait(1);
    EXPECT_TRUE(IsOpen());
    EXPECT_THAT(Books().flags["TUTORIAL_CLEAR"], testing::EndsWith("210,211,212,213,214,215"));
    // The second tap on BTN_Menu closes it, so that the bottom bar can be used.
    player.Tap("BTN_Menu").Tap("BlitzButton").WaitFor("Quick Match").Tap("HomeButton").ReachHome();
    Open();

    player.Tap("BTN_InitTutorial").WaitUntil("the title", [this] { return !player.Sees("BTN_Stage"); });
    EXPECT_EQ(Books().flags.count("TUTORIAL_CLEAR"), 0u);
    EXPECT_THAT(Books().tutorialsPaid, IsEmpty());
    player.ReachHome();
    Open(); // and there is still only one
}
}
