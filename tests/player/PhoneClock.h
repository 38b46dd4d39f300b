#pragma once

#include "platform/data/DateTime.h"
#include "platform/time/Clock.h"

#include <algorithm>
#include <atomic>
#include <cstdlib>
#include <ctime>
#include <string>

namespace player
{
// Zones as the variable TZ names them, with their summer time.
constexpr const char* SEOUL = "KST-9";
constexpr const char* LONDON = "GMT0BST,M3.5.0/1,M10.5.0";
constexpr const char* NEW_YORK = "EST5EDT,M3.2.0,M11.1.0";
constexpr const char* HONOLULU = "HST10";

// The clock of a phone that lies somewhere on Earth, and that its owner may have set wrong. It goes on while
// a frame runs, as a real one does. `utcTicks` stays the true time, which the server has.
class PhoneClock final : public platform::ManualClock
{
public:
    PhoneClock()
    {
        SetZone(Variable("ZONE", SEOUL));
        Advance(std::atof(Variable("LATER", "0")) * 86'400); // days after noon of 2026-01-01 in UTC
    }

    double wrongBy = std::atof(Variable("WRONG", "0")); // the seconds that it is ahead
    void SetZone(const char* zone)
    {
        setenv("TZ", zone, 1);
        tzset();
    }
    void SetDate(std::string_view utc) { utcTicks = platform::DateTime::Parse(utc).value().Ticks(); }

    int64_t UtcTicks() const override { return utcTicks + Run() + static_cast<int64_t>(wrongBy * SECOND); }
    int64_t LocalOffset(int64_t utc) const override
    {
        const std::time_t seconds = (utc - platform::DateTime::UNIX_EPOCH.Ticks()) / SECOND;
        std::tm local{};
        localtime_r(&seconds, &local);
        return local.tm_gmtoff * SECOND;
    }
    double Seconds() const override { return seconds + static_cast<double>(Run()) / SECOND; }

private:
    static constexpr int64_t SECOND = platform::TimeSpan::TICKS_PER_SECOND;

    static const char* Variable(const char* name, const char* fallback)
    {
        const char* value = std::getenv(name);
        return value ? value : fallback;
    }

    // Each look at it takes 5 microseconds of the frame. One that is shorter than that begins where the last
    // has got to.
    int64_t Run() const
    {
        constexpr int64_t LOOK = 50;
        constexpr int64_t LONGEST = SECOND / 70;
        if (const int64_t passed = utcTicks - _frame.exchange(utcTicks); passed != 0)
        {
            const int64_t ahead = std::min(LOOK * _looks, LONGEST) - passed;
            _looks = passed > 0 && ahead > 0 ? (ahead + LOOK - 1) / LOOK : 0;
        }
        return std::min(LOOK * ++_looks, LONGEST);
    }

    mutable std::atomic<int64_t> _frame = 0;
    mutable std::atomic<int64_t> _looks = 0;
};
}
