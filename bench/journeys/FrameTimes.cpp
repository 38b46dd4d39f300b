/*
 * Sorts times into a histogram of 2000 steps of 0.01 ms, from which percentiles and counts are
 * read; the last step takes everything from 19.99 ms up, while the longest time is kept exactly.
 */
#include "bench/journeys/FrameTimes.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace
{
constexpr double STEP_MS = 0.01;
}

void FrameTimes::Add(double ms)
{
    ++_steps[std::min(static_cast<size_t>(ms / STEP_MS), _steps.size() - 1)];
    ++_count;
    _sum += ms;
    _longest = std::max(_longest, ms);
}

double FrameTimes::Percentile(double share) const
{
    size_t step = 0;
    // Ends one past the step that reaches the share, so the answer is that step's upper edge.
    for (int count = 0; count < share * _count; ++step)
        count += _steps[step];
    return static_cast<double>(step) * STEP_MS;
}

int FrameTimes::Over(double ms) const
{
    return std::reduce(_steps.begin() + std::lround(ms / STEP_MS), _steps.end());
}
