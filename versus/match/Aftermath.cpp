#include "versus/match/Aftermath.h"

#include "platform/scene/Global.h"

namespace game
{
Aftermath& Aftermath::Instance()
{
    static platform::SessionGlobal<Aftermath> instance;
    return *instance;
}
}
