#pragma once

#include "platform/scene/Global.h"

#include <cstdint>

namespace game
{
// Starts tutorials and remembers those that the player has seen. None is ever due.
class TutorialManager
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

    static TutorialManager& Instance()
    {
        static platform::Global<TutorialManager> instance;
        return *instance;
    }

    void Init() {}  // reads those that he has seen from the model
    void Clear() {} // forgets them

    // Whether one of this kind is due on the stage; with `isOn` it starts.
    bool CheckTutorial(StartType type, int stageNumber, bool isOn) { return false; }
    void CancelTutorial() {}

    // The films of all lessons, to leaf through.
    bool HasGameGuide() const { return false; }
    void ShowGameGuide() {}

    bool isPlayingTutorial() const { return false; } // from the choice to the end
    bool IsStart() const { return false; }           // its script has started
    int getCurrentTutorialID() const { return -1; }
    bool CheckAndroidBackKeyInTutorial() const { return false; } // it blocks the key

    static bool IsRoyalInGameTutorial(int64_t id)
    {
        return id >= FIRST_VERSUS_LESSON && id <= LAST_VERSUS_LESSON;
    }

private:
    static constexpr int FIRST_VERSUS_LESSON = 210;
    static constexpr int LAST_VERSUS_LESSON = 215;
};
}
