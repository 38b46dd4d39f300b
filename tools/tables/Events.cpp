#include "tools/tables/Events.h"

#include "platform/data/DateTime.h"
#include "platform/data/Numbers.h"
#include "server/statics/events/AttendRewardS2.h"
#include "server/statics/events/EEventID.h"
#include "server/statics/events/EventReward.h"
#include "server/statics/events/Events.h"
#include "server/statics/service/ESystem.h"

#include <map>
#include <set>

namespace tables
{
using game::EEventID;
using game::ServerStatics::AttendRewardS2;
using game::ServerStatics::EventReward;
using game::ServerStatics::Events;
using platform::DateTime;
using platform::JsonNode;

namespace
{
constexpr int DAYS_OF_GIFTS = 7;
constexpr int GIFTS_OF_CELEBRITY = 4; // Her popup has a picture for each.

template <class Row>
std::vector<Row> RowsOf(const TableBook& book, std::string_view table)
{
    std::vector<Row> rows;
    for (const JsonNode& node : book.RowsOf(table).Items())
        rows.emplace_back().DecodeFromJson(node);
    return rows;
}

std::string FaultOfDates(const Events& event)
{
    const DateTime start = DateTime::Parse(event.start).value();
    const DateTime end = DateTime::Parse(event.end).value();
    const DateTime gone = DateTime::Parse(event.ui_out).value();
    if (end <= start || gone < end)
        return "an event ends after its start, and its icon goes then or later";
    const double days = platform::ParseNumber<double>(event.event_time).value_or(0);
    if (days > 0 && (gone - start).TotalDays() > days)
        return "this event comes again after " + event.event_time + " days, but takes longer";
    return {};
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

// These come without an event in the calendar.
void CheckSteadyGifts(const TableBook& book)
{
    constexpr int STAR_CHESTS = 9001;
    constexpr int WELCOME_OF_STORY = 9002;
    constexpr int COMMENTS_OF_STORY = 9003;
    const auto rewards = RowsOf<EventReward>(book, "event_reward");
    for (const int kind : {STAR_CHESTS, WELCOME_OF_STORY, COMMENTS_OF_STORY})
        if (std::ranges::count(rewards, kind, &EventReward::event_id) == 0)
            throw SheetError("[event_reward] has lost all rows of event_id " + std::to_string(kind) +
                             ", which are always to be had");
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

// The popup of the day has nine boxes, opened in three sets. Chance draws a card of each level, and what the
// cards hold lies in the boxes.
void CheckBoxesOfDay(const TableBook& book)
{
    constexpr int SETS = 3;
    constexpr int BOXES_OF_A_SET = 3;
    const std::map<std::string_view, int> settings{{game::ESystem::ATTEND_LEVEL_MAX, SETS},
                                                   {game::ESystem::ATTEND_REWARD_MAX, BOXES_OF_A_SET}};
    for (const JsonNode& row : book.RowsOf("systems").Items())
        if (const auto fixed = settings.find(row["key"].Text());
            fixed != settings.end() && row["value"].Int() != fixed->second)
            throw SheetError(book.PlaceOf("systems", row) +
                             ": the day's popup has three sets of three boxes");

    std::set<int> levels;
    for (const JsonNode& row : book.RowsOf("attend_reward_s2").Items())
    {
        AttendRewardS2 card;
        card.DecodeFromJson(row);
        if (card.attend_type != AttendRewardS2::DAILY)
            continue;
        levels.insert(card.attend_group);
        if (std::ranges::count(card.card_item_ids, ',') + 1 != BOXES_OF_A_SET)
            throw SheetError(book.PlaceOf("attend_reward_s2", row) +
                             ": a card for the day's boxes holds three goods");
    }
    if (!levels.empty() && (*levels.begin() != 1 || *levels.rbegin() != SETS || levels.size() != SETS))
        throw SheetError("[attend_reward_s2] has to have cards of the levels 1, 2 and 3 for the day's boxes");
}

// The league tells its seasons apart by that number.
bool NeedsSeason(const Events& event)
{
    return event.event_id == EEventID::TOP_LEAGUE || event.event_id == EEventID::TOP_LEAGUE_REWARD;
}

std::string FaultOf(const Events& event, const TableBook& book)
{
    if (std::string fault = FaultOfDates(event); !fault.empty() || !event.isEnabled())
        return fault;
    if (!EEventID::IsValid(event.event_id))
        return "the game has no event " + std::to_string(event.event_id);
    if (NeedsSeason(event) && event.event_val1 < 1)
        return "event_val1 is the first season of the league, from 1 on";
    if (event.event_id == EEventID::TOP_LEAGUE && event.id != EEventID::TOP_LEAGUE)
        return "the game looks for the league under the id 1";
    return FaultOfGifts(event, book);
}
}

void CheckEvents(const TableBook& book)
{
    CheckBoxesOfDay(book);
    CheckSteadyGifts(book);
    for (const JsonNode& row : book.RowsOf("events").Items())
    {
        Events event;
        event.DecodeFromJson(row);
        if (const std::string fault = FaultOf(event, book); !fault.empty())
            throw SheetError(book.PlaceOf("events", row) + ": " + fault);
    }
}
}
