/*
 * Checks at which moments the calendar finds an event, whether it is played then and what version
 * its table has. The tests turn written times into moments with At, ask Calendar::Find and mostly
 * walk through days or weeks by the hour. Being found and being played are different things here:
 * an event can be found at an hour for which IsPlayed is false.
 */
#include "standin/server/books/Calendar.h"
#include "server/statics/events/EEventID.h"

#include <gmock/gmock.h>

namespace standin
{
namespace
{
using game::EEventID;
using platform::DateTime;

class CalendarTest : public testing::Test
{
protected:
    // Times are written as clocks in the calendar's zone show them. Taking ZONE off the parsed
    // value gives the UTC moment.
    static Moment At(const char* time)
    {
        return {.time = static_cast<int64_t>(DateTime::Parse(time)->UnixMilliseconds()) - Moment::ZONE};
    }
    // Joins start and event_val1, as in "2026-02-26 10:00:00 1", so that one comparison checks
    // both. Without an event the text is empty.
    std::string Turn(int eventId, const char* time) const
    {
        const auto event = Calendar::Find(tables, At(time), eventId);
        return event ? event->start + " " + std::to_string(event->event_val1) : "";
    }

    Tables tables;
};

TEST_F(CalendarTest, EachSeasonOfTheLeagueIsFollowedByItsReward)
{
    // A league runs from Thursday 10:00 to Wednesday 14:00, and its reward fills the gap until the
    // next one. The number counts the weeks: 26 February to 24 December is 301 days, or 43 weeks,
    // so the reward on 30 December has number 44.
    const struct
    {
        const char* time;
        const char* league;
        const char* reward;
    } CASES[] = {
        {"2026-02-26 09:59:59", "", ""},
        {"2026-02-26 10:00:00", "2026-02-26 10:00:00 1", ""},
        {"2026-03-04 13:59:59", "2026-02-26 10:00:00 1", ""},
        {"2026-03-04 14:00:01", "", "2026-03-04 14:00:00 1"},
        {"2026-03-05 10:00:00", "2026-03-05 10:00:00 2", ""},
        {"2026-12-30 15:00:00", "", "2026-12-30 14:00:00 44"},
    };
    for (const auto& [time, league, reward] : CASES)
    {
        EXPECT_EQ(Turn(EEventID::TOP_LEAGUE, time), league) << time;
        EXPECT_EQ(Turn(EEventID::TOP_LEAGUE_REWARD, time), reward) << time;
    }
}

// Who has cleared all stages has only those of the league.
TEST_F(CalendarTest, TheLeagueIsThereAtEveryWeekendInAllTimeZones)
{
    constexpr int64_t EARLIEST_ZONE = 14 * Moment::HOUR;
    constexpr int64_t LATEST_ZONE = -12 * Moment::HOUR;
    // The two outermost zones suffice. At +14 the weekend lasts from Friday 10:00 to Sunday 10:00
    // UTC, at -12 from Saturday 12:00 to Monday 12:00; they overlap, so together they cover the
    // zones between.
    const auto isWeekend = [](int64_t time)
    {
        const int day = Moment::Utc(time).DayOfWeek();
        return day == 0 || day == 6;
    };
    // Hours in a row without a league. Wednesday 14:00 to Thursday 10:00 makes 20, which is under
    // the limit of 24.
    int pause = 0;
    for (Moment now = At("2026-03-02 00:00:00"); now.time < At("2026-04-06 00:00:00").time;
         now.time += Moment::HOUR)
    {
        const auto league = Calendar::Find(tables, now, EEventID::TOP_LEAGUE);
        pause = league && Calendar::IsPlayed(*league, now) ? 0 : pause + 1;
        ASSERT_LT(pause, 24);
        if (isWeekend(now.time + EARLIEST_ZONE) || isWeekend(now.time + LATEST_ZONE))
            ASSERT_EQ(pause, 0) << Moment::Utc(now.time).ToText();
    }
}

// One who plays at nine in Seoul may have his evening in New York.
TEST_F(CalendarTest, WhoPlaysOnceADayRacesForStarsTwiceAndFindsTheCeremonyAtAnyHour)
{
    constexpr int DAYS_OF_TURN = 3;
    for (int hour = 0; hour < 24; ++hour)
    {
        // Played counts the days on which he can race, shown those on which the event is found at
        // all. The third day has the event without the race.
        int played = 0;
        int shown = 0;
        for (int day = 0; day < DAYS_OF_TURN; ++day)
        {
            const int64_t start = At("2026-03-09 00:30:00").time;
            const Moment now{.time = start + day * Moment::DAY + hour * Moment::HOUR};
            const auto race = Calendar::Find(tables, now, EEventID::STAR_COLLECTOR);
            shown += race.has_value();
            played += race && Calendar::IsPlayed(*race, now);
        }
        EXPECT_EQ(played, 2) << hour;
        EXPECT_EQ(shown, DAYS_OF_TURN) << hour;
    }
}

// A game that has the table of an earlier turn has to get the new one.
TEST_F(CalendarTest, ATableWithOtherDatesHasAnotherVersion)
{
    const auto version = [&](const char* time)
    { return Calendar::Table(tables, At(time))["version"].Text(); };
    EXPECT_EQ(version("2026-03-02 12:00:00"), version("2026-03-04 12:00:00"));
    // The second league began on the fifth at 10:00, two hours before this moment.
    EXPECT_NE(version("2026-03-02 12:00:00"), version("2026-03-05 12:00:00"));
}

// A newcomer is to meet each within his first evenings.
TEST_F(CalendarTest, NoEventKeepsNewcomersWaitingForMoreThanTwoDays)
{
    for (const int id : {EEventID::OPEN_PACKAGE, EEventID::STAR_COLLECTOR, EEventID::WINNING_STREAK,
                         EEventID::RECOMMEND_POINT_EVENT, EEventID::EVENT_ATTEND, EEventID::TOVELA_STAGE})
    {
        // Starts anew for each event and falls back to 0 in any hour in which it is played, so it
        // measures the longest wait and not the sum of them.
        int hours = 0;
        for (Moment now = At("2026-03-04 00:00:00"); now.time < At("2026-05-01 00:00:00").time;
             now.time += 60 * Moment::MINUTE)
        {
            const auto event = Calendar::Find(tables, now, id);
            hours = event && Calendar::IsPlayed(*event, now) ? 0 : hours + 1;
            ASSERT_LE(hours, 48) << id;
        }
    }
}
}
}
