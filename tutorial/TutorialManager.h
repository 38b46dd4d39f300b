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
        AutoStart = 1, // by itself, as the lobby is entered
        LobbyTutorial, // after the lobby's animations
        PoupGameStart,
        IG_Tutorial_Type1,
        IG_Tutorial_Type2,
        FamilyTutorial,
        RoyalEndTuto,
        RoyalTraining,
    };
    // Tutorials that code elsewhere knows.
    enum IGTutoID
    {
        Blitz_OutGame = 14,
        Blitz_OpenGuide = 19,
        Blitz_EndTuto = 20,
        InGame_Item1 = TutorialPort::FIRST_ITEM,
        InGame_Item2 = TutorialPort::SECOND_ITEM,
        Blitz_InGame = TutorialPort::VERSUS_LESSON,
        RoyalTraining_1 = TutorialPort::ATTACK_LESSON,
        RoyalTraining_2 = TutorialPort::BOMB_LESSON,
        RoyalTraining_3 = TutorialPort::ADVANCED_LESSON,
        RoyalTraining_4 = TutorialPort::PAIR_LESSON,
        RoyalTraining_5 = TutorialPort::KNOCK_OUT_LESSON,
    };
    static bool IsInGame(StartType type); // on the board
    static bool IsRoyalInGameTutorial(int64_t id) { return id >= Blitz_InGame && id <= RoyalTraining_5; }

    static TutorialManager& Instance();

    // ---- What the player has been through
    void Init() { _progress.Init(); } // after a login
    void Clear();                     // a tutorial that runs is cancelled
    bool IsClearTutorial(int id) const { return _progress.IsClear(id); }
    void RemoveAtClearList(int id, bool isOn) { _progress.Set(id, isOn); }
    std::string GetClearToString() const { return _progress.ToText(); }
    int GetClearRoyalTutoID() const { return _progress.royalTutoClear; }
    void SendWhatWaits() { _progress.SendWhatWaits(); }

    // The cells on which the bombs of the third versus lesson land.
    static const std::vector<int>& GetBombIndex();

    // ---- Starting and ending
    // Whether one of this kind is due on the stage; with `isOn` it starts. Never while another runs.
    bool CheckTutorial(StartType type, int stageNumber, bool isOn);
    void StartTutoWithID(StartType type, int id); // also one that he has been through
    void CancelTutorial();                        // it counts as not seen
    void SaveClearTutorial();                     // the one that runs counts as seen, also if it goes on
    // Another one may start then, and what the lobby has held back for it may show.
    const platform::Stream<int>& Ends() const { return _ends; }

    // The films of all lessons, to leaf through.
    void ShowGameGuide();

    // ---- The one that runs
    bool isPlayingTutorial() const { return _row != nullptr; } // from the choice to the end
    bool IsStart() const { return _isStart; }                  // its script has started
    int getCurrentTutorialID() const;                          // these three are -1 when none runs
    StartType getCurrentTutorialType() const;
    int CurrentStage() const;
    int getCurrentStep() const;
    void IncreaseCnt();
    int ItemCell() const;                       // see TutorialPort
    bool CheckAndroidBackKeyInTutorial() const; // it blocks the key

    // A versus lesson that starts with the next versus game; 0 for none.
    int tutoStartRoyalGuide = 0;

    // ---- For scripts
    TutorialUI& UI(); // made when it is first needed
    // The overlay explains what that kind of tutorial is about.
    void TutoCameraSetting(StartType type);

    void OnFrame() override;
    void OnDestroyed() override { CancelTutorial(); }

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
    platform::Subject<int> _ends;
    bool _isStart = false;
    static constexpr int NO_POPUPS = -1;
    int _popupsExplained = NO_POPUPS; // how high they stood when the overlay came before them
};
}
