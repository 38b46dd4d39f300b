/*
 * Holds the one set of maker settings; if they can't be loaded, a default one with empty hosts
 * serves.
 */
#include "services/MakerSettings.h"

#include "framework/core/settings/SettingsResource.h"
#include "platform/scene/Global.h"

namespace game
{
MakerSettings& MakerSettings::Instance()
{
    static platform::Global<MakerSettings> instance(
        [] { return LoadSettings<MakerSettings>().value_or(MakerSettings{}); });
    return *instance;
}
}
