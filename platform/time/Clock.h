#pragma once

#include "platform/data/TimeSpan.h"
#include "platform/device/Port.h"

namespace platform
{
// What the device says about the time. Everything that is not frame time comes from here,
// so that tests and fast headless runs can put their own clock in its place.
class Clock : public Port<Clock>
{
public:
    // 100 ns steps since the first moment of the year 1.
    virtual int64_t UtcTicks() const = 0;
    // What local time is ahead of UTC at that moment, in the same steps.
    virtual int64_t LocalOffset(int64_t utcTicks) const = 0;
    // Seconds that pass evenly, never set back.
    virtual double Seconds() const = 0;
    static double Now(); // The present clock's seconds.
};

// Stands still until it is moved.
class ManualClock : public Clock
{
public:
    // Begins at noon of 2026-01-01, nine hours behind local time.
    int64_t utcTicks = 639'028'656'000'000'000;
    int64_t localOffset = 9 * 3600 * TimeSpan::TICKS_PER_SECOND;
    double seconds = 0;

    void Advance(double time)
    {
        seconds += time;
        utcTicks += static_cast<int64_t>(time * TimeSpan::TICKS_PER_SECOND);
    }

    int64_t UtcTicks() const override { return utcTicks; }
    int64_t LocalOffset(int64_t) const override { return localOffset; }
    double Seconds() const override { return seconds; }
};
}
