/*
 * Holds the one set of service settings; if they can't be loaded, a default one with empty strings
 * serves.
 */
#include "services/ServiceSettings.h"

#include "framework/core/settings/SettingsResource.h"
#include "platform/scene/Global.h"

namespace game
{
ServiceSettings& ServiceSettings::Instance()
{
    static platform::Global<ServiceSettings> settings(
        [] { return LoadSettings<ServiceSettings>().value_or(ServiceSettings{}); });
    return *settings;
}
}
