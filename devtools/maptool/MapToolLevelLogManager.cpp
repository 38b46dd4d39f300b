/*
 * Gives every caller the same log object through a function-local static.
 */
#include "devtools/maptool/MapToolLevelLogManager.h"

#include "platform/scene/Global.h"

namespace game
{
MapToolLevelLogManager& MapToolLevelLogManager::Instance()
{
    static platform::Global<MapToolLevelLogManager> instance;
    return *instance;
}
}
