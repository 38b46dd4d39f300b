#pragma once

#include <chrono>
#include <thread>

// Repeats the step until the condition holds. It gives up after a minute of real time, which is more than a
// busy machine needs, and gives false then.
template <class Condition, class Step>
bool StepUntil(const Condition& condition, const Step& step)
{
    const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);
    while (!condition())
    {
        if (std::chrono::steady_clock::now() > end)
            return false;
        std::this_thread::sleep_for(std::chrono::microseconds(200));
        step();
    }
    return true;
}
