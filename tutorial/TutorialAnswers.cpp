// What a game, the lobby and the events ask of tutorials.
#include "events/celebrity/StageHandPort.h"
#include "platform/ui/Button.h"
#include "puzzle/model/state/PlayedGame.h"
#include "puzzle/ports/TutorialPort.h"
#include "server/model/ServerModel.h"
#include "server/statics/story/Tutorial.h"
#include "shell/due/Due.h"
#include "shell/features/LobbyFeature.h"
#include "shell/ports/StageButtonPort.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/overlay/TutorialUI.h"
#include "tutorial/popups/PopupTutoVideo.h"

namespace game
{
namespace
{
// Holds no state of its own. The port hands over kinds as plain int, which are cast back to
// TutorialManager::StartType, so a caller's numbers have to stay those of the enum: 4 is
// IG_Tutorial_Type1.
class TutorialsInGame final : public TutorialPort
{
public:
    void CheckTutorial(int startType, int stageNumber) override
    {
        Tutorials().CheckTutorial(static_cast<StartType>(startType), stageNumber, true);
    }
    void StartTutoWithID(int startType, int id) override
    {
        Tutorials().StartTutoWithID(static_cast<StartType>(startType), id);
    }
    // Only a practice match plays the lesson. One that has never begun doesn't reach into a match that
    // counts.
    int TakeRoyalGuide() override
    {
        // The lesson is taken out before the room is looked at, so it is used up either way. With
        // 7 stored and a match that counts, this returns 0, and the next practice match finds 0 as
        // well.
        const int lesson = std::exchange(Tutorials().tutoStartRoyalGuide, 0);
        return PlayedGame::Current().room.IsTutorial() ? lesson : 0;
    }
    void ShowVideo(const std::string& videoName) override { PopupTutoVideo::Show(videoName); }

    bool IsStart() const override { return Tutorials().IsStart(); }
    bool IsPlayingTutorial() const override { return Tutorials().isPlayingTutorial(); }
    int CurrentTutorialID() const override { return Tutorials().getCurrentTutorialID(); }
    int CurrentStep() const override { return Tutorials().getCurrentStep(); }
    void IncreaseCnt() override { Tutorials().IncreaseCnt(); }
    int ItemCell() const override { return Tutorials().ItemCell(); }
    std::vector<int> TutoBombCells() const override { return TutorialManager::GetBombIndex(); }

private:
    using StartType = TutorialManager::StartType;

    static TutorialManager& Tutorials() { return TutorialManager::Instance(); }
};

struct StageHand final : StageHandPort
{
    void PointAtStageButton() override
    {
        // No hand is made if there is no stage button now, or if its object carries no
        // platform::Button.
        platform::Object* button = StageButtonPort::Current().Button();
        if (auto* pressed = button ? button->Get<platform::Button>() : nullptr)
            TutorialManager::Instance().UI().CreateHandInstance(*pressed);
    }
};

bool CheckTutorialInLobby(TutorialManager::StartType type, bool isOn)
{
    // The stage is read from the model at each call, so an answer holds only until the player's
    // stage changes.
    return TutorialManager::Instance().CheckTutorial(type, ServerModel::Instance().currentStage(), isOn);
}

class TutorialsInLobby final : public LobbyFeature
{
    using enum TutorialManager::StartType;

    void Refresh(AwaitedCallbacks& answers) override { TutorialManager::Instance().SendWhatWaits(answers); }
    bool Misses() const override { return TutorialManager::Instance().HasWaiting(); }
    // With true this starts what is due, and also cancels a tutorial of the board that still runs.
    // HasGuideForArrival asks with false and changes nothing.
    bool TakesOverArrival() override { return CheckTutorialInLobby(AutoStart, true); }
    bool HasGuideForArrival() const override
    {
        return CheckTutorialInLobby(AutoStart, false) || CheckTutorialInLobby(LobbyTutorial, false);
    }
};

// Another one on the same page waits for his next arrival.
class TutorialAtHome final : public Due
{
    using enum TutorialManager::StartType;

    bool IsDue() const override { return CheckTutorialInLobby(LobbyTutorial, false); }
    Routine Co_Show() override
    {
        // Looks for the row anew instead of relying on IsDue. The routine ends as soon as the
        // tutorial has started and doesn't wait for its end.
        CheckTutorialInLobby(LobbyTutorial, true);
        co_return;
    }
};

// TutorialAtHome asks for the current stage only. This one asks with the missed row's own stage:
// at stage 30, a row of stage 12 is looked up with 12. While another tutorial runs, CheckTutorial
// answers false and the gift stays due.
class MissedGift final : public Due
{
    bool IsDue() const override { return Check(false); }
    Routine Co_Show() override
    {
        Check(true);
        co_return;
    }
    static bool Check(bool isOn)
    {
        TutorialManager& tutorials = TutorialManager::Instance();
        // Read afresh for both the question and the start, so a notice completed in between is not
        // shown again.
        const auto missed = tutorials.MissedGifts();
        return !missed.empty() && tutorials.CheckTutorial(TutorialManager::StartType::LobbyTutorial,
                                                          missed.front()->sub_type, isOn);
    }
};
}

ANSWERS(TutorialPort, TutorialsInGame)
ANSWERS(StageHandPort, StageHand)
JOINS_LOBBY(TutorialsInLobby, {})
IS_DUE(TutorialAtHome, {.page = EPageType::HOME, .order = 100})
IS_DUE(MissedGift, {.page = EPageType::HOME, .order = 101})
}
