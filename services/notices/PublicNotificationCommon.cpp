/*
 * Turns the texts of dates and versions into values that can be compared, with "max" as the upper
 * end.
 */
#include "services/notices/PublicNotificationCommon.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"

namespace game
{
using platform::DateTime;

std::string PublicNotificationCommon::RemoveJunkString(std::string_view text)
{
    std::string clean(text);
    std::erase_if(clean, [](char letter) { return letter == ' ' || letter == '\n'; });
    return clean;
}

// A text that can't be read becomes the earliest date.
DateTime PublicNotificationCommon::ParseDateTime(std::string_view text)
{
    return text == "max" ? DateTime::MAX : DateTime::Parse(text).value_or(DateTime::MIN);
}

// "1.2.3" becomes 1002003, three digits for each later part. Anything without exactly three parts
// gives 0, below the other versions.
int64_t PublicNotificationCommon::ParseVersion(std::string_view text)
{
    constexpr int64_t HIGHEST = 999'999'999;
    const std::string version = platform::ToLower(RemoveJunkString(text));
    if (version == "max")
        return HIGHEST;
    const std::vector<std::string_view> parts = StringHelper::Split(version, '.');
    if (parts.size() != 3)
        return 0;
    int64_t number = 0;
    for (const std::string_view part : parts)
        number = number * 1000 + QelExtensionMethod::ToInt(part);
    // "1000.0.0" would exceed "max", so it is cut to the same value.
    return std::min(number, HIGHEST);
}
}
