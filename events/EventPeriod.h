#pragma once

#include "events/EventController.h"

#include <string>

namespace game::EventPeriod
{
// From its first day to its last, as "03.05 ~ 03.11"; zeros for no event.
std::string Text(const EventController::Row& event);
// The latest season of that event, be it running or not.
EventController::Row Latest(int eventId);
int MinStageOfLatest(int eventId); // from which the player is told of it
}
