/*
 * Checks stamps, remaining and elapsed time texts, day comparisons and the two loggers. The
 * fixture puts a manual clock in place and hands it back on destruction, so time moves only when a
 * case advances it. Texts come from a small table of templates, whose missing keys would throw and
 * so reveal a wrong lookup.
 */
#include "framework/core/log/SDebug.h"
#include "framework/core/log/TimeDiffLogger.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/core/time/QelDateTimeExtension.h"
#include "framework/core/time/TimeManager.h"
#include "platform/scene/World.h"
#include "platform/time/Clock.h"
#include "platform/time/PhoneTime.h"
#include "tests/framework/FloorsAbove.h"

using namespace game;
using platform::DateTime;
using platform::TimeSpan;

namespace
{
class TimeTest : public testing::Test
{
protected:
    FloorsAbove above;
    TimeTest()
    {
        platform::Clock::Use(clock);
        // The function keeps its own copy of the table and does not depend on the fixture's
        // member.
        above.localeText = [texts = texts](std::string_view key) { return texts.at(key); };
    }
    ~TimeTest() override { platform::Clock::Use(nullptr); }

    const std::map<std::string_view, std::string> texts{{"TEXT_REMAIN_DAY", "{0}일"},
                                                        {"TEXT_DAYS_AGO", "{0}일전"},
                                                        {"TEXT_HOURS_AGO", "{0}시간전"},
                                                        {"TEXT_MINUTES_AGO", "{0}분전"},
                                                        {"TEXT_JUST_NOW", "방금"}};
    std::shared_ptr<platform::ManualClock> clock = std::make_shared<platform::ManualClock>();
};

TEST_F(TimeTest, StampsCountWholeUnits)
{
    // The 999 milliseconds are dropped, not rounded up. In the same way the noon of the third day
    // below gives 2 whole days.
    EXPECT_EQ(QelDateTimeExtension::ToSecondsStamp(DateTime(1970, 1, 1, 0, 0, 0, 999)), 0);
    EXPECT_EQ(QelDateTimeExtension::ToSecondsStamp(DateTime(1969, 12, 31, 23, 59, 58)), -2);
    EXPECT_EQ(QelDateTimeExtension::ToDateStamp(DateTime(1970, 1, 3, 12)), 2);
    // This stamp is far above the range of 32 bits.
    EXPECT_EQ(QelDateTimeExtension::ToMilliSecondsStamp(DateTime(2100, 1, 1)), 4'102'444'800'000);
}

TEST_F(TimeTest, TextsOfWhatIsLeft)
{
    // Whole seconds stay in hours however many there are: 360,000 / 3600 = 100. Negative time
    // shows as zero.
    const std::pair<int, const char*> counts[] = {
        {3723, "01:02:03"}, {360'000, "100:00:00"}, {-5, "00:00:00"}};
    for (const auto& [seconds, text] : counts)
        EXPECT_EQ(TimeManager::GetTimeString(seconds), text);

    // A TimeSpan switches to days from 86,400 seconds on and drops the rest: 93,600 is 26 hours
    // and shows as one day.
    const std::pair<double, const char*> spans[] = {
        {93'600, "1일"}, {86'400, "1일"}, {86'399, "23:59:59"}, {0, "00:00:00"}, {-90'000, "00:00:00"}};
    for (const auto& [seconds, text] : spans)
        EXPECT_EQ(TimeManager::GetTimeString(TimeSpan::FromSeconds(seconds)), text);
}

TEST_F(TimeTest, TextsOfWhatHasPassed)
{
    // The largest unit that fits is used and the remainder dropped: 7300 seconds are 2 hours and
    // 100 seconds. Less than a minute and moments still to come both read as just now.
    const std::pair<double, const char*> spans[] = {
        {59, "방금"}, {90, "1분전"}, {7300, "2시간전"}, {90'000, "1일전"}, {-90'000, "방금"}};
    for (const auto& [seconds, text] : spans)
        EXPECT_EQ(TimeManager::GetTimeSpanString(TimeSpan::FromSeconds(seconds)), text);
}

TEST_F(TimeTest, DaysOfTheClocks)
{
    above.serverTime = DateTime(2024, 2, 28, 23, 59, 30, 500);
    // 29.5 seconds are left until midnight and the half is cut off.
    EXPECT_EQ(TimeManager::GetRemainTimeTomorrow(), 29);

    const ServerTime evening = ServerTime::FromCalendar(DateTime(2024, 1, 1, 23));
    // Same date here means less than 24 hours apart in either direction, not the same calendar
    // day: 23:00 and 22:54 of the next day still match.
    EXPECT_TRUE(QelDateTimeExtension::IsSameDate(evening, evening + TimeSpan::FromHours(23.9)));
    EXPECT_TRUE(QelDateTimeExtension::IsSameDate(evening + TimeSpan::FromHours(23.9), evening));
    EXPECT_FALSE(QelDateTimeExtension::IsSameDate(evening, evening + TimeSpan::FromHours(24)));

    const ServerTime midnight = ServerTime::Now().Midnight();
    // Midnight itself already counts as after.
    EXPECT_TRUE(QelDateTimeExtension::IsAfterZeroTime(midnight));
    EXPECT_FALSE(QelDateTimeExtension::IsAfterZeroTime(midnight - TimeSpan::FromSeconds(1)));
    EXPECT_TRUE(QelDateTimeExtension::IsYDAfterZeroTime(midnight - TimeSpan::FromDays(1)));
    // 86,401 seconds before today's midnight is one second before yesterday's, which is just too
    // early.
    EXPECT_FALSE(QelDateTimeExtension::IsYDAfterZeroTime(midnight - TimeSpan::FromSeconds(86'401)));
}

TEST_F(TimeTest, DiffLoggerTellsTheSecondsBetween)
{
    TimeDiffLogger logger;
    logger.Init("CopyAssets");
    // The clock stands still, so the time taken here is the one the logger writes in the next
    // line.
    const std::string time = platform::PhoneTime::Now().Calendar().ToText("HH:mm:ss.fff");
    EXPECT_EQ(logger.LogWarning("start"), "[CopyAssets] 1: start (" + time + ") + 0");
    clock->Advance(1.5);
    EXPECT_TRUE(logger.Log("copied").ends_with(") + 1.5"));
    logger.Clear();
    // Clear drops both the name and the running number: the default name appears and counting
    // restarts at 1.
    EXPECT_TRUE(logger.Log("again").starts_with("[TIME_DIFF_LOGGER] 1: again"));
}

TEST_F(TimeTest, DevelopersLogIsSilentInTheStore)
{
    platform::World world; // Its thread is the one that hears the log.
    std::vector<std::string> lines;
    const int listener =
        platform::Log::Listen([&](const platform::LogLine& line) { lines.emplace_back(line.message); });
    SDebug::Log("seen");
    QelBuildSettings::Instance().deploy = EDeploy::SERVICE;
    SDebug::Log("hidden");
    SDebug::LogWarning("hidden");
    SDebug::LogError("hidden");
    // Stepped before listening ends, so that a line delivered by the step is still recorded and a
    // hidden one would show up.
    world.Step();
    platform::Log::StopListening(listener);
    EXPECT_EQ(lines, std::vector<std::string>{"seen"});
}
}
