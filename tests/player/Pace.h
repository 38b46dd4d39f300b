#pragma once

#include "tests/player/Machine.h"

#include <cstdio>
#include <cstdlib>
#include <random>

namespace player
{
// How long the frames of a phone take. With PACE=67 in the environment each lasts as many milliseconds, and
// with PACE=5-250 any time between these two.
class Pace
{
public:
    Pace()
    {
        const char* pace = std::getenv("PACE");
        if (!pace)
            return;
        double shortest = 0;
        double longest = 0;
        if (std::sscanf(pace, "%lf-%lf", &shortest, &longest) < 2)
            longest = shortest;
        _length = std::uniform_real_distribution(shortest / 1000, longest / 1000);
    }

    double Next() { return _length(_chance); }

private:
    std::uniform_real_distribution<> _length{Machine::FRAME, Machine::FRAME};
    std::mt19937 _chance{1};
};
}
