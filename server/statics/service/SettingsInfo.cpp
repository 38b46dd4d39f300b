/*
 * Picks the settings row that fits this client's version and lists the default country; the
 * table's order decides between several.
 */
#include "server/statics/service/SettingsInfo.h"

#include "framework/core/text/QELCommon.h"
#include "framework/core/text/StringHelper.h"

namespace game::ServerStatics
{
namespace
{
bool IsForThisClient(const SettingsInfo& row)
{
    // Works on a copy without blanks, so that "US, KR" splits into "US" and "KR" and the
    // comparison finds the country.
    std::string countries = row.country_iso;
    std::erase(countries, ' ');
    return QELCommon::CompareVersion(row.ver) == row.chk &&
           std::ranges::count(StringHelper::Split(countries, ','), SettingsInfo::DEFAULT_COUNTRY_ISO) > 0;
}
}

RowPtr<SettingsInfo> SettingsInfoExtension::Get(const StaticTable<SettingsInfo>& table)
{
    return table.First(IsForThisClient);
}
}
