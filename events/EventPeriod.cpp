#include "events/EventPeriod.h"

#include "framework/core/text/ProjectExtensions.h"
#include "server/statics/Statics.h"

namespace game
{
std::string EventPeriod::Text(const EventController::Row& event)
{
    const auto part = [&](const platform::DateTime& date, std::string_view pattern)
    { return event ? date.ToText(pattern) : "00"; };
    const platform::DateTime start = event ? event->StartDateTime() : platform::DateTime();
    const platform::DateTime end = event ? event->EndDateTime() : platform::DateTime();
    return ProjectExtensions::Locale("TEXT_EVENT_ATTEND_3", part(start, "MM"), part(start, "dd"),
                                     part(end, "MM"), part(end, "dd"));
}

EventController::Row EventPeriod::Latest(int eventId)
{
    const auto seasons = Statics::Instance().events.Where([eventId](const ServerStatics::Events& row)
                                                          { return row.event_id == eventId; });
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
