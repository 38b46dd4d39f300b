#pragma once

#include "platform/time/Clock.h"

namespace platform
{
// A moment by a clock that nobody can set, and that goes on while the phone sleeps: for pauses, time-outs and
// ages. It begins anew with each start of the program, so none is kept in a file.
class RunningTime
{
public:
    static RunningTime Now() { return RunningTime(TimeSpan::FromSeconds(Clock::Current().Seconds())); }
    // How long ago it was.
    TimeSpan Age() const { return Now() - *this; }

    RunningTime operator+(TimeSpan span) const { return RunningTime(_sinceStart + span); }
    RunningTime operator-(TimeSpan span) const { return RunningTime(_sinceStart - span); }
    TimeSpan operator-(RunningTime other) const { return _sinceStart - other._sinceStart; }
    auto operator<=>(const RunningTime&) const = default;

private:
    explicit RunningTime(TimeSpan sinceStart) : _sinceStart(sinceStart) {}

    TimeSpan _sinceStart;
};
}
