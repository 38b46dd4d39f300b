#pragma once

#include "platform/device/Port.h"

#include <vector>

namespace game
{
class TutorialPort : public platform::Port<TutorialPort>
{
public:
    // The kinds of start that a game asks for.
    static constexpr int IG_TUTORIAL_TYPE1 = 4;
    static constexpr int IG_TUTORIAL_TYPE2 = 5;
    static constexpr int ROYAL_TRAINING = 8;
    // The tutorials of the items that are used during a game.
    static constexpr int FIRST_ITEM = 208;
    static constexpr int SECOND_ITEM = 209;

    // Starts the first tutorial of the kind that the player hasn't seen on this stage.
    virtual void CheckTutorial(int startType, int stageNumber) {}
    virtual void StartTutoWithID(int startType, int id) {}
    // A guide that another tutorial asked for; asked once, it is taken.
    virtual int TakeRoyalGuide() { return 0; }

    virtual bool IsStart() const { return false; }           // its script has started
    virtual bool IsPlayingTutorial() const { return false; } // from the choice to the end
    virtual int CurrentTutorialID() const { return -1; }
    // While tutorial 212 runs, bombs fall on these cells only.
    virtual std::vector<int> TutoBombCells() const { return {}; }
};
}
