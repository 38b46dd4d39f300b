/*
 * Converts between moments, Unix milliseconds and the phone's calendar. The moment is held in UTC,
 * and the present clock is asked for the zone's offset at each conversion.
 */
#include "platform/time/PhoneTime.h"

#include "platform/time/Clock.h"

#include <cmath>

namespace platform
{
using Kind = DateTime::Kind;

PhoneTime PhoneTime::Now()
{
    return PhoneTime(DateTime::Nearest(Clock::Current().UtcTicks(), Kind::UTC));
}

PhoneTime PhoneTime::FromUnixMilliseconds(double milliseconds)
{
    return PhoneTime(DateTime::UNIX_EPOCH) + TimeSpan::FromMilliseconds(milliseconds);
}

// What the zone is ahead depends on the moment itself, in summer time.
PhoneTime PhoneTime::FromCalendar(const DateTime& date)
{
    const Clock& clock = Clock::Current();
    // The offset is wanted for a UTC moment, but only the local date is known. So the first offset
    // gives a moment close by, and the offset there counts: nine hours ahead, 12:00 leads to
    // 03:00.
    const int64_t nearby = date.Ticks() - clock.LocalOffset(date.Ticks());
    return PhoneTime(DateTime::Nearest(date.Ticks() - clock.LocalOffset(nearby), Kind::UTC));
}

DateTime PhoneTime::Calendar() const
{
    return DateTime::Nearest(_utc.Ticks() + Clock::Current().LocalOffset(_utc.Ticks()), Kind::LOCAL);
}

double PhoneTime::UnixMilliseconds() const
{
    return std::floor(_utc.UnixMilliseconds());
}

PhoneTime PhoneTime::operator+(TimeSpan span) const
{
    return PhoneTime(DateTime::Nearest((TimeSpan{_utc.Ticks()} + span).ticks, Kind::UTC));
}
}
