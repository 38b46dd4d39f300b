// What games against others ask of their lessons.
#include "framework/ui/popups/PopupManager.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/versus/PopupTutorial.h"
#include "versus/ports/LessonPort.h"

namespace game
{
namespace
{
// Keeps no state of its own, so its answers are those of TutorialManager at the time of the call.
class VersusLessons final : public LessonPort
{
    static TutorialManager& Tutorials() { return TutorialManager::Instance(); }

    bool IsClearTutorial(int id) const override { return Tutorials().IsClearTutorial(id); }
    void ShowLessons() override { PopupManager::Instance().ShowUnlessOpen<PopupTutorial>(); }
    // Only notes the id; no lesson is started here.
    void SetNextLesson(int id) override { Tutorials().tutoStartRoyalGuide = id; }
};
}

ANSWERS(LessonPort, VersusLessons)
}
