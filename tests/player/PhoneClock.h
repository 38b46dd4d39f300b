#pragma once

#include "platform/time/Clock.h"

#include <atomic>
#include <cstdlib>
#include <ctime>
#include <string>

namespace player
{
// The clock of a phone that lies somewhere on Earth. It goes on while a frame runs, may be wrong, and knows
// summer time. `utcTicks` stays the true time, which the server has.
class PhoneClock final : public platform::ManualClock
{
public:
    PhoneClock()
    {
        if (const char* days = std::getenv("LATER")) // than noon of 2026-01-01 in UTC
            utcTicks += static_cast<int64_t>(std::atof(days) * 86'400 * SECOND);
    }

    std::string zone = std::getenv("ZONE") ? std::getenv("ZONE") : "KST-9";      // "GMT0BST,M3.5.0/1,M10.5.0"
    double wrongBy = std::getenv("WRONG") ? std::atof(std::getenv("WRONG")) : 0; // seconds that it is ahead

    int64_t UtcTicks() const override { return utcTicks + Run() + static_cast<int64_t>(wrongBy * SECOND); }
    int64_t LocalOffset(int64_t utc) const override
    {
        setenv("TZ", zone.c_str(), 1);
        tzset();
        const std::time_t seconds = (utc - EPOCH) / SECOND;
        std::tm local{};
        localtime_r(&seconds, &local);
        return local.tm_gmtoff * SECOND;
    }
    double Seconds() const override { return seconds + static_cast<double>(Run()) / SECOND; }

private:
    static constexpr int64_t SECOND = platform::TimeSpan::TICKS_PER_SECOND;
    static constexpr int64_t EPOCH = 621'355'968'000'000'000;

    // Each look at it takes 5 microseconds of the frame.
    int64_t Run() const
    {
        if (_frame.exchange(utcTicks) != utcTicks)
            _looks = 0;
        return std::min<int64_t>(50 * ++_looks, SECOND / 70);
    }

    mutable std::atomic<int64_t> _frame = 0;
    mutable std::atomic<int64_t> _looks = 0;
};
}
