#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
void Pages(Visitor& visitor)
{
    visitor.Arrive();
    visitor.Look("home").Tap("BlitzButton");
    visitor.Look("versus").Tap("FamButtom");
    visitor.Look("guild").Tap("HomeButton").Wait(1).PressBack();
    visitor.LookAt("PopupAppExit", "exit");
}

const Stop PAGES("page", Pages);
}
}
