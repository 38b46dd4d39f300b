#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/time/Routine.h"
#include "puzzle/engine/touch/IGTouchController.h"
#include "server/statics/story/Tutorial.h"
#include "server/statics/table/Rows.h"
#include "tutorial/overlay/Lift.h"
#include "tutorial/overlay/TutorialUI.h"

#include <functional>
#include <optional>
#include <stdexcept>

namespace game
{
class IGMain;
class TileObject;

// A tutorial can't go on: what it points at isn't there. It then ends as if the player had skipped it.
struct TutorialStuck : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

// How the hand points at a button.
struct Pointing
{
    std::string_view area = {}; // The part of the button on which the mask closes in.
    std::string_view hand = "touch1";
    platform::Vec2 gap = {};               // The hand's place, from the middle of the button.
    std::string_view conceals = {};        // A part of the button that would mislead.
    std::optional<TutorialText> text = {}; // Comes with the hand.
    std::string_view speaking = {}; // How the guide looks while it says the text. Without a name it is away.
};

// What a row of the table `tutorial` plays. Each is a routine from its first step to its last, in a source
// file of its own that also joins it to the row's id:
//
//     class StartStage final : public TutorialScript
//     {
//         Routine Co_Play() override
//         {
//             co_await Seconds(0.3f);
//             Step(0);
//             co_await Co_Press("Lobby", "Fragmnet_UI/BTN_Stage", {.area = "ButtonArea", .gap = {0, 50}});
//             co_await Co_PopupOpened("PopupGameStart");
//             ExplainPopups();
//             Step(1);
//             co_await Co_Press("PopupGameStart", "Background/BG/BTN_MainStart");
//         }
//     };
//     TUTORIAL_SCRIPT(3, StartStage)
//
// The routine's end is the tutorial's. Nothing has to be put back by hand: what the script has lifted, shown,
// switched off or waits for ends with it, also when the player skips it at any step. What it looks for and
// doesn't find throws TutorialStuck.
class TutorialScript : public QELBehaviour
{
public:
    using Routine = platform::Routine;

    // The step that the player is at. The game asks for it, too: see TutorialPort.
    int currentStep = 0;
    // How often he has done what a lesson counts, and how often he has to.
    int count = 0;
    int maxCnt = 0;
    void IncreaseCnt() { ++count; }
    virtual int ItemCell() const { return -1; } // See TutorialPort.

    // ---- For TutorialManager
    // Plays the script to its first wait. `ended` is called once, unless the script is destroyed first.
    void SetScript(ServerStatics::RowPtr<ServerStatics::Tutorial> row, std::function<void()> ended);
    void OnClickBtnSkip(); // Reports it, and skips.
    void OnDestroyed() override;
    static IGMain& Game(); // The game that is loaded, also while it rests.

protected:
    // A script that isn't needed only counts as seen: nothing shows, and no start is reported.
    virtual bool IsNeeded() const { return true; }
    virtual void StartScript(); // Reports that the tutorial begins.
    // The tutorial, from its first step to its last.
    virtual Routine Co_Play() = 0;
    // Ends the script, unless the player only skips a part of it.
    virtual void Skip() { End(); }

    // The player has reached that step: it becomes the current one, and is reported.
    void Step(int index);
    const ServerStatics::Tutorial& Row() const { return *_row; }
    static TutorialUI& UI();
    void Darken(); // Darkens the game, so that what the script shows stands out.

    // ---- Widgets, by the root that they stand below and their path from there. Roots are "Lobby" (the home
    // page), "Lobby_Bottom" and "Top" (its bars), "Blitz" (the versus page), "IGUI" (the HUD of a game), and
    // the class of an open popup.
    static platform::Object* FindRoot(std::string_view root);
    static platform::Object* FindWidget(std::string_view root,
                                        std::string_view path); // None if it isn't there.
    static platform::Object& GetWidget(std::string_view root, std::string_view path);
    // All else is dark, the mask closes in on the button, and the hand points at it. It is over when he has
    // pressed it, which he may do at once, and when all that the button does has happened.
    Routine Co_Press(std::string_view root, std::string_view path, Pointing pointing = {});
    Routine Co_Press(platform::Object& widget, Pointing pointing = {});
    // Waits until a popup of exactly that class has opened and takes input.
    static Routine Co_PopupOpened(std::string_view className);
    static bool HasPopup(std::string_view className);
    static constexpr std::string_view STAR_CHEST =
        "Fragmnet_UI/SideUIContainer/LeftContainer/Chest_Star"; // Stands below "Lobby".
    // Whether the star chest of the home page is full, and the wait until it has come to show that.
    static bool IsRewardEnableChestStartArrive();
    static Routine Co_WaitChestStartArrive();
    // Leads into the player's next stage without the popup before it, as soon as the lobby lets him go. The
    // tutorial has to end with that.
    static Routine Co_GoToInGame();
    // The overlay explains popups from now on.
    void ExplainPopups();

    // ---- What the guide says
    // The guide says it until the next tap beside all that can be pressed. The text goes with that.
    Routine Co_Say(TutorialText text);
    // The guide says it until the player presses the button in the text's box.
    Routine Co_Confirm(TutorialText text);

    // ---- The board of the running game. Layers are those of ETileObjectAttr, cells are world indices.
    static Routine Co_GameRuns(); // Waits until the game's board is there and ticks.
    // The board takes no touches and gives no hints until the script ends, or lets the player try.
    void HoldBoard();
    void ReleaseBoard();
    static TileObject* FindPiece(int layer, int cell);
    // Lifts those that are there, and passes over the others.
    static void LiftPieces(Lifts& lifts, int layer, const std::vector<int>& cells);
    // The hand points at the block of that cell, or at the obstacle.
    static void PointAtCell(std::string_view hand, int cell);
    // Waits until the player swaps the two cells, in either direction, or taps the one. Nothing is moved yet;
    // all other gestures are dropped.
    static Routine Co_Swap(int one, int other);
    static Routine Co_Touch(int cell);
    static void SendToSwap(int from, int to);
    static void SendToTouch(int cell);
    static Routine Co_Stable(); // Waits until the board has come to rest.
    static bool IsEndGame();

private:
    Routine Co_Run();
    void End();
    int Level() const; // The level that reports name.
    bool IsInGame() const;
    void SetBoardActive(bool isActive);
    static Routine Co_Await(std::string what, std::function<bool()> isThere);
    static Routine Co_Gesture(std::function<bool(const IGTouchController::TouchResultData&)> isWanted);

    ServerStatics::RowPtr<ServerStatics::Tutorial> _row;
    std::function<void()> _ended;
    bool _holdsBoard = false;
};
}
