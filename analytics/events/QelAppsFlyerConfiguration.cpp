/*
 * Loads the attribution settings when CreateObject first needs them and starts the kit with them;
 * without a settings file the fields stay empty.
 */
#include "analytics/events/QelAppsFlyerConfiguration.h"

#include "analytics/ports/AttributionKitPort.h"
#include "framework/core/settings/SettingsResource.h"
#include "platform/scene/Global.h"

namespace game
{
namespace
{
platform::Global<QelAppsFlyerConfiguration> configuration(
    [] { return LoadSettings<QelAppsFlyerConfiguration>().value_or(QelAppsFlyerConfiguration{}); });
}

const QelAppsFlyerConfiguration* QelAppsFlyerConfiguration::singleton()
{
    // Dereferencing would make the object, and CreateObject would then never start the kit, so
    // this asks first.
    return configuration.IsMade() ? &*configuration : nullptr;
}

void QelAppsFlyerConfiguration::CreateObject()
{
    if (!singleton())
        configuration->Init();
}

void QelAppsFlyerConfiguration::Init() const
{
    AttributionKitPort::Current().Start({.developerKey = DEV_KEY, .isDebug = true, .appId = PACK_NAME});
}
}
