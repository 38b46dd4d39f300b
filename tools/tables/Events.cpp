/*
 * Checks that the calendar of events fits together and that what an event gives is there, and
 * throws at the first fault. CheckEvents begins with what doesn't hang on the calendar: the day's
 * boxes and the steady gifts. Then FaultOf takes each row of events through its dates, its number,
 * its season and its prizes, with extra rules for the league and its reward. The functions named
 * after faults return the words for a message, empty if all is well; those named after checks
 * throw.
 */
#include "tools/tables/Events.h"

#include "platform/data/DateTime.h"
#include "platform/data/Numbers.h"
#include "server/statics/events/AttendRewardS2.h"
#include "server/statics/events/EEventID.h"
#include "server/statics/events/EventReward.h"
#include "server/statics/events/Events.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/story/Episode.h"

#include <map>
#include <set>

namespace tables
{
using game::EEventID;
using game::ServerStatics::AttendRewardS2;
using game::ServerStatics::Episode;
using game::ServerStatics::EventReward;
using game::ServerStatics::Events;
using platform::DateTime;
using platform::JsonNode;
using platform::TimeSpan;

namespace
{
constexpr int DAYS_OF_GIFTS = 7;

// How many prizes event_reward has for an event.
struct PrizeRule
{
    int event;
    // A rule that leaves this out asks for at least one prize.
    int least = 1;
    int most = INT32_MAX;
    int firstRow = 0; // Rows with a lower id are no prizes.
};
constexpr PrizeRule PRIZE_RULES[] = {
    {.event = EEventID::TOP_LEAGUE},
    {.event = EEventID::STAR_COLLECTOR},
    // Their popup has room for so many. The rows before them say what a clear earns.
    {.event = EEventID::RECOMMEND_POINT_EVENT, .most = 7, .firstRow = 10003},
    {.event = EEventID::TOVELA_STAGE, .least = 4, .most = 4}, // Her popup has a picture for each.
};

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
    // value() takes the dates to be readable, which is why CheckCells has to come first.
    const DateTime start = DateTime::Parse(event.start).value();
    const DateTime end = DateTime::Parse(event.end).value();
    const DateTime gone = DateTime::Parse(event.ui_out).value();
    if (end <= start || gone < end)
        return "an event ends after its start, and its icon goes then or later";
    // event_time is the days from one start to the next; with 0 or no number, this check is
    // skipped. With 7, an icon that goes exactly 7 days after the start still passes.
    const double days = platform::ParseNumber<double>(event.event_time).value_or(0);
    if (days > 0 && (gone - start).TotalDays() > days)
        return "this event comes again after " + event.event_time + " days, but takes longer";
    return {};
}

// Who has had the gift of one day waits for that of the next.
std::string FaultOfDays(const TableBook& book)
{
    // In a set, several rows for one day count once. Groups above 7 are taken in, but the loop
    // below doesn't ask for them.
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
    // An event without a rule in the list passes, whatever it gives.
    const auto rule = std::ranges::find(PRIZE_RULES, event.event_id, &PrizeRule::event);
    if (rule == std::end(PRIZE_RULES))
        return {};
    // For RECOMMEND_POINT_EVENT, row 10002 doesn't count as a prize and row 10003 does.
    const auto isPrize = [rule](const EventReward& reward)
    { return reward.event_id == rule->event && reward.id >= rule->firstRow; };
    const auto count = std::ranges::count_if(RowsOf<EventReward>(book, "event_reward"), isPrize);
    const std::string has = "event_reward has " + std::to_string(count) + " prizes for this event, which ";
    // For TOVELA_STAGE, 3 prizes are too few and 5 too many; only 4 pass.
    if (count < rule->least)
        return has + "needs " + std::to_string(rule->least);
    return count > rule->most ? has + "shows only " + std::to_string(rule->most) : "";
}

// The popup of the day has nine boxes, opened in three sets. Chance draws a card of each level, and what the
// cards hold lies in the boxes.
void CheckBoxesOfDay(const TableBook& book)
{
    constexpr int SETS = 3;
    constexpr int BOXES_OF_A_SET = 3;
    // These two settings may hold no other value, since the checks of the cards below count on the
    // same numbers.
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
        // Goods are parted by commas, so two commas make three goods.
        if (std::ranges::count(card.card_item_ids, ',') + 1 != BOXES_OF_A_SET)
            throw SheetError(book.PlaceOf("attend_reward_s2", row) +
                             ": a card for the day's boxes holds three goods");
    }
    // The set is sorted: a first of 1, a last of 3 and a size of 3 leave only 1, 2 and 3. A table
    // without any card for the day passes.
    if (!levels.empty() && (*levels.begin() != 1 || *levels.rbegin() != SETS || levels.size() != SETS))
        throw SheetError("[attend_reward_s2] has to have cards of the levels 1, 2 and 3 for the day's boxes");
}

// The league tells its seasons apart by that number.
bool NeedsSeason(const Events& event)
{
    return event.event_id == EEventID::TOP_LEAGUE || event.event_id == EEventID::TOP_LEAGUE_REWARD;
}

// Who has cleared all stages goes on in the league, and nobody else does.
std::string FaultOfLeague(const Events& league, const TableBook& book)
{
    if (league.id != EEventID::TOP_LEAGUE)
        return "the game looks for the league under the id 1";
    // This becomes the highest end of an open episode and stays 0 if none is open. If it is 120,
    // the league has to begin at 121, so that no stage lies between the two or belongs to both.
    int last = 0;
    for (const auto& episode : RowsOf<Episode>(book, "episode"))
        if (episode.enable != 0)
            last = std::max(last, episode.end_stage);
    if (league.min_stage != last + 1)
        return "the last stage of an open episode is " + std::to_string(last) +
               ", so the league's min_stage has to be " + std::to_string(last + 1);
    return {};
}

// The reward of a season has dates of its own, which have to follow those of the league.
std::string FaultOfLeagueReward(const Events& reward, const TableBook& book)
{
    for (const auto& league : RowsOf<Events>(book, "events"))
    {
        // Only leagues that are enabled count; without one, the reward has nothing to follow and
        // passes.
        if (league.event_id != EEventID::TOP_LEAGUE || !league.isEnabled())
            continue;
        if (reward.event_val1 != league.event_val1 || reward.event_time != league.event_time)
            return "event_val1 and event_time have to be those of the league: " +
                   std::to_string(league.event_val1) + " and " + league.event_time;
        const DateTime start = DateTime::Parse(reward.start).value();
        // Both ends are allowed: the reward may start the moment the league ends, or as late as
        // its ui_out.
        if (start < DateTime::Parse(league.end).value() || start > DateTime::Parse(league.ui_out).value())
            return "the league's reward has to start from the league's end to its ui_out, " + league.end +
                   " to " + league.ui_out;
        const double days = platform::ParseNumber<double>(league.event_time).value_or(0);
        // A league that starts on March 2 at 10:00 with an event_time of 7 comes again on March 9
        // at 10:00. The reward may stay until that moment, but not beyond it.
        const DateTime next = DateTime::Parse(league.start).value() + TimeSpan::FromDays(days);
        if (days > 0 && DateTime::Parse(reward.ui_out).value() > next)
            return "the league's reward has to go before the next season starts, " + next.ToText();
    }
    return {};
}

std::string FaultOf(const Events& event, const TableBook& book)
{
    // Dates have to be right even for an event that is switched off; the rest is asked only of
    // enabled ones.
    if (std::string fault = FaultOfDates(event); !fault.empty() || !event.isEnabled())
        return fault;
    if (!EEventID::IsValid(event.event_id))
        return "the game has no event " + std::to_string(event.event_id);
    if (NeedsSeason(event) && event.event_val1 < 1)
        return "event_val1 is the first season of the league, from 1 on";
    // The reward is done here, without a look at PRIZE_RULES; the league itself goes on to
    // FaultOfGifts for its prizes.
    if (event.event_id == EEventID::TOP_LEAGUE_REWARD)
        return FaultOfLeagueReward(event, book);
    if (event.event_id == EEventID::TOP_LEAGUE)
        if (std::string fault = FaultOfLeague(event, book); !fault.empty())
            return fault;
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
