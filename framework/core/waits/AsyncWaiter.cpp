/*
 * Waits for a shared flag to be cleared by polling it until the patience runs out.
 */
#include "framework/core/waits/AsyncWaiter.h"

#include "platform/time/Time.h"

namespace game
{
constexpr int POLL_MILLISECONDS = 33;

// Taking the pointer by value keeps the flag alive while the task is suspended, even if the waiter
// is gone.
platform::Task<bool> AsyncWaiter::Poll(std::shared_ptr<bool> wait, double patience)
{
    const double end = platform::Time::UnscaledNow() + patience;
    while (*wait && platform::Time::UnscaledNow() < end)
        co_await platform::Delay(POLL_MILLISECONDS);
    // Reads the outcome and closes the gate again in one step, so the next wait needs a new
    // signal.
    co_return !std::exchange(*wait, true);
}
}
