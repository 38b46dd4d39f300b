/*
 * Defines one tour stop that opens the menu with an account, pictures it before and after
 * DROP_Cutscene is tapped, then shows a popup no tap leads to.
 */
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
const Stop DEVELOPER_MENU("developer-menu",
                          [](Visitor& visitor)
                          {
                              visitor.ArriveWithAccount().Tap("BTN_Menu").WaitFor("BTN_GotoStage").Wait(0.5);
                              visitor.Look("open").Tap("DROP_Cutscene").Wait(0.3);
                              visitor.Look("scenes").Tap("DROP_Cutscene");
                              visitor.LookBehindTheScenes("PopupPlumoTest", "friends");
                          });
}
}
