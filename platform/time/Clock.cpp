/*
 * Answers for Clock with the device's own time. UtcTicks follows the system clock and can jump
 * when that is set, while Seconds counts from the making of this object by the boot clock and does
 * not.
 */
#include "platform/time/Clock.h"

#include <chrono>
#include <ctime>

namespace platform
{
namespace
{
constexpr int64_t UNIX_EPOCH_TICKS = 621'355'968'000'000'000;

class DeviceClock : public Clock
{
public:
    int64_t UtcTicks() const override
    {
        const auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
        // A tick is 100 ns, so 1,000 ns since 1970 add 10 ticks.
        return UNIX_EPOCH_TICKS +
               std::chrono::duration_cast<std::chrono::nanoseconds>(sinceEpoch).count() / 100;
    }

    int64_t LocalOffset(int64_t utcTicks) const override
    {
        tzset(); // The phone may have travelled.
        const std::time_t seconds = (utcTicks - UNIX_EPOCH_TICKS) / TimeSpan::TICKS_PER_SECOND;
        std::tm local{};
        localtime_r(&seconds, &local);
        // The C library gives the offset in seconds east of UTC: nine hours ahead is 32,400, and
        // zones to the west are negative.
        return local.tm_gmtoff * TimeSpan::TICKS_PER_SECOND;
    }

    double Seconds() const override { return SinceBoot() - _start; }

private:
    // Unlike the standard's steady clock, this goes on while the device sleeps.
    static double SinceBoot()
    {
        timespec now{};
        clock_gettime(CLOCK_BOOTTIME, &now);
        return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) / 1e9;
    }

    double _start = SinceBoot();
};
}

double Clock::Now()
{
    return Current().Seconds();
}

ANSWERS(Clock, DeviceClock)
}
