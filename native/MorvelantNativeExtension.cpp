#include "native/MorvelantNativeExtension.h"

#include "platform/scene/Global.h"

namespace game
{
MorvelantNativeExtension& MorvelantNativeExtension::Instance()
{
    static platform::Global<MorvelantNativeExtension> instance;
    return *instance;
}
}
