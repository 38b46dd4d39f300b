#include "platform/time/PhoneTime.h"

#include "platform/time/Clock.h"

namespace platform
{
PhoneTime PhoneTime::Now()
{
    return PhoneTime(DateTime::FromTicks(Clock::Current().UtcTicks(), DateTime::Kind::UTC));
}

PhoneTime PhoneTime::FromUnixMilliseconds(double milliseconds)
{
    return PhoneTime(DateTime::FromUnixMilliseconds(milliseconds, DateTime::Kind::UTC));
}

DateTime PhoneTime::Calendar() const
{
    const int64_t utc = _utc.Ticks();
    return DateTime::FromTicks(utc + Clock::Current().LocalOffset(utc), DateTime::Kind::LOCAL);
}
}
