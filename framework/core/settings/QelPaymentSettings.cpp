/*
 * Keeps one shared object of the payment settings, filled from the resource, or GOOGLE and KR
 * without it.
 */
#include "framework/core/settings/QelPaymentSettings.h"

#include "framework/core/settings/SettingsResource.h"
#include "platform/scene/Global.h"

namespace game
{
QelPaymentSettings& QelPaymentSettings::Instance()
{
    static platform::Global<QelPaymentSettings> settings(
        [] { return LoadSettings<QelPaymentSettings>().value_or(QelPaymentSettings{}); });
    return *settings;
}
}
