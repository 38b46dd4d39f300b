#pragma once

#include "platform/device/Port.h"

#include <string>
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
    // The lessons of versus games, in the order in which they open.
    static constexpr int VERSUS_LESSON = 210;
    static constexpr int ATTACK_LESSON = 211;
    static constexpr int BOMB_LESSON = 212;
    static constexpr int ADVANCED_LESSON = 213;
    static constexpr int PAIR_LESSON = 214;
    static constexpr int KNOCK_OUT_LESSON = 215;

    // Starts the first tutorial of the kind that the player hasn't seen on this stage.
    virtual void CheckTutorial(int startType, int stageNumber) {}
    virtual void StartTutoWithID(int startType, int id) {}
    // A guide that another tutorial asked for; asked once, it is taken.
    virtual int TakeRoyalGuide() { return 0; }

    // Pages of a guide, with bars between their names.
    virtual void ShowVideo(const std::string& videoName) {}

    virtual bool IsStart() const { return false; }           // True once its script has started.
    virtual bool IsPlayingTutorial() const { return false; } // True from the choice to the end.
    virtual int CurrentTutorialID() const { return -1; }
    virtual int CurrentStep() const { return 0; }
    bool IsPlaying(int id) const { return IsPlayingTutorial() && CurrentTutorialID() == id; }

    // The player has done once more what that lesson has him practise.
    void Count(int id)
    {
        if (IsPlaying(id))
            IncreaseCnt();
    }
    // The one cell on which a lesson has him use an item; -1 while it has him use none.
    virtual int ItemCell() const { return -1; }
    // While the bomb lesson runs, bombs fall on these cells only.
    virtual std::vector<int> TutoBombCells() const { return {}; }

protected:
    virtual void IncreaseCnt() {}
};
}
