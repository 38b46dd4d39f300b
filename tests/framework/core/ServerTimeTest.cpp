/*
 * Checks the server's calendar, set nine hours ahead of UTC. Moments come in as UTC dates, stamps
 * or text, are compared as moments, and are shown or cut into days in the server's zone.
 */
#include "framework/core/time/ServerTime.h"
#include "tests/framework/FloorsAbove.h"

using namespace game;
using platform::DateTime;
using platform::TimeSpan;

namespace
{
class ServerTimeTest : public testing::Test
{
protected:
    ServerTimeTest() { above.serverZone = TimeSpan::FromHours(9); }

    FloorsAbove above;
};

TEST_F(ServerTimeTest, DaysBeginAtTheServersMidnight)
{
    // 14:59:59 UTC is 23:59:59 on the server, so one second later its Monday begins.
    const ServerTime evening = ServerTime::FromUtc(DateTime(2026, 3, 8, 14, 59, 59));
    const ServerTime night = evening + TimeSpan::FromSeconds(1);
    EXPECT_EQ(evening.ToText(), "2026-03-08 23:59:59");
    EXPECT_EQ(night.Calendar().DayOfWeek(), 1);
    EXPECT_EQ(evening.Midnight(1), night);
    EXPECT_EQ(night.Midnight(), night);
    EXPECT_FALSE(evening.IsSameDay(night));
    EXPECT_TRUE(night.IsSameDay(night.Midnight(1) - TimeSpan::FromSeconds(1)));
}

TEST_F(ServerTimeTest, TextsAndStampsTellTheSameMoment)
{
    const ServerTime noon = ServerTime::FromUnixSeconds(1'772'938'800);
    // Text without a zone is taken as server time, 12:00 being 03:00 UTC; a trailing Z overrides
    // that.
    EXPECT_EQ(noon, ServerTime::Parse("2026-03-08 12:00:00"));
    EXPECT_EQ(noon, ServerTime::ParseUtc("2026-03-08 03:00:00"));
    EXPECT_EQ(noon, ServerTime::Parse("2026-03-08T03:00:00Z")) << "the text names its zone";
    EXPECT_EQ(noon, ServerTime::FromUnixMilliseconds(noon.UnixMilliseconds()));
    EXPECT_EQ(ServerTime::Parse("soon"), std::nullopt);
}

TEST_F(ServerTimeTest, AnAbsurdStampStopsAtTheCalendarsEnds)
{
    const ServerTime last = ServerTime::FromUnixMilliseconds(1e300);
    EXPECT_EQ(last.ToText("yyyy"), "9999");
    // Adding at the end of the calendar stays there, and going below its start gives the default
    // value, instead of overflowing.
    EXPECT_EQ(last + TimeSpan::FromDays(1), last);
    EXPECT_EQ(ServerTime::FromUnixMilliseconds(-1e300), ServerTime());
    EXPECT_EQ((ServerTime() - TimeSpan::MAX).Midnight(), ServerTime());
}
}
