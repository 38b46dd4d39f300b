// Moments of the phone's clock, and of the one that nobody can set.
#include "platform/time/PhoneTime.h"
#include "platform/time/RunningTime.h"

#include <gtest/gtest.h>

using namespace platform;

namespace
{
class MomentsTest : public testing::Test
{
protected:
    // The member below is initialised before this body runs, so the clock exists when it is handed
    // over.
    MomentsTest() { Clock::Use(clock); }
    ~MomentsTest() override { Clock::Use(nullptr); }

    const std::shared_ptr<ManualClock> clock = std::make_shared<ManualClock>();
};

TEST_F(MomentsTest, SettingThePhonesClockMovesItsMomentsAlone)
{
    const RunningTime started = RunningTime::Now();
    const PhoneTime read = PhoneTime::Now();
    clock->Advance(60);
    // Sets the phone back a day after 60 seconds have passed: the running time still says 1
    // minute, the phone minus 23 hours 59 minutes.
    clock->utcTicks -= TimeSpan::TICKS_PER_DAY;
    EXPECT_EQ(started.Age(), TimeSpan::FromMinutes(1));
    EXPECT_EQ(PhoneTime::Now() - read, TimeSpan::FromMinutes(1) - TimeSpan::FromDays(1));
}

TEST_F(MomentsTest, ThePhoneShowsTheTimeOfItsZone)
{
    // The zone is 9 hours ahead, as the 1970 line shows, so the manual clock starts at 12:00 UTC.
    EXPECT_EQ(PhoneTime::Now().Calendar(), DateTime(2026, 1, 1, 21));
    EXPECT_EQ(PhoneTime::FromUnixMilliseconds(0).Calendar(), DateTime(1970, 1, 1, 9));
}

// With the game open, he takes it from Seoul to New York.
TEST(DeviceClockTest, ThePhoneShowsTheTimeOfItsZoneAlsoAfterAFlight)
{
    const auto hourOf1970In = [](const char* zone)
    {
        // POSIX counts the offset westward: KST-9 is 9 hours ahead of UTC, and EST5 is 5 behind,
        // where midnight is still 19:00 of the day before.
        setenv("TZ", zone, 1);
        return PhoneTime::FromUnixMilliseconds(0).Calendar().Hour();
    };
    EXPECT_EQ(hourOf1970In("KST-9"), 9);
    EXPECT_EQ(hourOf1970In("EST5"), 19);
    unsetenv("TZ");
}

// Either operator is enough, so the negated asserts below rule out both comparing and subtracting.
template <class A, class B>
concept Comparable = requires(A a, B b) { a < b; } || requires(A a, B b) { a - b; };
static_assert(Comparable<PhoneTime, PhoneTime>);
static_assert(!Comparable<PhoneTime, RunningTime> && !Comparable<PhoneTime, DateTime> &&
              !Comparable<RunningTime, DateTime>);
}
