/*
 * Fills the events table with rows, sets the server's time and asks the controller which events of
 * a kind are running. Rows differ in kind and dates, so their ids tell which were chosen.
 */
#include "events/EventController.h"

#include "framework/core/controllers/QelAppController.h"
#include "tests/platform/FreshStart.h"
#include "tests/server/FillModel.h"
#include "tests/server/FillTable.h"

#include <gmock/gmock.h>

using namespace game;
using testing::ElementsAre;

namespace
{
class RunningEvents : public FreshStart
{
protected:
    // Doubled braces stand for single ones in the result. The comma at the end lets rows be joined
    // with +, and all dates mean midnight.
    static std::string Row(int id, int kind, const std::string& start, const std::string& end)
    {
        return platform::Format(
            R"({{id: {0}, event_id: {1}, enabled: 1, min_stage: -1, market: ALL, min_ver: "0.0.0", )"
            R"(max_ver: "99.0.0", start: "{2}", end: "{3}", ui_out: "{3}"}},)",
            id, kind, start + " 00:00:00", end + " 00:00:00");
    }
    std::vector<int> Running(int kind)
    {
        std::vector<int> ids;
        for (const auto& row : controller.GetEventsByEventID(kind))
            ids.push_back(row->id);
        return ids;
    }

    EventController controller;
};
}

TEST_F(RunningEvents, TheyFollowTheDateAndEachEndIsToldOnce)
{
    FillTable("events", Row(7, EEventID::FRIEND_INVITE, "2025-12-01", "2026-01-03") +
                            Row(5, EEventID::FRIEND_INVITE, "2025-12-01", "2026-02-01") +
                            Row(6, EEventID::FRIEND_INVITE, "2026-01-04", "2026-02-01") +
                            Row(8, EEventID::FAM_CHEST, "2025-12-01", "2026-02-01"));
    SetLocalServerTime(platform::DateTime(2026, 1, 1));
    std::vector<int> ended;
    const platform::Mortal listener;
    controller.ExpiredEventHandler.Subscribe(listener, [&](const auto& event) { ended.push_back(event.id); });

    // Row 6 hasn't started on 1 January. Row 8 is within its dates, but its kind is never run.
    EXPECT_THAT(Running(EEventID::FRIEND_INVITE), ElementsAre(7, 5));
    EXPECT_THAT(Running(EEventID::FAM_CHEST), testing::IsEmpty());

    // By 6 January row 7 has ended and row 6 has begun. Asking twice must report the end of 7 only
    // once.
    SetLocalServerTime(platform::DateTime(2026, 1, 6));
    EXPECT_THAT(Running(EEventID::FRIEND_INVITE), ElementsAre(5, 6));
    EXPECT_THAT(Running(EEventID::FRIEND_INVITE), ElementsAre(5, 6));
    EXPECT_THAT(ended, ElementsAre(7));
}

TEST_F(RunningEvents, TheLogNamesAnEnabledRowWhoseKindNeverRuns)
{
    QelAppController::Instance().Register(std::make_shared<EventController>());
    FillTable("events", Row(7, EEventID::FRIEND_INVITE, "2025-12-01", "2026-01-03") +
                            Row(8, 502, "2025-12-01", "2026-02-01"));
    std::vector<std::string> lines;
    const int listener =
        platform::Log::Listen([&](const platform::LogLine& line) { lines.emplace_back(line.message); });
    EventController::FollowTables();
    // The listener refers to the local list, so it has to go before the test returns.
    platform::Log::StopListening(listener);
    // Both rows are enabled, but only the kind that doesn't run may be logged.
    EXPECT_THAT(lines, ElementsAre(testing::HasSubstr("502")));
}
