#pragma once

#include "platform/data/TimeSpan.h"

#include <optional>
#include <string>
#include <string_view>

namespace platform
{
// A calendar date and time of day in steps of 100 ns, from year 1 to 9999. What would lie outside
// throws std::out_of_range. The kind is a label: nothing converts by it, compares it or counts it.
// What time it is, and by whose clock, tell PhoneTime, RunningTime and the server's time.
class DateTime
{
public:
    enum class Kind : uint8_t
    {
        UNSPECIFIED,
        UTC,
        LOCAL,
    };
    static const DateTime MIN;
    static const DateTime MAX;
    static const DateTime UNIX_EPOCH; // Its kind is unspecified.

    constexpr DateTime() = default; // The same as MIN.
    DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, int millisecond = 0,
             Kind kind = Kind::UNSPECIFIED);
    // 100 ns steps since the first moment of the year 1.
    static DateTime FromTicks(int64_t ticks, Kind kind = Kind::UNSPECIFIED);
    // Beyond the calendar it gives the first or last moment.
    static DateTime Nearest(int64_t ticks, Kind kind);
    static DateTime FromUnixSeconds(double seconds, Kind kind = Kind::UNSPECIFIED);
    static DateTime FromUnixMilliseconds(double milliseconds, Kind kind = Kind::UNSPECIFIED);

    int64_t Ticks() const { return _ticks; }
    Kind GetKind() const { return _kind; }
    DateTime WithKind(Kind kind) const { return {_ticks, kind}; }

    int Year() const;
    int Month() const;
    int Day() const;
    int Hour() const { return TimeOfDay().Hours(); }
    int Minute() const { return TimeOfDay().Minutes(); }
    int Second() const { return TimeOfDay().Seconds(); }
    int Millisecond() const { return TimeOfDay().Milliseconds(); }
    int DayOfWeek() const; // 0 is Sunday
    DateTime Date() const { return {_ticks - TimeOfDay().ticks, _kind}; }
    TimeSpan TimeOfDay() const { return {_ticks % TimeSpan::TICKS_PER_DAY}; }

    double UnixSeconds() const { return (*this - UNIX_EPOCH).TotalSeconds(); }
    double UnixMilliseconds() const { return (*this - UNIX_EPOCH).TotalMilliseconds(); }

    DateTime operator+(TimeSpan span) const;
    DateTime operator-(TimeSpan span) const { return *this + -span; }
    TimeSpan operator-(DateTime other) const { return {_ticks - other._ticks}; }
    auto operator<=>(const DateTime& other) const { return _ticks <=> other._ticks; }
    bool operator==(const DateTime& other) const { return _ticks == other._ticks; }

    // In patterns yyyy yy MM M dd d HH H mm m ss s and f to fffffff stand for the parts; all else,
    // and what is in single quotes, stands for itself.
    std::string ToText(std::string_view pattern = "yyyy-MM-dd HH:mm:ss") const;
    static std::optional<DateTime> ParseExact(std::string_view text, std::string_view pattern);
    // Takes 2021-3-5, 2021/03/05 10:00, 2021-03-05T10:00:00.123Z and the like. A text that names its
    // offset from UTC gives the time in UTC.
    static std::optional<DateTime> Parse(std::string_view text);

private:
    constexpr DateTime(int64_t ticks, Kind kind) : _ticks(ticks), _kind(kind) {}

    int64_t _ticks = 0;
    Kind _kind = Kind::UNSPECIFIED;
};

inline constexpr DateTime DateTime::MIN{};
inline constexpr DateTime DateTime::MAX{3'155'378'975'999'999'999, Kind::UNSPECIFIED};
inline constexpr DateTime DateTime::UNIX_EPOCH{621'355'968'000'000'000, Kind::UNSPECIFIED};
}
