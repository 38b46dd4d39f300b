/*
 * Checks how the player moves between screens and out of the app: the loading curtain, the back
 * key, the update popup, stage errors and quitting. The tests run on simulated frames, press keys
 * and buttons, and look at what is shown, which pages were opened and whether the world has quit.
 * Show and hide of the curtain are tasks that may overlap, so several tests start one before the
 * other is done.
 */
#include "app/navigation/AndroidBackKeyManager.h"
#include "app/navigation/AppManager.h"
#include "app/navigation/EGameError.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupSimple.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "lobby/system/PopupAppExit.h"
#include "server/api/Server.h"
#include "server/statics/ports/UpdatePopupPort.h"
#include "shell/curtain/SceneLoading.h"
#include "tests/server/FakeGameServer.h"
#include "tests/services/ScreenTest.h"

using namespace game;
using testing::ElementsAre;

namespace
{
class NavigationTest : public ScreenTest
{
protected:
    NavigationTest() { AndroidBackKeyManager::it()->Initialize(); }

    // Runs frames until the task is done and gives the simulated time this took, which is 0 for a
    // task that was done already. It gives up after ten seconds, so a task that hangs fails a
    // check and does not block the test.
    double SecondsUntilDone(const platform::Task<>& task)
    {
        const double start = clock->seconds;
        while (!task.IsDone() && clock->seconds < start + 10)
            Frames(1);
        return clock->seconds - start;
    }

    PopupManager& popups = PopupManager::Instance();
};
}

TEST_F(NavigationTest, TheTipOfTheStagesTutorialStaysForItsTime)
{
    FillTable("tutorial",
              "{id: 1, sub_type: 4, tip: -1}, {id: 2, sub_type: 3, tip: 2}, {id: 3, sub_type: 4, tip: 9}");
    FillTable("systems", "{key: loading_tip_time, value: 1500}");
    ReachStage(4);
    EXPECT_EQ(SecondsUntilDone(SceneLoading::HideAsync()), 0);
    EXPECT_GT(SecondsUntilDone(SceneLoading::ShowAsync()), 0.2);
    EXPECT_THAT(*Shown<platform::Label>("TXT_Info")->text, testing::HasSubstr("star chest"));
    Frames(30);
    // The curtain is already closed, so showing it again has nothing to wait for.
    EXPECT_EQ(SecondsUntilDone(SceneLoading::ShowAsync()), 0);
    // The tip is to stay for 1500 milliseconds, and the frames run since it appeared count towards
    // that. Hiding therefore waits for the rest and not for the full time.
    EXPECT_NEAR(SecondsUntilDone(SceneLoading::HideAsync()), 1.05, 0.1);
    EXPECT_FALSE(SceneLoading::IsActive());
}

// A quick start-up asks for the lobby while the way to the title still waits to lift the screen.
TEST_F(NavigationTest, AnEarlierHideDoesNotUncoverTheNextChange)
{
    SecondsUntilDone(SceneLoading::ShowAsync());
    const platform::Task<> hiding = SceneLoading::HideAsync();
    Frames(30);
    SceneLoading::ShowAsync();
    Frames(300);
    EXPECT_TRUE(SceneLoading::IsActive());
    // The hide that was overtaken must still finish, or whoever awaits it would wait for ever.
    EXPECT_TRUE(hiding.IsDone());
}

TEST_F(NavigationTest, ACurtainThatIsOpeningClosesAgainForTheNextChange)
{
    SecondsUntilDone(SceneLoading::ShowAsync());
    SceneLoading::HideAsync();
    // Stops at the first frame in which the curtain opens. The check of IsActive ends the loop if
    // that moment is missed, and the assertion below then fails.
    while (SceneLoading::IsActive() && !SceneLoading::IsOpening())
        Frames(1);
    ASSERT_TRUE(SceneLoading::IsOpening());
    // More than 0.2 seconds shows that the curtain closes again over time and is not taken for one
    // that is still shut.
    EXPECT_GT(SecondsUntilDone(SceneLoading::ShowAsync()), 0.2);
    Frames(300);
    EXPECT_TRUE(Shown<platform::Label>("TXT_Info"));
}

TEST_F(NavigationTest, TheBackKeyWaitsForLoadingClosesTheTopPopupAndThenAsksToQuit)
{
    SimpleLoading::Show();
    PressBack();
    SimpleLoading::Hide();
    SecondsUntilDone(SceneLoading::ShowAsync());
    PressBack();
    SecondsUntilDone(SceneLoading::HideAsync());
    // Neither press may have had an effect: had one got through, the popup that asks to quit would
    // be open now.
    EXPECT_TRUE(popups.hasNoPopup());

    PopupSimple::Alert("Hello");
    Frames(SETTLING);
    PressBack();
    EXPECT_TRUE(popups.hasNoPopup());

    PressBack();
    EXPECT_TRUE(popups.Has(typeid(PopupAppExit)));
    // This press closes the question and the next opens it again, so that its BTN_exit can be
    // tried: that button closes the popup without quitting.
    PressBack();
    PressBack();
    Click("BTN_exit");
    EXPECT_FALSE(world->HasQuit());
    PressBack();
    Click("BTN_center");
    EXPECT_TRUE(world->HasQuit());
}

TEST_F(NavigationTest, OnlyTheUpdateButtonLeadsToTheStore)
{
    UpdatePopupPort& port = UpdatePopupPort::Current();
    for (const char* button : {"BTN_exit", "BTN_center"})
    {
        port.AskForUpdate([&] { port.GotoMarket(); });
        Click(button);
    }
    port.AskForUpdate([&] { port.GotoMarket(); });
    Frames(SETTLING);
    PressBack();
    // Three popups were dismissed, by either button and by the back key, yet the store was opened
    // once.
    EXPECT_THAT(openedPages, ElementsAre(AppManager::marketUrl()));

    // Leaves the table without any entry the store page could come from; going there must then
    // still not throw.
    FillTable("systems", "{key: other}");
    EXPECT_NO_THROW(AppManager::GotoMarket());
}

TEST_F(NavigationTest, OfAllUnusableStagesOnlyOneThatIsTooNewLetsThePlayerStay)
{
    using ProjectExtensions::Locale;
    PopupSimple::Alert("Hello");
    EGameError::Process(EGameError::NOT_AVAILABLE_STAGE_DATA_VERSION, "Version 99");
    Frames(SETTLING);
    EXPECT_TRUE(Sees(Locale("POPUP_INGAME_UPDATE_DESC")));
    Click("ButtonLeft");
    // The earlier "Hello" must be gone as well, so that nothing covers the screen where the player
    // stays.
    EXPECT_TRUE(popups.hasNoPopup());

    EGameError::Process(EGameError::FILE_NOT_FOUND, "No such stage");
    Frames(SETTLING);
    EXPECT_TRUE(Sees("No such stage"));
    // Here the player sees a general text in his language and not the message passed in, unlike
    // the missing file before.
    EGameError::Process(EGameError::NOT_A_STAGE_DATA, "Not a stage");
    Frames(SETTLING);
    EXPECT_TRUE(Sees(Locale("E_NO_DATA")));
    EXPECT_THAT(openedPages, ElementsAre());

    Click("ButtonCenter");
    EXPECT_THAT(openedPages, ElementsAre(AppManager::marketUrl()));
    EXPECT_TRUE(world->HasQuit());
}

TEST_F(NavigationTest, QuittingWaitsForTheLastCallButNotForLong)
{
    FakeGameServer gameServer;
    FillModel(R"(user_info: {id: "7"})");
    int answers = 0;
    // Asks again on each answer, so there is a call under way whenever Quit looks. The function
    // refers to itself and must outlive the frames run below.
    const std::function<void(bool)> callAgain = [&](bool)
    {
        ++answers;
        game::Server::Instance().userProfile(callAgain);
    };
    callAgain(true);
    AppManager::Quit();
    Frames(30);
    EXPECT_FALSE(world->HasQuit());
    // The first count comes from the direct call above, so more than one means that the server has
    // really answered while quitting waited.
    EXPECT_GT(answers, 1);
    Frames(35);
    EXPECT_TRUE(world->HasQuit());
}
