/*
 * Matches a client against the version bounds, countries and markets that rows carry. Both sides
 * of a name comparison go through Normal, so the lists and the client's own fields may be spelled
 * differently and still meet.
 */
#include "server/statics/table/Audience.h"

#include "framework/core/settings/QelPaymentSettings.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "platform/data/Text.h"

namespace game::ServerStatics
{
namespace
{
// Drops blanks inside a name as well as around it: " one store" becomes "ONESTORE".
std::string Normal(std::string_view text)
{
    std::string upper = platform::ToUpper(text);
    std::erase(upper, ' ');
    return upper;
}

// "kr, US,us" gives {"KR", "US"}, since names that differ only in case or blanks fall together.
std::set<std::string> SetOf(std::string_view list)
{
    std::set<std::string> names;
    for (const std::string_view name : StringHelper::Split(list, ','))
        names.insert(Normal(name));
    return names;
}
}

Audience Audience::OfThisBuild()
{
    const bool isOneStore = QelPaymentSettings::Market() == QelPaymentSettings::MARKET::ONESTORE;
    return {.clientVersion = QELCommon::CLIENT_VERSION(),
            .country = "KR",
            .market = isOneStore ? "onestore" : "google"};
}

bool Audience::LivesIn(std::string_view countries) const
{
    return QelExtensionMethod::CheckCountry(SetOf(countries), Normal(country));
}

bool Audience::BuysIn(std::string_view markets) const
{
    return QelExtensionMethod::CheckMarket(SetOf(markets), Normal(market));
}

bool Audience::HasVersion(std::string_view lowest, std::string_view highest) const
{
    using QELCommon::ChangeVersionToFloat;
    // Both bounds belong to the range, so equal bounds admit exactly one version.
    const float version = ChangeVersionToFloat(clientVersion);
    return ChangeVersionToFloat(lowest) <= version && version <= ChangeVersionToFloat(highest);
}
}
