/*
 * Holds each visit against the waiting faults, which count down separately, and drops those that
 * are used up.
 */
#include "standin/server/wire/Faults.h"

#include <algorithm>

namespace standin
{
namespace
{
bool Concerns(const Fault& fault, const Visit& visit)
{
    return visit.path.starts_with(fault.call) ||
           std::ranges::count(visit.calls, fault.call, &Visit::Call::name) > 0;
}
}

std::optional<Fault> Faults::Take(const Visit& visit)
{
    std::optional<Fault> hit;
    for (Fault& fault : _waiting)
    {
        if (!Concerns(fault, visit))
            continue;
        // With nth 3, two matching visits pass and the third is hit.
        if (fault.nth > 1)
        {
            --fault.nth;
            continue;
        }
        if (!hit)
            hit = fault;
        // Each fault that is due loses one of its times, even if an earlier one is returned.
        if (fault.times != Fault::ALWAYS)
            --fault.times;
    }
    std::erase_if(_waiting, [](const Fault& fault) { return fault.times == 0; });
    return hit;
}
}
