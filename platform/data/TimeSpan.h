/*
 * Keeps a length of time as a single signed count of ticks, from which everything else is derived.
 * The From functions pass a count and the ticks of its unit to one helper, the part getters divide
 * and take the remainder, and the Total getters divide as floating point.
 */
#pragma once

#include <compare>
#include <cstdint>

namespace platform
{
// A length of time in steps of 100 ns; may be negative. What doesn't fit becomes MIN or MAX.
struct TimeSpan
{
    static constexpr int64_t TICKS_PER_MILLISECOND = 10'000;
    static constexpr int64_t TICKS_PER_SECOND = 1000 * TICKS_PER_MILLISECOND;
    static constexpr int64_t TICKS_PER_MINUTE = 60 * TICKS_PER_SECOND;
    static constexpr int64_t TICKS_PER_HOUR = 60 * TICKS_PER_MINUTE;
    // 864,000,000,000 ticks, far more than 32 bits hold, hence int64_t throughout.
    static constexpr int64_t TICKS_PER_DAY = 24 * TICKS_PER_HOUR;
    // Only declared here, since a constant of the struct's own type needs the complete type; the
    // values follow below the struct.
    static const TimeSpan MIN;
    static const TimeSpan MAX;

    int64_t ticks = 0;

    static TimeSpan FromDays(double days) { return From(days, TICKS_PER_DAY); }
    static TimeSpan FromHours(double hours) { return From(hours, TICKS_PER_HOUR); }
    static TimeSpan FromMinutes(double minutes) { return From(minutes, TICKS_PER_MINUTE); }
    static TimeSpan FromSeconds(double seconds) { return From(seconds, TICKS_PER_SECOND); }
    static TimeSpan FromMilliseconds(double milliseconds)
    {
        return From(milliseconds, TICKS_PER_MILLISECOND);
    }

    // The parts of a written span: whole days, then hours up to 23, ... All carry the span's sign.
    int Days() const { return static_cast<int>(ticks / TICKS_PER_DAY); }
    // Division cuts towards zero and the remainder takes the sign of the ticks: -90 minutes give
    // -1 hour and -30 minutes, and 26 hours give 1 day and 2 hours.
    int Hours() const { return static_cast<int>(ticks / TICKS_PER_HOUR % 24); }
    int Minutes() const { return static_cast<int>(ticks / TICKS_PER_MINUTE % 60); }
    int Seconds() const { return static_cast<int>(ticks / TICKS_PER_SECOND % 60); }
    int Milliseconds() const { return static_cast<int>(ticks / TICKS_PER_MILLISECOND % 1000); }

    // The whole span in one unit.
    double TotalDays() const { return Total(TICKS_PER_DAY); }
    double TotalHours() const { return Total(TICKS_PER_HOUR); }
    double TotalMinutes() const { return Total(TICKS_PER_MINUTE); }
    double TotalSeconds() const { return Total(TICKS_PER_SECOND); }
    double TotalMilliseconds() const { return Total(TICKS_PER_MILLISECOND); }

    auto operator<=>(const TimeSpan&) const = default;
    TimeSpan operator+(TimeSpan other) const;
    TimeSpan operator-(TimeSpan other) const;
    // Subtracts from zero instead of negating the ticks, because -INT64_MIN doesn't fit into
    // int64_t.
    TimeSpan operator-() const { return TimeSpan{} - *this; }

private:
    static TimeSpan From(double count, int64_t unit);
    // Both sides become double first, or the fraction would be lost: 15,000,000 ticks are 1.5
    // seconds. Beyond 2^53 ticks the last digits are rounded.
    double Total(int64_t unit) const { return static_cast<double>(ticks) / static_cast<double>(unit); }
};

inline constexpr TimeSpan TimeSpan::MIN{INT64_MIN};
inline constexpr TimeSpan TimeSpan::MAX{INT64_MAX};
}
