#pragma once

#include "standin/server/Fault.h"
#include "standin/server/Visit.h"

#include <span>

// The requests that the game has made while nothing went wrong, and how a fault hits one of them next time.
namespace Requests
{
bool IsFrame(const standin::Visit& request);
// It tells of every step of a start, and nobody waits for its answer.
bool IsBeacon(const standin::Visit& request);

// By its path: files and the beacon travel beside the calls, and may arrive before or after them. A room is
// never twice the same, so there it is the first frame of that name. Of the beacon it hits all.
standin::Fault Aimed(standin::Fault fault, std::span<const standin::Visit> requests, size_t at);
}
