/*
 * Ends a wait whose Ready throws by keeping the error, and fixes a Delay's end at construction:
 * 250 milliseconds add 0.25 seconds.
 */
#include "platform/time/Wait.h"

#include "platform/time/Clock.h"

namespace platform
{
bool Wait::IsOver() noexcept
{
    try
    {
        return Ready();
    }
    catch (...)
    {
        _error = std::current_exception();
        return true;
    }
}

Delay::Delay(int milliseconds) : _due(Clock::Current().Seconds() + milliseconds / 1000.0) {}

bool Delay::Ready()
{
    return Clock::Current().Seconds() >= _due;
}
}
