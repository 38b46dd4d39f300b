#pragma once

#include "platform/time/Timers.h"

namespace game
{
// Calls once a second, until it is stopped or destroyed.
class Ticker
{
public:
    Ticker() = default;
    Ticker(const Ticker&) = delete;
    Ticker& operator=(const Ticker&) = delete;
    ~Ticker() { Stop(); }

    // The first call comes at once. False if it runs already.
    bool Start(const std::function<void()>& call)
    {
        if (IsRunning())
            return false;
        const auto link = std::make_shared<platform::Subscription::Link>();
        _ticks = platform::Subscription(link);
        platform::Timers::Every(1, link, call);
        call();
        return true;
    }
    void Stop() { _ticks.End(); }
    bool IsRunning() const { return _ticks.IsOpen(); }

private:
    platform::Subscription _ticks;
};
}
