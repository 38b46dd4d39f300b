/*
 * Checks when the open package is offered and for how long. The fixture sets event 3 from March 2
 * to March 8, 20:00, two products that can each be bought once, stage 9 and a clock ten hours
 * before the event's end. The tests then change the player's own end time, the clock, the stage or
 * the purchases.
 */
#include "events/packages/OpenPackageHelper.h"

#include "events/EventController.h"
#include "framework/core/controllers/QelAppController.h"
#include "tests/server/ModelFixture.h"

namespace game
{
namespace
{
using namespace OpenPackageHelper;
using platform::DateTime;

class OpenPackageTest : public ModelFixture
{
protected:
    OpenPackageTest()
    {
        QelAppController::Instance().Register(std::make_shared<EventController>());
        FillTable(
            "events",
            R"({id: 3, event_id: 3, enabled: 1, market: all, min_ver: "0.0.0", max_ver: "9.9.9", min_stage: 9, start: "2026-03-02 10:00:00",
                                end: "2026-03-08 20:00:00", ui_out: "2026-03-08 20:00:00"})");
        FillTable("payment", Product(1, "open_package_silver") + Product(2, "open_package_all"));
        ReachStage(9);
        SetLocalServerTime(DateTime::Parse("2026-03-08 10:00:00").value());
    }

    // The comma at the end lets rows be joined into one list by adding the strings.
    static std::string Product(int id, const std::string& name)
    {
        return platform::Format("{{id: {0}, order: {0}, market: google, category: 3, max_pay_count: 1,"
                                " market_item_id: {1}}},",
                                id, name);
    }
    // One purchase is enough to reach the max_pay_count of 1.
    static void Buy(int id)
    {
        FillModel(platform::Format(
            "payment_stats_total_set: {{{0}: {{payment_id: {0}, cnt: 1, created: \"2026-03-08 01:00:00\"}}}}",
            id));
    }
    // The flag holds milliseconds as text. The cast makes them a whole number, so that no fraction
    // or exponent gets into it.
    static void SetEnd(std::string_view end)
    {
        const double stamp = DateTime::Parse(end).value().UnixMilliseconds();
        FillModel(platform::Format("user_flag_list: [{{key: OPEN_PACKAGE_END_TIME, value: \"{0}\"}}]",
                                   static_cast<int64_t>(stamp)));
    }
};

TEST_F(OpenPackageTest, ThePlayersOwnDaysOutliveTheEventAndNeverComeBack)
{
    EXPECT_TRUE(IsEnabled() && IsUpdate());
    // Three days from now, well past the end of the event itself. With an end of his own the offer
    // stays on, but IsUpdate turns false.
    SetEnd("2026-03-11 10:00:00");
    EXPECT_TRUE(IsEnabled());
    EXPECT_FALSE(IsUpdate());
    SetLocalServerTime(DateTime::Parse("2026-03-11 09:59:00").value());
    EXPECT_TRUE(IsEnabled());
    EXPECT_EQ(GetRemainTime().TotalSeconds(), 60);
    SetLocalServerTime(DateTime::Parse("2026-03-11 10:00:01").value());
    EXPECT_FALSE(IsEnabled());
    // A new run of the event that covers the current time changes nothing, as the player's own end
    // has passed.
    FillTable(
        "events",
        R"({id: 3, event_id: 3, enabled: 1, market: all, min_ver: "0.0.0", max_ver: "9.9.9", start: "2026-03-09 10:00:00",
                            end: "2026-03-15 20:00:00", ui_out: "2026-03-15 20:00:00"})");
    EXPECT_FALSE(IsEnabled() || IsUpdate());
}

TEST_F(OpenPackageTest, ItNeedsTheStageAndSomethingToSell)
{
    ReachStage(8);
    EXPECT_FALSE(IsEnabled());
    EXPECT_TRUE(IsFirstShow());
    ReachStage(9);
    EXPECT_FALSE(IsFirstShow());
    // Product 2 is still unbought, yet buying product 1 alone ends the offer.
    Buy(1);
    EXPECT_FALSE(IsEnabled());
}
}
}
