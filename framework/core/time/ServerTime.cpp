/*
 * Keeps a moment in UTC and shows it in the server's days. Calendar values are shifted by Zone(),
 * the server's lead over UTC: added on the way out, taken off on the way in. Both the clock and
 * the zone come from ServerClockPort, so calendar results depend on what that port reports at the
 * time of the call.
 */
#include "framework/core/time/ServerTime.h"

#include "framework/core/ports/ServerClockPort.h"

#include <cmath>

namespace game
{
using platform::DateTime;
using platform::TimeSpan;

namespace
{
TimeSpan Zone()
{
    return ServerClockPort::Current().AheadOfUtc();
}
}

ServerTime ServerTime::Now()
{
    return ServerClockPort::Current().Now();
}

double ServerTime::UnixMilliseconds() const
{
    return std::floor(_utc.UnixMilliseconds());
}

ServerTime ServerTime::FromUnixSeconds(double seconds)
{
    return FromUnixMilliseconds(seconds * 1000);
}

ServerTime ServerTime::FromUnixMilliseconds(double milliseconds)
{
    // A stamp that is not a number becomes the epoch; FromUnixSeconds is covered too, as NaN times
    // 1000 stays NaN.
    return UNIX_EPOCH + TimeSpan::FromMilliseconds(std::isnan(milliseconds) ? 0 : milliseconds);
}

ServerTime ServerTime::FromUtc(const DateTime& date)
{
    return ServerTime(date.WithKind(DateTime::Kind::UTC));
}

ServerTime ServerTime::FromCalendar(const DateTime& date)
{
    // With a server nine hours ahead, 09:00 on its calendar is stored as 00:00 UTC.
    return FromUtc(date) - Zone();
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

ServerTime ServerTime::FromCalendarStamp(double milliseconds)
{
    return FromUnixMilliseconds(milliseconds) - Zone();
}

double ServerTime::CalendarStamp() const
{
    return (*this + Zone()).UnixMilliseconds();
}

DateTime ServerTime::Calendar() const
{
    // The shifted value no longer tells UTC, so it must not keep that label.
    return (*this + Zone())._utc.WithKind(DateTime::Kind::UNSPECIFIED);
}

ServerTime ServerTime::Midnight(int daysLater) const
{
    // The time of day is read from the server's calendar but taken off the moment itself, so the
    // result is still UTC inside. At 15:30 server time it goes back 15 hours 30 minutes.
    return *this - Calendar().TimeOfDay() + TimeSpan::FromDays(daysLater);
}

std::string ServerTime::ToText(std::string_view pattern) const
{
    return Calendar().ToText(pattern);
}

ServerTime ServerTime::operator+(TimeSpan span) const
{
    // Subtracting a span comes through here as well, so Nearest bounds both directions.
    return ServerTime(DateTime::Nearest((TimeSpan{_utc.Ticks()} + span).ticks, DateTime::Kind::UTC));
}
}
