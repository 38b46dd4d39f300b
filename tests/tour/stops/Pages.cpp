/*
 * Looks at the home, versus and guild pages, at the question on pressing back at home, and at the
 * versus page once stage 31 has opened it.
 */
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
constexpr int PAST_ALL_LOCKS = 31;

void Pages(Visitor& visitor)
{
    visitor.Arrive();
    visitor.Look("home").Tap("BlitzButton");
    visitor.Look("versus").Tap("FamButtom");
    visitor.Look("guild").Tap("HomeButton").Wait(1).PressBack();
    visitor.LookAt("PopupAppExit", "exit");

    visitor.ComeBack([](standin::Player& books) { books.SkipTo(PAST_ALL_LOCKS); }).Tap("BlitzButton");
    visitor.Look("versus-open");
}

const Stop PAGES("page", Pages);
}
}
