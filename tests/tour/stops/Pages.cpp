#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
void Pages(Visitor& visitor)
{
    visitor.Arrive();
    visitor.Look("home").Tap("NAVI_BLITZ");
    visitor.Look("versus").Tap("NAVI_FAMILY");
    visitor.Look("guild").Tap("NAVI_HOME").Wait(1).PressBack();
    visitor.LookAt("PopupAppExit", "exit");
}

const Stop PAGES("page", Pages);
}
}
