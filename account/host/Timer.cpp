/*
 * Sets an end time on the platform's clock and compares the clock with it.
 */
#include "account/host/Timer.h"

#include "platform/time/Clock.h"

namespace game::QelAccount
{
namespace
{
constexpr int POLL = 33;
constexpr int SECOND = 1000;
}

void Timer::Start()
{
    // 500 ms becomes 16 polls, 528 ms.
    const int length = _milliseconds > SECOND ? _milliseconds : (_milliseconds + POLL - 1) / POLL * POLL;
    _end = platform::Clock::Current().Seconds() + static_cast<double>(length) / SECOND;
}

bool Timer::IsWaiting() const
{
    return platform::Clock::Current().Seconds() < _end;
}
}
