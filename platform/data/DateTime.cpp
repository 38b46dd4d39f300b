#include "platform/data/DateTime.h"

#include <algorithm>
#include <chrono>
#include <stdexcept>

namespace platform
{
namespace
{
using namespace std::chrono;

constexpr sys_days FIRST_DAY = year(1) / 1 / 1;

sys_days DayOf(int64_t ticks)
{
    return FIRST_DAY + days(ticks / TimeSpan::TICKS_PER_DAY);
}

TimeSpan Saturated(bool overflown, int64_t sum, int64_t added)
{
    if (!overflown)
        return {sum};
    return added < 0 ? TimeSpan::MIN : TimeSpan::MAX;
}
}

TimeSpan TimeSpan::operator+(TimeSpan other) const
{
    int64_t sum = 0;
    const bool overflown = __builtin_add_overflow(ticks, other.ticks, &sum);
    return Saturated(overflown, sum, other.ticks);
}

TimeSpan TimeSpan::operator-(TimeSpan other) const
{
    int64_t difference = 0;
    const bool overflown = __builtin_sub_overflow(ticks, other.ticks, &difference);
    return Saturated(overflown, difference, other.ticks < 0 ? 1 : -1);
}

TimeSpan TimeSpan::From(double count, int64_t unit)
{
    // Whole units are counted apart, because a double can't hold all the digits of their ticks.
    const double whole = std::trunc(count);
    if (!(std::abs(whole) < static_cast<double>(INT64_MAX / unit)))
        return count < 0 ? MIN : MAX;
    return {static_cast<int64_t>(whole) * unit + std::llround((count - whole) * static_cast<double>(unit))};
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, int millisecond, Kind kind)
    : _kind(kind)
{
    const year_month_day date(std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)),
                              std::chrono::day(static_cast<unsigned>(day)));
    const auto isBelow = [](int value, int end) { return value >= 0 && value < end; };
    if (year < 1 || year > 9999 || !isBelow(month, 13) || !isBelow(day, 32) || !date.ok() ||
        !isBelow(hour, 24) || !isBelow(minute, 60) || !isBelow(second, 60) || !isBelow(millisecond, 1000))
        throw std::out_of_range("No such date or time of day");
    _ticks = (sys_days(date) - FIRST_DAY).count() * TimeSpan::TICKS_PER_DAY +
             hour * TimeSpan::TICKS_PER_HOUR + minute * TimeSpan::TICKS_PER_MINUTE +
             second * TimeSpan::TICKS_PER_SECOND + millisecond * TimeSpan::TICKS_PER_MILLISECOND;
}

DateTime DateTime::FromTicks(int64_t ticks, Kind kind)
{
    if (ticks < MIN._ticks || ticks > MAX._ticks)
        throw std::out_of_range("Date lies outside the years 1 to 9999");
    return {ticks, kind};
}

DateTime DateTime::Nearest(int64_t ticks, Kind kind)
{
    return {std::clamp(ticks, MIN._ticks, MAX._ticks), kind};
}

DateTime DateTime::FromUnixSeconds(double seconds, Kind kind)
{
    return UNIX_EPOCH.WithKind(kind) + TimeSpan::FromSeconds(seconds);
}

DateTime DateTime::FromUnixMilliseconds(double milliseconds, Kind kind)
{
    return UNIX_EPOCH.WithKind(kind) + TimeSpan::FromMilliseconds(milliseconds);
}

int DateTime::Year() const
{
    return static_cast<int>(year_month_day(DayOf(_ticks)).year());
}

int DateTime::Month() const
{
    return static_cast<int>(static_cast<unsigned>(year_month_day(DayOf(_ticks)).month()));
}

int DateTime::Day() const
{
    return static_cast<int>(static_cast<unsigned>(year_month_day(DayOf(_ticks)).day()));
}

int DateTime::DayOfWeek() const
{
    return static_cast<int>(weekday(DayOf(_ticks)).c_encoding());
}

DateTime DateTime::operator+(TimeSpan span) const
{
    return FromTicks((TimeSpan{_ticks} + span).ticks, _kind);
}
}
