/*
 * Hands out one shared set of popup settings: what the loader yields, or the field defaults if it
 * yields nothing.
 */
#include "framework/ui/popups/QelPopupManagerSpec.h"

#include "framework/core/settings/SettingsResource.h"
#include "platform/scene/Global.h"

namespace game
{
const QelPopupManagerSpec& QelPopupManagerSpec::Instance()
{
    static platform::Global<QelPopupManagerSpec> spec(
        [] { return LoadSettings<QelPopupManagerSpec>().value_or(QelPopupManagerSpec{}); });
    return *spec;
}
}
