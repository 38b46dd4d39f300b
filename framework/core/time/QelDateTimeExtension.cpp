/*
 * Converts dates to and from counts since 1970, and tests server times against each other or
 * against midnight. The stamps share Since1970, which divides ticks by the length of the unit; the
 * way back is left to DateTime. The midnight tests read the server's clock at each call, so their
 * answer for the same time can change as days pass.
 */
#include "framework/core/time/QelDateTimeExtension.h"

#include <algorithm>

namespace game
{
using platform::TimeSpan;

namespace
{
int64_t Since1970(const platform::DateTime& date, int64_t unit)
{
    // Drops the fraction towards zero: noon on 31 December 1969 is half a day before the epoch and
    // gives day 0, not -1.
    return (date - platform::DateTime::UNIX_EPOCH).ticks / unit;
}
}

int32_t QelDateTimeExtension::ToDateStamp(const DateTime& date, DateTime::Kind)
{
    return static_cast<int32_t>(Since1970(date, TimeSpan::TICKS_PER_DAY));
}

int32_t QelDateTimeExtension::ToSecondsStamp(const DateTime& date)
{
    return static_cast<int32_t>(Since1970(date, TimeSpan::TICKS_PER_SECOND));
}

int64_t QelDateTimeExtension::ToMilliSecondsStamp(const DateTime& date)
{
    return Since1970(date, TimeSpan::TICKS_PER_MILLISECOND);
}

platform::DateTime QelDateTimeExtension::ToSystemDateTimeFromSeconds(double seconds, DateTime::Kind kind)
{
    return DateTime::FromUnixSeconds(seconds, kind);
}

platform::DateTime QelDateTimeExtension::ToSystemDateTimeFromMilliSeconds(double milliseconds,
                                                                          DateTime::Kind kind)
{
    return DateTime::FromUnixMilliseconds(milliseconds, kind);
}

bool QelDateTimeExtension::IsSameDate(ServerTime time, ServerTime other)
{
    // Sorted first, so the order of the arguments doesn't matter and the difference is never
    // negative.
    const auto [earlier, later] = std::minmax(time, other);
    return later - earlier < TimeSpan::FromDays(1);
}

bool QelDateTimeExtension::IsAfterZeroTime(ServerTime time)
{
    return time >= ServerTime::Now().Midnight();
}

bool QelDateTimeExtension::IsYDAfterZeroTime(ServerTime time)
{
    // Holds for today and later times as well as for yesterday.
    return time >= ServerTime::Now().Midnight(-1);
}
}
