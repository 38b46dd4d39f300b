#pragma once

#include "platform/device/Port.h"
#include "puzzle/ports/TutorialPort.h"

namespace game
{
// The lessons for games against others, which nobody may play before he has been through them. Where there
// are none, everybody has. Those that run are TutorialPort's.
class LessonPort : public platform::Port<LessonPort>
{
public:
    static constexpr int FIRST = TutorialPort::VERSUS_LESSON;
    static constexpr int LAST_REQUIRED = TutorialPort::ADVANCED_LESSON;
    static constexpr int LAST = TutorialPort::KNOCK_OUT_LESSON;

    virtual bool IsClearTutorial(int id) const { return true; }
    // He has been through all that are required.
    bool CheckTutorial() const
    {
        for (int id = FIRST; id <= LAST_REQUIRED; ++id)
        {
            if (!IsClearTutorial(id))
                return false;
        }
        return true;
    }
    virtual void ShowLessons() {}         // The popup to choose one from.
    virtual void SetNextLesson(int id) {} // The one that the next practice match plays.
};
}
