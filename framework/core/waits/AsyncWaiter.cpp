#include "framework/core/waits/AsyncWaiter.h"

namespace game
{
constexpr int POLL_MILLISECONDS = 33;

platform::Task<> AsyncWaiter::Poll(std::shared_ptr<bool> wait)
{
    while (*wait)
        co_await platform::Delay(POLL_MILLISECONDS);
    *wait = true;
}
}
