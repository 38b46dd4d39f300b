// What the player has reached in the league of games against others.
#include "framework/core/text/QELCommon.h"
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
using game::QELCommon::Hash;

constexpr int PAST_ALL_LOCKS = 31;

void Grades(Visitor& visitor)
{
    visitor.Arrive(PAST_ALL_LOCKS).Tap("BlitzButton").Tap("BTN_GradeHelp");
    visitor.LookAt("PopupRoyalGradeGuide", "guide").Tap("BTN_exit").WaitForPopup("");
    for (const std::string grade : {"6", "17", "999"})
        visitor.LookBehindTheScenes("PopupRoyalGradeUp", "reached-" + grade, Hash("Grade", grade));
}

const Stop GRADES("grades", Grades);
}
}
