#pragma once

#include "platform/time/Task.h"

#include <memory>

namespace game
{
// Lets a task wait for a callback:
//
//   AsyncWaiter waiter;
//   service.Login([=](bool) mutable { waiter.Signal(); });
//   co_await waiter.Wait();
//
// One signal ends one wait, also when it came first. Copies share the gate, so that a late callback
// does no harm.
class AsyncWaiter
{
public:
    void Signal() { *_wait = false; }
    platform::Task<> Wait() { return Poll(_wait); }

private:
    static platform::Task<> Poll(std::shared_ptr<bool> wait);

    std::shared_ptr<bool> _wait = std::make_shared<bool>(true);
};
}
