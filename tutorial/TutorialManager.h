#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/time/Subject.h"
#include "puzzle/ports/TutorialPort.h"
#include "server/statics/table/Rows.h"
#include "tutorial/TutorialProgress.h"

namespace game
{
class TutorialScript;
class TutorialUI;

// Starts tutorials, one at a time, and ends them. Each is a row of the table `tutorial`; screens ask for
// theirs at the moments that StartType names.
class TutorialManager final : public QELBehaviour
{
public:
    enum class StartType
    {
        None = -1,
        AutoStart = 1, // Starts by itself as the lobby is entered.
        LobbyTutorial, // Starts after the lobby's animations.
        PoupGameStart,
        IG_Tutorial_Type1,
        IG_Tutorial_Type2,
        FamilyTutorial,
        RoyalEndTuto,
        RoyalTraining,
    };
    // Tutorials that code knows by name.
    enum IGTutoID
    {
        Blitz_OutGame = 14,
        Blitz_OpenGuide = 19,
        Blitz_EndTuto = 20,
        Blitz_AfterTraining_1 = 21,
        Blitz_AfterTraining_2 = 22,
        InGame_Item1 = TutorialPort::FIRST_ITEM,
        InGame_Item2 = TutorialPort::SECOND_ITEM,
        Blitz_InGame = TutorialPort::VERSUS_LESSON,
        RoyalTraining_1 = TutorialPort::ATTACK_LESSON,
        RoyalTraining_2 = TutorialPort::BOMB_LESSON,
        RoyalTraining_3 = TutorialPort::ADVANCED_LESSON,
        RoyalTraining_4 = TutorialPort::PAIR_LESSON,
        RoyalTraining_5 = TutorialPort::KNOCK_OUT_LESSON,
    };
    static bool IsInGame(StartType type); // Whether it is played on the board.
    static bool IsRoyalInGameTutorial(int64_t id) { return id >= Blitz_InGame && id <= RoyalTraining_5; }

    static TutorialManager& Instance();

    // ---- What the player has been through
    void Init() { _progress.Init(); } // Called after a login.
    bool IsClearTutorial(int id) const { return _progress.IsClear(id); }
    void RemoveAtClearList(int id, bool isOn) { _progress.Set(id, isOn); }
    std::string GetClearToString() const { return _progress.ToText(); }
    int GetClearRoyalTutoID() const { return _progress.royalTutoClear; }
    void SendWhatWaits(AwaitedCallbacks& answers) { _progress.SendWhatWaits(answers); }
    bool HasWaiting() const { return _progress.HasWaiting(); }

    // The cells on which the bombs of the third versus lesson land.
    static const std::vector<int>& GetBombIndex();

    // ---- Starting and ending
    // Whether a tutorial of this kind is due on the stage, and with `isOn` starts it. None is due while
    // another runs.
    bool CheckTutorial(StartType type, int stageNumber, bool isOn);
    // Notices at home that he has gone past, as who plays on at once does. What they bring is still his, so
    // these stay due.
    ServerStatics::RowList<ServerStatics::Tutorial> MissedGifts() const;
    void StartTutoWithID(StartType type, int id); // Starts also one that the player has been through.
    void CancelTutorial();                        // The tutorial counts as not seen.
    void SaveClearTutorial(); // The tutorial that runs counts as seen, also if it goes on.

    // The films of all lessons, to leaf through.
    void ShowGameGuide();

    // ---- The one that runs
    // True from the choice of a tutorial to its end.
    bool isPlayingTutorial() const { return _row != nullptr; }
    bool IsStart() const { return _isStart; } // Whether its script has started.
    // These three are -1 when none runs.
    int getCurrentTutorialID() const;
    StartType getCurrentTutorialType() const;
    int CurrentStage() const;
    int getCurrentStep() const;
    void IncreaseCnt();
    int ItemCell() const;                       // See TutorialPort.
    bool CheckAndroidBackKeyInTutorial() const; // Whether the tutorial blocks the key.

    // A versus lesson that starts with the next versus game; 0 for none.
    int tutoStartRoyalGuide = 0;

    // ---- For scripts
    TutorialUI& UI(); // Made when it is first needed.
    // Places the overlay before the screen that this kind of tutorial explains.
    void TutoCameraSetting(StartType type);

    void OnFrame() override;
    void OnDestroyed() override { CancelTutorial(); }

    // ---- Given by the interface, not used by the game
    void Clear(); // Also cancels a tutorial that runs.

private:
    using RowPtr = ServerStatics::RowPtr<ServerStatics::Tutorial>;

    RowPtr FindDue(StartType type, int stageNumber) const;
    void StartTutorial(RowPtr row);
    void EndTutorial();
    bool CanSkip() const;

    TutorialProgress _progress;
    RowPtr _row;
    platform::Ref<TutorialScript> _script;
    platform::Ref<TutorialUI> _tutorialUI;
    bool _isStart = false;
    static constexpr int NO_POPUPS = -1;
    int _popupsExplained = NO_POPUPS; // How high the popups stood when the overlay came before them.
};
}
