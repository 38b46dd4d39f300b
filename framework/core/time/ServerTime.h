#pragma once

#include "platform/data/DateTime.h"

#include <optional>
#include <string>
#include <string_view>

namespace game
{
// A moment by the server's clock, which decides what pays, limits, opens and ends. Its days begin when it is
// midnight where the server stands, wherever the phone is.
// What would lie outside the calendar stops at its ends, so an absurd stamp does no harm.
class ServerTime
{
public:
    static const ServerTime UNIX_EPOCH;

    constexpr ServerTime() = default; // Before all others. Now is this too until the player has logged in.
    static ServerTime Now();

    // ---- As the server writes it
    static ServerTime FromUnixSeconds(double seconds);
    static ServerTime FromUnixMilliseconds(double milliseconds);
    static ServerTime FromUtc(const platform::DateTime& date);
    static ServerTime FromCalendar(const platform::DateTime& date); // Takes a date of the server's days.
    // A date text of its days. One that names its offset from UTC is taken by that.
    static std::optional<ServerTime> Parse(std::string_view date);
    static std::optional<ServerTime> ParseUtc(std::string_view date);
    // Some stamps count to what the calendar shows, and so are ahead of those of UTC.
    static ServerTime FromCalendarStamp(double milliseconds);
    double CalendarStamp() const;

    double UnixSeconds() const { return _utc.UnixSeconds(); }
    double UnixMilliseconds() const; // Whole milliseconds, as the server and the device's files keep them.
    platform::DateTime Utc() const { return _utc; }

    // ---- In the server's days
    platform::DateTime Calendar() const;
    ServerTime Midnight(int daysLater = 0) const; // The midnight with which its day began, or a later one.
    bool IsSameDay(ServerTime other) const { return Midnight() == other.Midnight(); }
    std::string ToText(std::string_view pattern = "yyyy-MM-dd HH:mm:ss") const;

    ServerTime operator+(platform::TimeSpan span) const;
    ServerTime operator-(platform::TimeSpan span) const { return *this + -span; }
    platform::TimeSpan operator-(ServerTime other) const { return _utc - other._utc; }
    auto operator<=>(const ServerTime&) const = default;

private:
    constexpr explicit ServerTime(platform::DateTime utc) : _utc(utc) {}

    platform::DateTime _utc;
};

inline constexpr ServerTime ServerTime::UNIX_EPOCH{platform::DateTime::UNIX_EPOCH};
}
