#pragma once

#include "platform/time/Clock.h"
#include "platform/time/Time.h"

namespace game
{
// How long one kind of work may take in each frame. What has begun is finished, so a frame gets at
// least one piece done.
class FrameBudget
{
public:
    explicit FrameBudget(double seconds) : _seconds(seconds) {}

    bool HasTime() const { return _frame != platform::Time::Frame() || _spent < _seconds; }

    template <class Work>
    void Spend(Work work)
    {
        if (_frame != platform::Time::Frame())
            _spent = 0;
        _frame = platform::Time::Frame();
        const double start = platform::Clock::Current().Seconds();
        work();
        _spent += platform::Clock::Current().Seconds() - start;
    }

private:
    double _seconds;
    int32_t _frame = -1; // The frame of the last work.
    double _spent = 0;
};
}
