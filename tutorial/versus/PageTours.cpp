// The way to the guild's page and to that of games against others, and what there is on the latter.
#include "framework/ui/popups/PopupManager.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "shell/due/Due.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/lessons/LessonScript.h"
#include "tutorial/versus/PopupTutorial.h"
#include "versus/ports/LessonPort.h"

namespace game
{
namespace
{
using platform::NextFrame;
using platform::Routine;
using platform::Vec2;
using Speech = TutorialUI;
using enum TutorialManager::IGTutoID;

constexpr std::string_view QUICK_MATCH = "RoyalContainer/BTN_QuickMatch";
constexpr std::string_view HELP = "RoyalContainer/img_topBar/TopContainer/BTN_Help";
constexpr std::string_view TRAINING = "Background/BG/BTN_Training";
constexpr Vec2 BELOW_HELP{261, -212};

class TourScript : public LessonScript
{
protected:
    Routine Co_Tell(std::string_view animation, Vec2 at, std::string_view text)
    {
        co_await Co_Step(Talk{.guide = Guide{animation, at}, .text = {.text = text}});
    }
    // A popup that the player handles by himself: the overlay is away meanwhile.
    static Routine Co_StepAsideFor(std::string_view popup)
    {
        UI().Active(false);
        while (HasPopup(popup))
            co_await NextFrame();
        UI().Active(true);
    }
};

// ---- The bottom bar

class PageButton : public TourScript
{
public:
    // The line between it and its neighbour stays in the dark.
    PageButton(std::string_view button, std::string_view line)
        : _path(platform::Format("LobbyButtons/GameObject/{0}/root/root2/IMG/IMG_off", button)), _line(line)
    {
    }

protected:
    Routine Co_Play() override
    {
        co_await platform::Seconds(0.3f);
        Step(0);
        co_await Co_Press("Lobby_Bottom", _path, {.hand = "touch2", .conceals = _line});
    }

private:
    const std::string _path;
    const std::string_view _line;
};

// ---- The page of games against others

// Leads from the bottom bar into the first lesson.
class FirstVisit final : public PageButton
{
public:
    FirstVisit() : PageButton("BlitzButton", "IMG_RightLine") {}

private:
    Routine Co_Play() override
    {
        constexpr Vec2 LOW{261, -384};
        co_await PageButton::Co_Play();
        Step(1);
        Step(2);
        co_await Co_Tell(Speech::Ani_Happy, LOW, "TUTO_ROYAL_0_1");
        Step(3);
        co_await Co_Tell(Speech::Ani_Talk, LOW, "TUTO_ROYAL_0_2");
        Step(4);
        co_await Co_Tell(Speech::Ani_Question, LOW, "TUTO_ROYAL_0_3");
        if (LessonPort::Current().CheckTutorial())
            co_return; // The button leads into a match by now.

        Step(5);
        UI().SetAni({});
        co_await Co_Press(
            "Blitz", QUICK_MATCH,
            {.text = TutorialText{.text = "TUTO_ROYAL_0_4", .tail = true}, .speaking = Speech::Ani_Talk});
        co_await Co_PopupOpened("PopupTutorial");
        ExplainPopups();
        Step(6);
        co_await Co_Press("PopupTutorial", TRAINING, {.gap = {150, -20}});
        Step(7);
    }
};

// What follows each lesson, in the order of the lessons. All have it stamped in the list; the first and the
// last also show the player something on the page.
constexpr std::array<int, PopupTutorial::LESSONS> FOLLOW_UPS{Blitz_OpenGuide, Blitz_AfterTraining_1,
                                                             Blitz_AfterTraining_2, Blitz_EndTuto};

class StampOfLesson final : public Due
{
    static int LastLesson()
    {
        const int id = TutorialManager::Instance().GetClearRoyalTutoID();
        return id >= LessonPort::FIRST && id <= LessonPort::LAST_REQUIRED ? id : 0;
    }
    bool IsDue() const override
    {
        return LastLesson() > 0 && TutorialManager::Instance().IsClearTutorial(LastLesson());
    }
    Routine Co_Show() override
    {
        const int next = FOLLOW_UPS[LastLesson() - LessonPort::FIRST];
        TutorialManager::Instance().StartTutoWithID(TutorialManager::StartType::RoyalEndTuto, next);
        platform::Log::Warning("[PageBlitz.Co_InLobbyAnimations] Did CheckTutorial" +
                               (next == Blitz_OpenGuide ? "" : std::to_string(next)));
        co_return;
    }
};

// The list of lessons stamps the one that he has just been through, also when he skips what comes before.
class AfterLesson : public TourScript
{
protected:
    Routine Co_Play() override
    {
        co_await platform::Seconds(0.3f);
        Step(0);
        ShowList();
    }
    void ShowList()
    {
        if (!std::exchange(_isListed, true))
            PopupTutorial::ShowCleared(Lesson());
    }

private:
    void Skip() override
    {
        ShowList();
        TourScript::Skip();
    }

    int Lesson() const
    {
        const auto followUp = std::ranges::find(FOLLOW_UPS, Row().id);
        return LessonPort::FIRST + static_cast<int>(followUp - FOLLOW_UPS.begin());
    }

    bool _isListed = false;
};

// After the first lesson the player also gets to know the guide to all rules.
class OpenGuide final : public AfterLesson
{
    Routine Co_Play() override
    {
        co_await platform::Seconds(0.3f);
        Step(0);
        Step(1);
        {
            const Lift help(GetWidget("Blitz", HELP));
            co_await Co_Tell(Speech::Ani_Happy, BELOW_HELP, "TUTO_ROYAL_HOME_1");
        }
        Step(2);
        UI().SetAni({});
        co_await Co_Press(
            "Blitz", HELP,
            {.text = TutorialText{.at = {-50, 248}, .text = "TUTO_ROYAL_HOME_2", .width = 400}});
        Step(3);
        co_await Co_StepAsideFor("PopupRoyalGuide");
        Step(4);
        ShowList();
    }
};

class AllLearnt final : public AfterLesson
{
    Routine Co_Play() override
    {
        co_await AfterLesson::Co_Play();
        co_await Co_StepAsideFor("PopupTutorial");
        Step(1);
        Step(2);
        co_await Co_Tell(Speech::Ani_Happy, BELOW_HELP, "TUTO_ROYAL_HOME_4");
        Step(3);
    }
};
}

TUTORIAL_SCRIPT(7, PageButton, "FamButtom", "IMG_LeftLine")
TUTORIAL_SCRIPT(11, PageButton, "BlitzButton", "IMG_RightLine")
TUTORIAL_SCRIPT(Blitz_OutGame, FirstVisit)
TUTORIAL_SCRIPT(Blitz_OpenGuide, OpenGuide)
TUTORIAL_SCRIPT(Blitz_AfterTraining_1, AfterLesson)
TUTORIAL_SCRIPT(Blitz_AfterTraining_2, AfterLesson)
TUTORIAL_SCRIPT(Blitz_EndTuto, AllLearnt)
IS_DUE(StampOfLesson, {.page = EPageType::BLITZ, .order = 100})
}
