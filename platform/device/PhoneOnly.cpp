// What only phones have.
#include "platform/device/InstalledApps.h"
#include "platform/device/TouchKeyboard.h"

namespace platform
{
ANSWERS(InstalledApps, InstalledApps)
ANSWERS(TouchKeyboard, TouchKeyboard)
}
