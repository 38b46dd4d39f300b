#include "tools/tables/Events.h"

#include "platform/data/DateTime.h"
#include "server/statics/events/AttendRewardS2.h"
#include "server/statics/events/EEventID.h"
#include "server/statics/events/EventReward.h"
#include "server/statics/events/Events.h"

#include <set>

namespace tables
{
using game::EEventID;
using game::ServerStatics::AttendRewardS2;
using game::ServerStatics::EventReward;
using game::ServerStatics::Events;
using platform::DateTime;

namespace
{
constexpr int DAYS_OF_GIFTS = 7;
constexpr int GIFTS_OF_CELEBRITY = 4; // Her popup has a picture for each.

template <class Row>
std::vector<Row> RowsOf(const TableBook& book, std::string_view table)
{
    std::vector<Row> rows;
    for (const platform::JsonNode& node : book.RowsOf(table).Items())
        rows.emplace_back().DecodeFromJson(node);
    return rows;
}

std::string FaultOfDates(const Events& event)
{
    const auto start = DateTime::Parse(event.start);
    const auto end = DateTime::Parse(event.end);
    return start < end && end <= DateTime::Parse(event.ui_out)
               ? ""
               : "an event ends after its start, and its icon goes then or later";
}

// Who has had the gift of one day waits for that of the next.
std::string FaultOfDays(const TableBook& book)
{
    std::set<int> days;
    for (const auto& gift : RowsOf<AttendRewardS2>(book, "attend_reward_s2"))
        if (gift.attend_type == EEventID::EVENT_ATTEND && !gift.card_item_ids.empty())
            days.insert(gift.attend_group);
    for (int day = 1; day <= DAYS_OF_GIFTS; ++day)
        if (!days.contains(day))
            return "this event runs, but attend_reward_s2 has no gift for its day " + std::to_string(day);
    return {};
}

std::string FaultOfGifts(const Events& event, const TableBook& book)
{
    if (event.event_id == EEventID::EVENT_ATTEND)
        return FaultOfDays(book);
    const auto rewards = RowsOf<EventReward>(book, "event_reward");
    const auto count = std::ranges::count(rewards, event.event_id, &EventReward::event_id);
    if (event.event_id == EEventID::TOVELA_STAGE && count != GIFTS_OF_CELEBRITY)
        return "this event runs with " + std::to_string(GIFTS_OF_CELEBRITY) +
               " gifts, but event_reward has " + std::to_string(count);
    return {};
}
}

void CheckEvents(const TableBook& book)
{
    for (const platform::JsonNode& row : book.RowsOf("events").Items())
    {
        Events event;
        event.DecodeFromJson(row);
        std::string fault = FaultOfDates(event);
        if (fault.empty() && event.isEnabled())
            fault = FaultOfGifts(event, book);
        if (!fault.empty())
            throw SheetError(book.PlaceOf("events", row) + ": " + fault);
    }
}
}
