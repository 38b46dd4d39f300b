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
    static Moment At(const char* time)
    {
        return {.time = static_cast<int64_t>(DateTime::Parse(time)->UnixMilliseconds()) - Moment::ZONE};
    }
    std::string Turn(int eventId, const char* time) const
    {
        const auto event = Calendar::Find(tables, At(time), eventId);
        return event ? event->start + " " + std::to_string(event->event_val1) : "";
    }

    Tables tables;
};

TEST_F(CalendarTest, EachSeasonOfTheLeagueIsFollowedByItsReward)
{
    const struct
    {
        const char* time;
        const char* league;
        const char* reward;
    } CASES[] = {
        {"2026-03-02 09:59:59", "", ""},
        {"2026-03-02 10:00:00", "2026-03-02 10:00:00 1", ""},
        {"2026-03-07 11:59:59", "2026-03-02 10:00:00 1", ""},
        {"2026-03-07 12:00:01", "", "2026-03-07 12:00:00 1"},
        {"2026-03-09 10:00:00", "2026-03-09 10:00:00 2", ""},
        {"2027-01-02 13:00:00", "", "2027-01-02 12:00:00 44"},
    };
    for (const auto& [time, league, reward] : CASES)
    {
        EXPECT_EQ(Turn(EEventID::TOP_LEAGUE, time), league) << time;
        EXPECT_EQ(Turn(EEventID::TOP_LEAGUE_REWARD, time), reward) << time;
    }
}

// A game that has the table of an earlier turn has to get the new one.
TEST_F(CalendarTest, ATableWithOtherDatesHasAnotherVersion)
{
    const auto version = [&](const char* time)
    { return Calendar::Table(tables, At(time))["version"].Text(); };
    EXPECT_EQ(version("2026-03-02 12:00:00"), version("2026-03-04 12:00:00"));
    EXPECT_NE(version("2026-03-02 12:00:00"), version("2026-03-08 12:00:00"));
}

// A newcomer is to meet each within his first evenings.
TEST_F(CalendarTest, NoEventKeepsNewcomersWaitingForMoreThanTwoDays)
{
    for (const int id : {EEventID::OPEN_PACKAGE, EEventID::STAR_COLLECTOR, EEventID::WINNING_STREAK,
                         EEventID::RECOMMEND_POINT_EVENT, EEventID::EVENT_ATTEND, EEventID::TOVELA_STAGE})
    {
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
