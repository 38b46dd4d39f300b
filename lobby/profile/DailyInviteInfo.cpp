/*
 * Turns a day's invitation count into text and back, and starts from zero on a new day.
 */
#include "lobby/profile/DailyInviteInfo.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "framework/core/time/QelDateTimeExtension.h"
#include "framework/core/time/ServerTime.h"
#include "platform/data/Format.h"

namespace game
{
std::string DailyInviteInfo::Serialize() const
{
    return platform::Format("{0}:{1}", Count, DayStamp);
}

DailyInviteInfo DailyInviteInfo::Deserialize(std::string_view text)
{
    const int64_t today = QelDateTimeExtension::ToDateStamp(ServerTime::Now().Calendar());
    const std::vector<std::string_view> parts = StringHelper::Split(text, ':');
    // Text without exactly two parts counts as nothing sent. On day 19001, "3:19000" gives a count
    // of 0 with the stamp 19001.
    const bool isToday = parts.size() == 2 && QelExtensionMethod::ToLong(parts[1]) == today;
    return {isToday ? QelExtensionMethod::ToInt(parts[0]) : 0, today};
}
}
