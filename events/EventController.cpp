/*
 * Keeps the enabled rows of the events table and reads them anew for each question by event id.
 * The static questions go through the controller that QelAppController holds, and find no event
 * while there is none. Each renewal first reports those rows of the old list that have expired,
 * then takes the new list. FollowTables also notes the period in which the tables came, and
 * HasPresentTables compares that note with the period of now.
 */
#include "events/EventController.h"

#include "events/league/TopLeagueHelper.h"
#include "framework/core/controllers/QelAppController.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "server/statics/Statics.h"
#include "server/statics/ports/RunningEventsPort.h"

namespace game
{
namespace
{
struct RunningEvents final : RunningEventsPort
{
    bool IsEventRunning(int eventId) const override { return EventController::Running(eventId) != nullptr; }
    bool IsEndTopLeague() const override { return TopLeagueHelper::IsEndTopLeague(); }
};

void WarnOfEventsThatNeverRun()
{
    const auto isUnknown = [](const ServerStatics::Events& row)
    { return row.isEnabled() && !EEventID::IsValid(row.event_id); };
    for (const EventController::Row& row : Statics::Instance().events.Where(isUnknown))
    {
        platform::Log::Warning(
            platform::Format("The event {0} never runs: EEventID::IsValid doesn't know its event_id {1}",
                             row->id, row->event_id));
    }
}
}
ANSWERS(RunningEventsPort, RunningEvents)

EventController::Row EventController::Running(int eventId)
{
    auto* events = QelAppController::Instance().GetController<EventController>();
    return events ? events->GetEventByEventID(eventId) : nullptr;
}

bool EventController::IsPlaying(int eventId)
{
    const Row event = Running(eventId);
    return event && event->GetLeftTimeByEndTime().ticks > 0;
}

EventController::Rows EventController::GetEventsByEventID(int eventId)
{
    // Comes before the check of the id, so that expired events are reported whatever was asked.
    UpdateManualy();
    if (!EEventID::IsValid(eventId))
        return {};
    // A copy, since the rows of other events must stay in the member.
    Rows rows = _enabledEvents;
    std::erase_if(rows, [eventId](const Row& row) { return row->event_id != eventId; });
    return rows;
}

EventController::Row EventController::GetEventByEventID(int eventId)
{
    const Rows rows = GetEventsByEventID(eventId);
    return rows.empty() ? nullptr : rows.front();
}

void EventController::UpdateManualy()
{
    // Has to come before the new list, which would overwrite the rows that are still to be
    // reported.
    CheckExpire();
    _enabledEvents = ServerStatics::Events::GetEnabledEvents();
}

void EventController::CheckExpire()
{
    // They are taken out first, because a listener may ask for the running events.
    for (const Row& row : std::exchange(_enabledEvents, {}))
    {
        // If the rows were still in the member, a listener's question would lead back here and
        // send the same ones again, without end.
        if (row->isExpired())
            ExpiredEventHandler.Send({.campaign = row->campaign, .id = row->id});
    }
}

void EventController::SetTopLeagueSeason()
{
    if (const Row league = Statics::Instance().events.Find(TopLeagueHelper::EVENT_ID))
        TopLeagueHelper::SetSeason(*league);
}

// ---- Periods

std::string EventController::PresentPeriod()
{
    // The day comes first, then the id and the start of each enabled row. So a new day, an event
    // that begins and one that drops out each change the text.
    std::string period = ServerTime::Now().ToText("yyyy-MM-dd");
    for (const Row& event : ServerStatics::Events::GetEnabledEvents())
        period += platform::Format(" {0}/{1}", event->id, event->strStart());
    return period;
}

void EventController::FollowTables()
{
    auto* events = QelAppController::Instance().GetController<EventController>();
    if (!events)
        return;
    WarnOfEventsThatNeverRun();
    events->SetTopLeagueSeason();
    events->UpdateManualy();
    // Until this is first set the note is empty and matches no period, because a period has at
    // least its day.
    events->_periodOfTables = PresentPeriod();
}

bool EventController::HasPresentTables()
{
    const auto* events = QelAppController::Instance().GetController<EventController>();
    return !events || events->_periodOfTables == PresentPeriod();
}
}
