// What games against others ask of their lessons.
#include "framework/ui/popups/PopupManager.h"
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
    int GetClearRoyalTutoID() const override
    {
        const int id = Tutorials().GetClearRoyalTutoID();
        return TutorialManager::IsRoyalInGameTutorial(id) ? id : 0;
    }
    void ShowLessons() override { PopupManager::Instance().ShowUnlessOpen<PopupTutorial>(); }
    void SetNextLesson(int id) override { Tutorials().tutoStartRoyalGuide = id; }
    void StartFollowUp(int id) override
    {
        constexpr std::array FOLLOW_UPS{19, 21, 22, 20};
        if (id >= FIRST && id <= LAST_REQUIRED)
            Tutorials().StartTutoWithID(TutorialManager::StartType::RoyalEndTuto, FOLLOW_UPS[id - FIRST]);
    }
};
}

ANSWERS(LessonPort, VersusLessons)
}
