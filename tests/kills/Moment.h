#pragma once

#include <string_view>

namespace kills
{
// When the program is killed: so long after a step of the journey has begun, or at so many saves after that.
struct Moment
{
    std::string_view step;
    double seconds = 0;
    int saves = 0;
};
}
