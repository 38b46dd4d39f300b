#include "framework/core/settings/QelPaymentSettings.h"

#include "framework/core/settings/SettingsResource.h"

namespace game
{
QelPaymentSettings& QelPaymentSettings::Instance()
{
    static QelPaymentSettings settings = LoadSettings<QelPaymentSettings>().value_or(QelPaymentSettings{});
    return settings;
}
}
