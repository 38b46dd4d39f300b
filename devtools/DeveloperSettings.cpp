/*
 * Keeps one shared copy of the settings, with the struct's empty defaults if none could be loaded.
 */
#include "devtools/DeveloperSettings.h"

#include "framework/core/settings/SettingsResource.h"
#include "platform/scene/Global.h"

namespace game
{
DeveloperSettings& DeveloperSettings::Instance()
{
    static platform::Global<DeveloperSettings> settings(
        [] { return LoadSettings<DeveloperSettings>().value_or(DeveloperSettings{}); });
    return *settings;
}
}
