#pragma once

#include "platform/time/Task.h"

#include <limits>
#include <memory>

namespace game
{
// The gate behind an Answer, which is what callers use. One signal ends one wait, also when it came first.
// Copies share the gate, so that a late signal does no harm.
class AsyncWaiter
{
public:
    static constexpr double ENDLESS = std::numeric_limits<double>::infinity();

    void Signal() { *_wait = false; }
    // False if the signal hasn't come within so many seconds of the game's running.
    platform::Task<bool> Wait(double patience) const { return Poll(_wait, patience); }

private:
    static platform::Task<bool> Poll(std::shared_ptr<bool> wait, double patience);

    std::shared_ptr<bool> _wait = std::make_shared<bool>(true);
};
}
