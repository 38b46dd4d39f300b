/*
 * Tells frames and the beacon from other requests, and turns a recorded request into a fault that
 * hits its like in the next run.
 */
#include "tests/journeys/endurance/Requests.h"

#include "app/startup/Context.h"

#include <algorithm>

using standin::Fault;
using standin::Visit;

bool Requests::IsFrame(const Visit& request)
{
    return request.path == Visit::ROOMS;
}

bool Requests::IsBeacon(const Visit& request)
{
    constexpr std::string_view ADDRESS = game::QelApplication::Context::DEFAULT_URL_FOOT_PRINT;
    // Every text ends with an empty one, so an empty path must be ruled out first.
    return !request.path.empty() && ADDRESS.ends_with(request.path);
}

Fault Requests::Aimed(Fault fault, std::span<const Visit> requests, size_t at)
{
    if (IsFrame(requests[at]))
    {
        fault.call = requests[at].calls.at(0).name;
        return fault;
    }
    fault.call = requests[at].path;
    // The request itself counts too: for the paths /a, /b, /a and at 2, nth is 2.
    fault.nth = static_cast<int>(std::ranges::count_if(requests.first(at + 1), [&](const Visit& request)
                                                       { return request.path.starts_with(fault.call); }));
    if (IsBeacon(requests[at]))
        fault.times = Fault::ALWAYS;
    return fault;
}
