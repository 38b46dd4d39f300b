#pragma once

#include "platform/time/Clock.h"

// When the events of the server's calendar begin, end and leave the screen, in seconds from now.
namespace player::EventDates
{
double UntilGone(int eventId, const platform::ManualClock& clock);
// Until up to a minute before one of them. Each seed has another.
double UntilNearOne(const platform::ManualClock& clock, uint64_t seed);
}
