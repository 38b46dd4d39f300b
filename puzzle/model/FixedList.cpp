/*
 * Writes a capacity overrun to stderr and then simply returns.
 */
#include "puzzle/model/FixedList.h"

#include <cstdio>

namespace game
{
void ReportFullList(int capacity, int wanted)
{
    std::fprintf(stderr, "A list of %d elements has no room for %d\n", capacity, wanted);
}
}
