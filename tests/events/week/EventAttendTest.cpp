/*
 * Checks on which days the attendance reward is due and which dates the event tells. The fixture
 * sets an event that ends on March 14 at 23:00 with a ui_out at noon of the 15th; the tests move
 * the server clock across both and fill in the last reward taken.
 */
#include "events/week/EventAttendHelper.h"

#include "framework/core/controllers/QelAppController.h"
#include "tests/server/ModelFixture.h"

namespace game
{
namespace
{
class EventAttendTest : public ModelFixture
{
protected:
    EventAttendTest()
    {
        QelAppController::Instance().Register(std::make_shared<EventController>());
        FillTable(
            "events",
            R"({id: 1, event_id: 10002, enabled: 1, market: all, min_ver: "0.0.0", max_ver: "9.9.9", start: "2026-03-02 00:00:00",
                                end: "2026-03-14 23:00:00", ui_out: "2026-03-15 12:00:00"})");
        ReachStage(20);
    }
};

// Times are the server's own, nine hours ahead of UTC, by which days count.
TEST_F(EventAttendTest, ADayIsDueOnceUntilAllSevenAreOver)
{
    // In server time this is March 6, 08:00. A new UTC day starts at 09:00 there, so at 08:30 it
    // is still the day of the last reward and at 09:30 the next one.
    constexpr int64_t MARCH_5_23H_UTC = 1'772'751'600;
    // The same day of an earlier month, so comparing the day's number alone would wrongly find the
    // reward taken.
    constexpr int64_t FEBRUARY_5_23H_UTC = MARCH_5_23H_UTC - 28 * 24 * 3600;
    for (const auto& [now, level, last, isDue, day] :
         {std::tuple{"2026-03-05 12:00:00", std::string(), int64_t{}, true, 0},
          {"2026-03-06 08:30:00", "3", MARCH_5_23H_UTC, false, 3},
          {"2026-03-06 09:30:00", "3", MARCH_5_23H_UTC, true, 3},
          {"2026-03-05 12:00:00", "3", FEBRUARY_5_23H_UTC, true, 3},
          {"2026-03-10 12:00:00", "7", MARCH_5_23H_UTC, false, 7},
          {"2026-03-15 08:00:00", "3", MARCH_5_23H_UTC, false, 3},
          {"2026-03-16 08:00:00", "", 0, false, 0}})
    {
        SetLocalServerTime(platform::DateTime::Parse(now).value());
        // A last reward of 0 is written as empty text, as for a player who has had none.
        FillModel("o_seven_attend: {last_reward_level: \"" + level + "\", last_rewarded: \"" +
                  (last == 0 ? "" : std::to_string(last)) + "\"}");
        const EventAttendHelper::Due due = EventAttendHelper::IsNeedReward();
        EXPECT_EQ(due.isDue, isDue) << now;
        EXPECT_EQ(due.day, day) << now;
    }
}

TEST_F(EventAttendTest, TellsItsDatesAndZerosOnceItIsOver)
{
    SetLocalServerTime(platform::DateTime(2026, 3, 5));
    EXPECT_EQ(EventAttendHelper::GetEventDate().end, "2026-03-14 23:00:00");
    SetLocalServerTime(platform::DateTime(2026, 3, 20));
    EXPECT_EQ(EventAttendHelper::GetEventDate().start, "0000-00-00 00:00:00");
}
}
}
