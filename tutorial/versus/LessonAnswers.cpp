// What games against others ask of their lessons.
#include "framework/ui/popups/PopupManager.h"
#include "shell/due/Due.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/versus/PopupTutorial.h"
#include "versus/ports/LessonPort.h"

namespace game
{
namespace
{
class VersusLessons final : public LessonPort
{
    static TutorialManager& Tutorials() { return TutorialManager::Instance(); }

    bool IsClearTutorial(int id) const override { return Tutorials().IsClearTutorial(id); }
    void ShowLessons() override { PopupManager::Instance().ShowUnlessOpen<PopupTutorial>(); }
    void SetNextLesson(int id) override { Tutorials().tutoStartRoyalGuide = id; }
};

// Some lessons are followed by a look at the page itself, and all by their stamp in the list.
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
        constexpr std::array FOLLOW_UPS{19, 21, 22, 20}; // Scripts of PageTours.cpp, by lesson.
        TutorialManager::Instance().StartTutoWithID(TutorialManager::StartType::RoyalEndTuto,
                                                    FOLLOW_UPS[LastLesson() - LessonPort::FIRST]);
        co_return;
    }
};
}

ANSWERS(LessonPort, VersusLessons)
IS_DUE(StampOfLesson, {.page = EPageType::BLITZ, .order = 100})
}
