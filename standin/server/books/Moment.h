#pragma once

#include "platform/data/DateTime.h"

#include <cstdint>
#include <string>

namespace standin
{
// The server's time while it answers one request.
struct Moment
{
    static constexpr int64_t SECOND = 1000;
    static constexpr int64_t MINUTE = 60 * SECOND;
    static constexpr int64_t HOUR = 60 * MINUTE;
    static constexpr int64_t DAY = 24 * HOUR;

    // The game has one time zone, wherever it is played. Events and days begin by it.
    static constexpr int64_t ZONE = 9 * HOUR;

    int64_t time = 0; // In milliseconds since 1970.

    // Days and weeks by the game's time, counted from 1970. Weeks begin on Monday.
    static int64_t DayOf(int64_t other) { return (other + ZONE) / DAY; }
    static int64_t StartOf(int64_t day) { return day * DAY - ZONE; }
    static int64_t WeekOf(int64_t other) { return (DayOf(other) + 3) / 7; }
    int64_t Today() const { return DayOf(time); }
    bool IsToday(int64_t other) const { return DayOf(other) == Today(); }
    static platform::DateTime Local(int64_t other) { return Utc(other + ZONE); }
    static platform::DateTime Utc(int64_t other)
    {
        return platform::DateTime::FromUnixMilliseconds(static_cast<double>(other));
    }
};
}
