#pragma once

#include <ctime>
#include <functional>

// The processor time that this thread takes for a frame. Other threads and programs don't add to it, nor
// does waiting for the disk; the room that a software driver clears for a new texture does.
inline double MillisecondsOf(const std::function<void()>& frame)
{
    const auto now = []
    {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
    };
    const double start = now();
    frame();
    return now() - start;
}
