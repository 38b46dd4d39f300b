/*
 * Writes the period of an event as text, and finds an event's latest season among all its rows in
 * the table.
 */
#include "events/EventPeriod.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/StringHelper.h"
#include "server/statics/Statics.h"

namespace game
{
std::string EventPeriod::Text(const Dates& dates)
{
    const auto part = [](std::string_view date, size_t number)
    {
        // Drops the time after the space and splits the rest at the hyphens: "0000-03-05 00:00:00"
        // gives "03" for MONTH and "05" for DAY. A date with too few parts gives "00".
        const auto parts = StringHelper::Split(date.substr(0, date.find(' ')), '-');
        return std::string(number < parts.size() ? parts[number] : "00");
    };
    constexpr size_t MONTH = 1;
    constexpr size_t DAY = 2;
    return ProjectExtensions::Locale("TEXT_EVENT_ATTEND_3", part(dates.start, MONTH), part(dates.start, DAY),
                                     part(dates.end, MONTH), part(dates.end, DAY));
}

EventController::Row EventPeriod::Latest(int eventId)
{
    const auto seasons = Statics::Instance().events.Where([eventId](const ServerStatics::Events& row)
                                                          { return row.event_id == eventId; });
    // Of two seasons with the same start the first in the list wins. An empty list gives its end,
    // which must not be dereferenced.
    const auto latest = std::ranges::max_element(seasons, {}, [](const EventController::Row& season)
                                                 { return season->StartDateTime(); });
    return latest == seasons.end() ? nullptr : *latest;
}

int EventPeriod::MinStageOfLatest(int eventId)
{
    const EventController::Row latest = Latest(eventId);
    return latest ? latest->min_stage : 0;
}
}
