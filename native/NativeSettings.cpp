/*
 * Creates the shared settings from their resource; if that yields nothing, both names stay empty.
 */
#include "native/NativeSettings.h"

#include "framework/core/settings/SettingsResource.h"
#include "platform/scene/Global.h"

namespace game
{
NativeSettings& NativeSettings::Instance()
{
    static platform::Global<NativeSettings> instance(
        [] { return LoadSettings<NativeSettings>().value_or(NativeSettings{}); });
    return *instance;
}
}
