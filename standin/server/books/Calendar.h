#pragma once

#include "server/statics/events/Events.h"
#include "standin/server/books/Moment.h"
#include "standin/server/books/Player.h"
#include "standin/server/books/Tables.h"

#include <optional>

// When events run. The table `events` tells their first time, and after how many days each comes again.
namespace standin::Calendar
{
using Event = game::ServerStatics::Events;

// `events` as it is sent at that moment: each with the dates of its turn that runs or comes next.
platform::JsonNode Table(const Tables& tables, const Moment& now);

// The event of that kind, until it has gone from the screen.
std::optional<Event> Find(const Tables& tables, const Moment& now, int eventId);
// Refuses the request if there is none.
Event Get(const Tables& tables, const Moment& now, int eventId);
// A date of its row, in the game's time zone.
platform::DateTime DateOf(std::string_view text);
// When it is played; after that it is only paid out.
Player::Period PeriodOf(const Event& event);
bool IsPlayed(const Event& event, const Moment& now);
}
