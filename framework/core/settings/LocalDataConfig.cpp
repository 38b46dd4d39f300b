/*
 * Keeps what LoadSettings gave in one shared optional and lends out a pointer into it, which
 * callers must not delete.
 */
#include "framework/core/settings/LocalDataConfig.h"

#include "framework/core/settings/SettingsResource.h"
#include "platform/scene/Global.h"

namespace game
{
const LocalDataConfig* LocalDataConfig::Instance()
{
    static platform::Global<std::optional<LocalDataConfig>> config(LoadSettings<LocalDataConfig>);
    return config->has_value() ? &**config : nullptr;
}
}
