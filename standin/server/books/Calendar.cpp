/*
 * Works out when repeating events run by moving the dates of each `events` row forward. TurnOf
 * counts the turns that are over, and Dated shifts the row by that many intervals. Both Table,
 * which makes what is sent, and Find, by which requests are judged, go through this pair, so they
 * agree on the dates. The dates are local time; PeriodOf turns them into the milliseconds of the
 * books.
 */
#include "standin/server/books/Calendar.h"

#include "platform/data/Format.h"

using namespace platform;

namespace standin
{
namespace
{
// How often the event has run and gone.
int64_t TurnOf(const JsonNode& row, DateTime now)
{
    const int64_t interval = row["event_time"].Long() * TimeSpan::TICKS_PER_DAY;
    const int64_t gone = (now - Calendar::DateOf(row["ui_out"].Text())).ticks;
    // With an interval of 7 days and a `ui_out` on day 10, this gives 0 up to day 10, 1 from then
    // and 2 from day 17. An interval of 0 never repeats.
    return interval <= 0 || gone < 0 ? 0 : gone / interval + 1;
}

JsonNode Dated(const JsonNode& row, int64_t turn)
{
    JsonNode dated = row;
    const TimeSpan later = TimeSpan::FromDays(static_cast<double>(turn * row["event_time"].Long()));
    for (const char* column : {"start", "end", "ui_out"})
        dated.Set(column, (Calendar::DateOf(row[column].Text()) + later).ToText());
    // A season of 0 stays 0; any other goes up by one with each turn.
    if (const int64_t season = row["event_val1"].Long())
        dated.Set("event_val1", season + turn);
    return dated;
}
}

JsonNode Calendar::Table(const Tables& tables, const Moment& now)
{
    const JsonNode& table = tables.All()["events"];
    JsonNode rows = JsonNode::Array();
    int64_t version = table["version"].Long();
    for (const JsonNode& row : table["data"].Items())
    {
        const int64_t turn = TurnOf(row, now.Local(now.time));
        rows.Add(Dated(row, turn));
        // The version rises whenever an event enters a new turn: version 5 with turns 0, 2 and 1
        // gives 8.
        version += turn;
    }
    JsonNode dated = JsonNode::Object();
    dated.Set("version", version % INT32_MAX).Set("data", std::move(rows));
    return dated;
}

std::optional<Calendar::Event> Calendar::Find(const Tables& tables, const Moment& now, int eventId)
{
    const DateTime time = now.Local(now.time);
    for (const JsonNode& row : tables.All()["events"]["data"].Items())
    {
        Event event;
        event.DecodeFromJson(Dated(row, TurnOf(row, time)));
        // The start belongs to the event and `ui_out` doesn't. Between `end` and `ui_out` it is
        // still found, though IsPlayed is false by then.
        if (event.event_id == eventId && event.isEnabled() && DateOf(event.start) <= time &&
            time < DateOf(event.ui_out))
            return event;
    }
    return std::nullopt;
}

Calendar::Event Calendar::Get(const Tables& tables, const Moment& now, int eventId)
{
    std::optional<Event> event = Find(tables, now, eventId);
    Require(event.has_value(), Format("event {0} isn't running", eventId));
    return std::move(*event);
}

DateTime Calendar::DateOf(std::string_view text)
{
    // Throws if the text is no date.
    return DateTime::Parse(text).value();
}

Player::Period Calendar::PeriodOf(const Event& event)
{
    const auto time = [](std::string_view date)
    { return static_cast<int64_t>(DateOf(date).UnixMilliseconds()) - Moment::ZONE; };
    return {.from = time(event.start), .until = time(event.end)};
}

bool Calendar::IsPlayed(const Event& event, const Moment& now)
{
    return now.Local(now.time) < DateOf(event.end);
}
}
