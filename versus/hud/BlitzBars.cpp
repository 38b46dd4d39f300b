/*
 * Keeps the shared set of bars in a static that is set up on the first call.
 */
#include "versus/hud/BlitzBars.h"

#include "platform/scene/Global.h"
#include "versus/hud/IGBlitzAlertUI.h"
#include "versus/hud/IGBlitzBottomUI.h"
#include "versus/hud/IGBlitzTopUI.h"

namespace game
{
BlitzBars& BlitzBars::Instance()
{
    static platform::Global<BlitzBars> instance;
    return *instance;
}
}
