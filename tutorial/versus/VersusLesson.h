#pragma once

#include "tutorial/lessons/LessonScript.h"
#include "versus/match/offline/OfflineSocket.h"

#include <string_view>

namespace game
{
class BlitzManager;
class IGBlitzTopUI;

// A lesson for games against others, in a room of bots. While the guide talks the room stands still, and
// nobody's clock runs out before the lesson is over. What it has changed about the room ends with it.
class VersusLesson : public LessonScript
{
public:
    void OnDestroyed() override;

protected:
    using ETimeStopType = OfflineSocket::ETimeStopType;

    // The HUD's parts that lessons show, from its root.
    static constexpr std::string_view OWN_CLOCK =
        "SafeArea/LayoutTop/IGBlitzTopUI(Clone)/TopArea/MeContainer";
    static constexpr std::string_view ATTACK_POINTS =
        "SafeArea/LayoutTop/IGBlitzBottomUI(Clone)/BottomArea/BTN_AttackPoint";
    static constexpr std::string_view QUICK_TARGETS =
        "SafeArea/LayoutTop/IGBlitzBottomUI(Clone)/BottomArea/QuickTarget";

    Routine Co_Play() override;
    // What the guide explains first. A player who skips it goes straight on to the rest.
    virtual Routine Co_Explain() = 0;
    virtual Routine Co_GoOn() = 0;
    void Skip() override;
    void WillMove() override { Resume(); }

    // ---- The room
    static BlitzManager& Match();
    static OfflineSocket& Room();
    static IGBlitzTopUI& TopBar();
    // The room plays by the rules of that lesson, and the top bar shows its title and a tip.
    void Enter(int lesson);
    static void Pause() { Room().Pause(); }
    static void Resume() { Room().Resume(); }
    static void HoldClocks(ETimeStopType whose);

    // ---- What the guide does
    // The guide says it while the room stands still.
    Routine Co_Tell(std::string_view animation, std::string_view text,
                    platform::Vec2 at = TutorialUI::DefaultAniPos);
    // All but that part of the HUD is dark, for as long as the Lift lives.
    Routine Co_CloseIn(const Lift& part);
    // The player makes four in a line, and then sets off the block that they leave.
    Routine Co_MakeSpecial(TutorialText text);
    Routine Co_FireSpecial(TutorialText text);

private:
    // The cell where the four come together, below the block that is still missing.
    static constexpr int LINE = 60;

    platform::RoutineHandle _explanation;
    bool _isSkipped = false;
};

// The first three end with a practice: the player goes on by himself until he has done it so often.
class PractisedLesson : public VersusLesson
{
protected:
    Routine Co_Praise(std::string_view text, int goal); // Also announces the practice.
    Routine Co_Practise(int goal);

private:
    static constexpr int PRACTICE = 6; // The step of the practice.

    int Number() const; // from 1
    void ShowCount(int goal) const;
    static Routine Co_ShowBanner(std::string title, std::string text);
};
}
