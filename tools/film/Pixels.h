#pragma once

#include <cstdint>
#include <vector>

namespace film
{
// Four bytes a pixel as Cairo has them: multiplied by alpha, in the machine's byte order.
struct Pixels
{
    int width = 0;
    int height = 0;
    std::vector<uint32_t> values;
};
}
