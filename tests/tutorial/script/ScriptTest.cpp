/*
 * Runs small tutorial scripts in the lobby and checks that they guide the player, block other
 * buttons and leave nothing behind. Scripts 901 to 903 are registered here under the ids that
 * Begin writes into the tutorial table; opening the lobby then starts them. What a script has got
 * through is noted in told or seen in its step number, and IsFree tells whether the screen is the
 * player's again.
 */
#include "events/EventController.h"
#include "events/streak/PopupWinningStreak.h"
#include "framework/core/controllers/QelAppController.h"
#include "framework/ui/popups/PopupSimple.h"
#include "lobby/home/PageAdventureManager.h"
#include "lobby/home/StageButton.h"
#include "lobby/scene/NextStage.h"
#include "lobby/stage/start/PopupGameStart.h"
#include "platform/ui/Button.h"
#include "puzzle/game/IGMain.h"
#include "tests/lobby/InLobby.h"
#include "tests/server/FillTable.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/overlay/TutorialUI.h"
#include "tutorial/script/TutorialScripts.h"

namespace game
{
namespace
{
using platform::Object;
using platform::Routine;
using testing::ElementsAre;
using testing::HasSubstr;
using StartType = TutorialManager::StartType;

std::vector<std::string> told; // Filled by the scripts.

class StartAStage final : public TutorialScript
{
    Routine Co_Play() override
    {
        Step(1);
        co_await Co_Press("Lobby", "Fragmnet_UI/BTN_Stage", {.area = "ButtonArea"});
        // Notes whether the popup was already there when the press returned; the test expects that
        // it was.
        told.push_back(HasPopup("PopupGameStart") ? "pressed, and the popup is there" : "pressed");
        co_await Co_PopupOpened("PopupGameStart");
        ExplainPopups();
        // Step 2 begins only when the popup is open, so a test that has waited for it can fetch
        // the popup.
        Step(2);
        co_await Co_Press("PopupGameStart", "Background/BG/BTN_MainStart");
    }
};
TUTORIAL_SCRIPT(901, StartAStage)

class SpeakTwice final : public TutorialScript
{
    Routine Co_Play() override
    {
        // Lives as long as the coroutine does. Skipping destroys it with the rest, and the chest
        // goes back to its place without any code for it here.
        const Lift chest(GetWidget("Lobby", "Fragmnet_UI/SideUIContainer/LeftContainer/Chest_Star"));
        Darken();
        co_await Co_Say({.text = "TEXT_OK"});
        // Written only after the talk has been tapped away, so the length of told is the number of
        // talks got through.
        told.push_back("first");
        co_await Co_Confirm({.text = "TEXT_OK"});
        told.push_back("second");
    }
};
TUTORIAL_SCRIPT(902, SpeakTwice)

class PointAtNothing final : public TutorialScript
{
    Routine Co_Play() override { co_await Co_Press("Lobby", "Fragmnet_UI/BTN_Gone"); }
};
TUTORIAL_SCRIPT(903, PointAtNothing)

class ScriptTest : public InLobby
{
protected:
    // The list outlives a single test, so each starts by emptying it.
    ScriptTest() { told.clear(); }

    void Begin(int id)
    {
        const std::string number = std::to_string(id);
        // Comes before Open, because the lobby looks for a tutorial when it opens. Sub_type 5 is
        // also the number that the tests pass to CheckTutorial when they start a script again.
        FillTable("tutorial", "{id: " + number + ", type: 2, sub_type: 5, clear_tutorial: " + number +
                                  ", item_ids: -, skip: 1, tip: -1}");
        Open();
        Frames(90);
    }
    static TutorialManager& Tutorials() { return TutorialManager::Instance(); }
    static Object& Overlay(std::string_view name) { return *Tutorials().UI().GetObject().FindBelow(name); }
    static Object& StageButtonArea()
    {
        return *Lobby().PageHome->GetObject().Find("Fragmnet_UI/BTN_Stage/ButtonArea");
    }
    // The screen is as the player finds it: there is nothing before it, and all buttons work.
    static bool IsFree() { return !Tutorials().isPlayingTutorial() && !Tutorials().UI().IsShown(); }
};

TEST_F(ScriptTest, LeadsFromButtonToButtonAndNothingElseCanBePressed)
{
    Begin(901);
    hand.Tap(Find("HomeButton"));
    // Goes by the button inside the chest and taps the object that holds it. Neither this nor the
    // home button may answer while the script asks for the stage button.
    hand.Tap(*Find("Chest_Star").GetInChildren<platform::Button>()->GetObject().Parent());
    EXPECT_TRUE(PopupManager::Instance().hasNoPopup());

    hand.Tap(StageButtonArea()); // The mask has not closed in yet.
    Frames(2);
    EXPECT_THAT(told, ElementsAre("pressed, and the popup is there"));
    ASSERT_TRUE(Await([] { return Tutorials().getCurrentStep() == 2; }));
    auto* popup = PopupManager::Instance().GetPopup<PopupGameStart>();
    ASSERT_TRUE(popup);
    hand.Tap(*popup->GetObject().FindBelow("BTN_exit"));
    // The exit of the very popup being explained is blocked too; only the button that the script
    // names works.
    EXPECT_FALSE(popup->isClosed());

    hand.Tap(*popup->GetObject().Find("Background/BG/BTN_MainStart"));
    Frames(2);
    EXPECT_TRUE(IsFree());
    EXPECT_TRUE(Tutorials().IsClearTutorial(901));
}

TEST_F(ScriptTest, AnAlertOverThePopupThatItExplainsCanBePressed)
{
    Begin(901);
    hand.Tap(StageButtonArea());
    ASSERT_TRUE(Await([] { return Tutorials().getCurrentStep() == 2; }));
    PopupSimple::Alert("The network is gone");
    auto* alert = PopupManager::Instance().GetPopup<PopupSimple>();
    // An alert that is still opening might not take the tap, so it is awaited first.
    ASSERT_TRUE(alert && Await([&] { return alert->IsReady(); }));
    hand.Tap(alert->GetObject().FindBelow("ButtonOK") ? *alert->GetObject().FindBelow("ButtonOK")
                                                      : *alert->GetObject().FindBelow("BTN_exit"));
    EXPECT_TRUE(Await([] { return !PopupManager::Instance().Has(typeid(PopupSimple)); }, 3));
    // The alert is gone, but the script underneath is still running.
    EXPECT_TRUE(Tutorials().IsStart());
}

TEST_F(ScriptTest, EndsWithAllThatItHasStartedWhereverItIsSkipped)
{
    // Skips once before the first talk is tapped away and once during the second. The first round
    // opens the lobby, the second starts the script again in the lobby that is already open.
    for (const int taps : {0, 1})
    {
        // Skipping counts as clear, so without this the second round would have nothing to start.
        Tutorials().RemoveAtClearList(902, false);
        told.clear();
        if (taps == 0)
            Begin(902);
        else
            Tutorials().CheckTutorial(StartType::LobbyTutorial, 5, true);
        Frames(60);
        for (int tap = 0; tap < taps; ++tap)
            hand.Tap(Overlay("_imgBG"));
        Frames(30);
        EXPECT_EQ(std::ssize(told), taps);

        hand.Tap(Overlay("_btnSkip"));
        Frames(60);
        EXPECT_TRUE(IsFree());
        // Still the same count after the skip: the script has not gone on to its next line behind
        // the player's back.
        EXPECT_EQ(std::ssize(told), taps);
        EXPECT_FALSE(Find("Chest_Star").Get<platform::Lifted>());
        EXPECT_TRUE(Tutorials().IsClearTutorial(902));
    }
    hand.Tap(StageButtonArea());
    EXPECT_TRUE(PopupManager::Instance().Has(typeid(PopupGameStart)));
}

TEST_F(ScriptTest, HoldsUpNoGameThatStartsMeanwhile)
{
    Begin(902);
    // The scene changes while the first talk is still on the screen, with nobody tapping it away.
    Lobby().ChangeScene(EScene::MATCH3_PUZZLE_SCENE, {},
                        Lobby().Co_SetStageAndReadyGameStart(NextStage::Loaded(), 0), Lobby().Co_StartGame());
    EXPECT_TRUE(Await([] { return Lobby().IGMain()->IsActivated(); }));
    EXPECT_TRUE(IsFree());
    EXPECT_FALSE(Tutorials().IsClearTutorial(902)) << "he may see it another time";
}

TEST_F(ScriptTest, EndsWhenWhatItPointsAtIsMissing)
{
    Begin(903);
    EXPECT_TRUE(IsFree());
    // The missing button is reported by name. The errors are taken out of the list as they are
    // compared, since this one is expected.
    EXPECT_THAT(std::exchange(errors, {}), ElementsAre(HasSubstr("BTN_Gone")));
}

TEST_F(ScriptTest, ExplainsTheStreakOnlyWhileItsEventRuns)
{
    constexpr int STREAK = 12;
    QelAppController::Instance().Register(std::make_shared<EventController>());
    // With no events the script has nothing to explain: it ends at once, without a popup, and
    // counts as clear.
    FillTable("events", "");
    Begin(STREAK);
    EXPECT_TRUE(Tutorials().IsClearTutorial(STREAK));
    EXPECT_TRUE(PopupManager::Instance().hasNoPopup());

    FillTable("events",
              R"({id: 501, event_id: 501, enabled: 1, market: all, min_ver: "0.0.0", max_ver: "9.9.9",
                            start: "2026-03-02 10:00:00", end: "2026-03-05 20:00:00",
                            ui_out: "2026-03-06 00:00:00"})");
    // A time between the start and the end of the event above, so that it is running when the
    // tutorial is checked again.
    SetLocalServerTime({2026, 3, 3});
    // The first run has left it clear; it has to be taken off the list to start anew.
    Tutorials().RemoveAtClearList(STREAK, false);
    EXPECT_TRUE(Tutorials().CheckTutorial(StartType::LobbyTutorial, 5, true));
    Frames(60);
    EXPECT_TRUE(PopupManager::Instance().Has(typeid(PopupWinningStreak)));
    EXPECT_TRUE(IsFree());
}

TEST_F(ScriptTest, ARowWithoutAScriptIsNone)
{
    // No script is registered under this number, so the row in the table alone must start nothing.
    Begin(999);
    EXPECT_TRUE(IsFree());
    EXPECT_FALSE(Tutorials().CheckTutorial(StartType::LobbyTutorial, 5, false));
}
}
}
