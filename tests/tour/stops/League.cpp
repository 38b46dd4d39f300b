// What the player has reached in the league of games against others.
#include "framework/core/text/QELCommon.h"
#include "tests/tour/Visitor.h"
#include "versus/league/grades/PopupRoyalGradeUp.h"
#include "versus/page/guide/PopupRoyalGuide.h"

namespace tour
{
namespace
{
using game::PopupRoyalGradeUp;
using game::QELCommon::Hash;

constexpr int PAST_ALL_LOCKS = 31;

// Writes the lessons into his books as already done, so they don't start when he opens the page.
void SkipLessons(standin::Player& books)
{
    books.flags["TUTORIAL_CLEAR"] = "210,211,212,213";
}

void Grades(Visitor& visitor)
{
    visitor.Arrive(PAST_ALL_LOCKS).Tap("BlitzButton").Tap("BTN_GradeHelp");
    visitor.LookAt("PopupRoyalGradeGuide", "guide").Tap("BTN_exit").WaitForPopup("");
    // Held as std::string, not const char*, so that it can be joined to the picture's name and
    // goes into the hashtable as a string.
    for (const std::string grade : {"6", "17", "999"})
        visitor.LookBehindTheScenes("PopupRoyalGradeUp", "reached-" + grade,
                                    Hash(PopupRoyalGradeUp::KEY_GRADE, grade));
}

void Guide(Visitor& visitor)
{
    visitor.Arrive(PAST_ALL_LOCKS, SkipLessons).Tap("BlitzButton").Tap("BTN_Help");
    visitor.LookAt("PopupRoyalGuide", "1");
    for (int page = 2; page <= game::PopupRoyalGuide::GUIDE_MAX_COUNT; ++page)
    {
        visitor.player.Tap("BTN_Right");
        visitor.Look(std::to_string(page));
    }
    // The last page's button leads to the lesson, although his books say it is done. The stop ends
    // once it has begun.
    visitor.player.Tap("BTN_Go").AwaitTutorial();
}

// Comes first without the lessons, which leaves the boosts locked, then again with them marked as
// done.
void Boosts(Visitor& visitor)
{
    visitor.Arrive(PAST_ALL_LOCKS).Tap("BlitzButton");
    visitor.Look("locked");
    visitor.ComeBack(SkipLessons).Tap("BlitzButton");
    visitor.Look("none").Tap("BTN_ItemHelp");
    visitor.LookAt("PopupRoyalBoostGuide", "guide").Tap("BTN_exit").WaitForPopup("").Tap("BTN_BoostDraw");
    visitor.Look("drawn", 2);
}

const Stop BOOSTS("boosts", Boosts);
const Stop GRADES("grades", Grades);
const Stop GUIDE("versus-guide", Guide);
}
}
