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
        return UNIX_EPOCH_TICKS +
               std::chrono::duration_cast<std::chrono::nanoseconds>(sinceEpoch).count() / 100;
    }

    int64_t LocalOffset(int64_t utcTicks) const override
    {
        const std::time_t seconds = (utcTicks - UNIX_EPOCH_TICKS) / ManualClock::TICKS_PER_SECOND;
        std::tm local{};
        localtime_r(&seconds, &local);
        return local.tm_gmtoff * ManualClock::TICKS_PER_SECOND;
    }

    double Seconds() const override
    {
        const auto passed = std::chrono::steady_clock::now() - _start;
        return std::chrono::duration<double>(passed).count();
    }

private:
    std::chrono::steady_clock::time_point _start = std::chrono::steady_clock::now();
};
}

ANSWERS(Clock, DeviceClock)
}
