#pragma once

#include "events/EventController.h"

#include <string>

namespace game::EventPeriod
{
// When an event begins and ends, as the table tells it; zeros for no event.
struct Dates
{
    std::string start = "0000-00-00 00:00:00";
    std::string end = "0000-00-00 00:00:00";
};

// From the first day to the last, as "03.05 ~ 03.11".
std::string Text(const Dates& dates);
// The latest season of that event, be it running or not.
EventController::Row Latest(int eventId);
int MinStageOfLatest(int eventId); // The stage from which the player is told of it.
}
