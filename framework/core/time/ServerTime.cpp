#include "framework/core/time/ServerTime.h"

#include "framework/core/ports/ServerClockPort.h"

#include <algorithm>
#include <cmath>

namespace game
{
using platform::DateTime;
using platform::TimeSpan;

namespace
{
TimeSpan SinceYearOne(const DateTime& date)
{
    return date - DateTime::MIN;
}

DateTime InCalendar(TimeSpan sinceYearOne, DateTime::Kind kind)
{
    const int64_t ticks = std::clamp(sinceYearOne.ticks, DateTime::MIN.Ticks(), DateTime::MAX.Ticks());
    return DateTime::FromTicks(ticks, kind);
}
}

ServerTime::ServerTime(TimeSpan sinceYearOne) : _utc(InCalendar(sinceYearOne, DateTime::Kind::UTC)) {}

ServerTime ServerTime::Now()
{
    return ServerClockPort::Current().Now();
}

ServerTime ServerTime::FromUnixSeconds(double seconds)
{
    return FromUnixMilliseconds(seconds * 1000);
}

ServerTime ServerTime::FromUnixMilliseconds(double milliseconds)
{
    const double known = std::isnan(milliseconds) ? 0 : milliseconds;
    return ServerTime(SinceYearOne(DateTime::UNIX_EPOCH) + TimeSpan::FromMilliseconds(known));
}

ServerTime ServerTime::FromUtc(const DateTime& date)
{
    return ServerTime(SinceYearOne(date));
}

ServerTime ServerTime::FromCalendar(const DateTime& date)
{
    return ServerTime(SinceYearOne(date) - ServerClockPort::Current().AheadOfUtc());
}

std::optional<ServerTime> ServerTime::Parse(std::string_view date)
{
    const std::optional<DateTime> parsed = DateTime::Parse(date);
    if (!parsed)
        return std::nullopt;
    return parsed->GetKind() == DateTime::Kind::UTC ? FromUtc(*parsed) : FromCalendar(*parsed);
}

std::optional<ServerTime> ServerTime::ParseUtc(std::string_view date)
{
    const std::optional<DateTime> parsed = DateTime::Parse(date);
    return parsed ? std::optional(FromUtc(*parsed)) : std::nullopt;
}

DateTime ServerTime::Calendar() const
{
    return InCalendar(SinceYearOne(_utc) + ServerClockPort::Current().AheadOfUtc(),
                      DateTime::Kind::UNSPECIFIED);
}

ServerTime ServerTime::Midnight(int daysLater) const
{
    return *this - Calendar().TimeOfDay() + TimeSpan::FromDays(daysLater);
}

std::string ServerTime::ToText(std::string_view pattern) const
{
    return Calendar().ToText(pattern);
}

ServerTime ServerTime::operator+(TimeSpan span) const
{
    return ServerTime(SinceYearOne(_utc) + span);
}
}
