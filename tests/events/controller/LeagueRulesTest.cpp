/*
 * Checks when a league season counts as running, when its reward is due, when a group is complete
 * and which stage of the kept map comes next. The fixture fills two events of season 7, brings the
 * player to stage 61 and registers the event controller. Each test then moves the server clock,
 * fills the player's model or the device's cache, and asks TopLeagueHelper or PopupTopLeague. The
 * answers hang on both the clock and the filled data, so these must be in place before the
 * question.
 */
#include "events/EventController.h"
#include "events/league/PopupTopLeague.h"
#include "events/league/TopLeagueHelper.h"
#include "framework/core/controllers/QelAppController.h"
#include "framework/core/files/LocalCacheHelper.h"
#include "server/statics/Statics.h"
#include "tests/platform/FreshStart.h"
#include "tests/server/FakeGameServer.h"
#include "tests/server/FillModel.h"
#include "tests/server/FillTable.h"

#include <gmock/gmock.h>

namespace game
{
namespace
{
using platform::DateTime;

// Season 7 runs on the first of January; its reward can be taken until the third.
class LeagueRulesTest : public FreshStart
{
protected:
    // Both rows name season 7 in event_val1 and follow on each other: event 1 ends at midnight of
    // January 2, and its ui_out of 02:00 is the start of event 4, which ends a day after event 1.
    LeagueRulesTest()
    {
        QelAppController::Instance().Init(ServerTime::Now);
        FillTable("events",
                  R"({id: 1, event_id: 1, event_val1: 7, enabled: 1, min_stage: 61, min_ver: "0.0.1",
                                max_ver: "9.9.9", market: all, start: "2026-01-01 00:00:00",
                                end: "2026-01-02 00:00:00", ui_out: "2026-01-02 02:00:00"},
                               {id: 4, event_id: 4, event_val1: 7, enabled: 1, min_stage: 61, min_ver: "0.0.1",
                                max_ver: "9.9.9", market: all, start: "2026-01-02 02:00:00",
                                end: "2026-01-03 00:00:00", ui_out: "2026-01-03 00:00:00"})");
        // Just the min_stage of both rows, so the stage never stands in the way.
        ReachStage(61);
        QelAppController::Instance().Register(std::make_shared<EventController>());
    }

    // Format turns doubled braces into single ones. The value is itself JSON held as text, hence
    // the escaped quotes: season 7 not yet taken becomes {"Season":7,"Reward":false}.
    static void SetFlag(int season, bool isTaken)
    {
        FillModel(platform::Format(
            R"(user_flag_list: [{{key: top_league_season_reward, value: "{{\"Season\":{0},\"Reward\":{1}}}"}}])",
            season, isTaken ? "true" : "false"));
    }
    // SetSeason gets the event's row but no time, so the clock must be set before it. The time
    // must be one that parses, as the result is dereferenced unchecked.
    static int64_t SeasonAt(const char* time)
    {
        SetLocalServerTime(*DateTime::Parse(time));
        TopLeagueHelper::SetSeason(*Statics::Instance().events.Find(1));
        return TopLeagueHelper::Season();
    }
};

TEST_F(LeagueRulesTest, TheSeasonStaysWhileItsRewardWaits)
{
    EXPECT_EQ(SeasonAt("2026-01-01 12:00:00"), 7);
    EXPECT_EQ(SeasonAt("2026-01-02 00:10:00"), 0) << "he has never played in it";
    // With a flag of this season whose reward is not taken, the same moment ten minutes after the
    // end now gives 7. A flag of season 6, or one already taken, gives 0 again.
    SetFlag(7, false);
    EXPECT_EQ(SeasonAt("2026-01-02 00:10:00"), 7);
    SetFlag(6, false);
    EXPECT_EQ(SeasonAt("2026-01-02 00:10:00"), 0);
    SetFlag(7, true);
    EXPECT_EQ(SeasonAt("2026-01-02 00:10:00"), 0);
}

TEST_F(LeagueRulesTest, TheSeasonEndsBeforeTheEyesOfWhoNeverPlayedInIt)
{
    EXPECT_EQ(SeasonAt("2026-01-01 23:59:50"), 7);
    // Only the clock moves here, SetSeason is not called again: the 7 found ten seconds before the
    // end must turn to 0 by itself.
    SetLocalServerTime(*DateTime::Parse("2026-01-02 00:00:01"));
    EXPECT_EQ(TopLeagueHelper::Season(), 0);
}

TEST_F(LeagueRulesTest, ARewardWaitsFromTheLeaguesEndToThatOfItsOwnEvent)
{
    // The first second of January 2 already counts. The wait goes on past 02:00, where event 4
    // takes over from event 1, and is over one second after event 4 has ended.
    const std::pair<const char*, bool> CASES[]{{"2026-01-01 23:59:59", false},
                                               {"2026-01-02 00:00:00", true},
                                               {"2026-01-02 02:00:01", true},
                                               {"2026-01-03 00:00:01", false}};
    for (const bool isTaken : {false, true})
    {
        SetFlag(7, isTaken);
        for (const auto& [time, isDue] : CASES)
        {
            // Filled by the call. Starting from 0 shows that season 7 is told even when no reward
            // is due.
            int64_t season = 0;
            SetLocalServerTime(*DateTime::Parse(time));
            EXPECT_EQ(TopLeagueHelper::IsNeedUIReward(season), isDue && !isTaken) << time;
            EXPECT_EQ(season, 7);
        }
    }
}

// Else the popup that pays him would open with numbers in place of names.
TEST_F(LeagueRulesTest, AGroupIsThereWhenItsNamesAre)
{
    SetFlag(7, false);
    SetLocalServerTime(*DateTime::Parse("2026-01-02 00:10:00"));
    FakeGameServer server;
    int namesAsked = 0;
    server.answer = [&](const FakeGameServer::Call& call) -> std::string
    {
        if (call.method == EServerMethod::TOPLEAGUE_GROUP)
            return R"({"top_league_rank_info_list": [{"user_id": "12", "trophy": "3", "family_info_id": "0"}]})";
        // Any request but the one for the group is taken as the one for names. At this point the
        // group's list has been asked for, yet it must not count as final.
        ++namesAsked;
        EXPECT_FALSE(PopupTopLeague::HasFinalGroup(7));
        return "{}";
    };
    PopupTopLeague::LoadGroup(7, [](bool) {});
    // Gives the answers time to arrive. The empty answer names nobody, but the group is final once
    // it has come, so missing names don't hold it back for good.
    Frames(10);
    EXPECT_EQ(namesAsked, 1);
    EXPECT_TRUE(PopupTopLeague::HasFinalGroup(7));
}

// Else he would be paid for his place in that one.
TEST_F(LeagueRulesTest, AGroupIsNotThereIfThatOfTheNextSeasonHasComeBeforeItsNames)
{
    SetFlag(7, false);
    SetLocalServerTime(*DateTime::Parse("2026-01-02 00:10:00"));
    FakeGameServer server;
    server.answer = [](const FakeGameServer::Call& call) -> std::string
    {
        return call.method == EServerMethod::TOPLEAGUE_GROUP
                   ? R"({"top_league_rank_info_list": [{"user_id": "12", "trophy": "3", "family_info_id": "0"}]})"
                   : "{}";
    };
    PopupTopLeague::LoadGroup(7, [](bool) {});
    // Started before a frame has passed, so both loads are under way together and the group of
    // season 8 can replace that of season 7 while its names are still awaited.
    PopupTopLeague::LoadGroup(8, [](bool) {});
    Frames(10);
    EXPECT_FALSE(PopupTopLeague::HasFinalGroup(7));
}

TEST_F(LeagueRulesTest, AKeptMapThatHoldsItsStagesTwiceIsFetchedAnew)
{
    SeasonAt("2026-01-01 12:00:00");
    FillModel("top_league_user_info: {season: 7, stage: 2, map_number: 1}");
    // The first list is 20, 35, 50 twice over and is refused, which gives -1. The second repeats
    // only the single stage 20, which a map may do, so it is kept and stage 2 means its second
    // entry, 35.
    for (const auto& [stages, played] :
         {std::pair{R"("20","35","50","20","35","50")", -1}, {R"("20","35","20","50")", 35}})
    {
        LocalCacheHelper::SetKey<std::string>(
            "TOP_LEAGUE_MAP_INFO",
            platform::Format(R"({{"Season":7,"MapNumber":1,"StageIDs":[{0}]}})", stages));
        TopLeagueHelper::GetLocalCacheMapData();
        EXPECT_EQ(TopLeagueHelper::GetPlayMapNumber(), played) << stages;
    }
}

// The map that the device has kept.
TEST_F(LeagueRulesTest, StagesCountOnThroughTheMaps)
{
    SeasonAt("2026-01-01 12:00:00");
    LocalCacheHelper::SetKey<std::string>("TOP_LEAGUE_MAP_INFO",
                                          R"({"Season":7,"MapNumber":3,"StageIDs":["20","35","50"]})");
    FillModel("top_league_user_info: {season: 7, stage: 2, map_number: 2}");
    TopLeagueHelper::GetLocalCacheMapData();
    EXPECT_EQ(TopLeagueHelper::GetPlayMapNumber(), -1) << "it is another map";

    FillModel("top_league_user_info: {season: 7, stage: 2, map_number: 3}");
    TopLeagueHelper::GetLocalCacheMapData();
    // Two maps of three stages come before map 3, so the shown stage is 6 + onMap: 3 gives 9 and 4
    // gives 10. The stage id stays within the map instead: 0 gives the first, 20, and 4 the last,
    // 50.
    const struct
    {
        int onMap;
        int stageId;
        int shown;
    } CASES[] = {{0, 20, 6}, {1, 20, 7}, {3, 50, 9}, {4, 50, 10}};
    for (const auto& [onMap, stageId, shown] : CASES)
    {
        FillModel("top_league_user_info: {season: 7, map_number: 3, stage: " + std::to_string(onMap) + "}");
        EXPECT_EQ(TopLeagueHelper::GetPlayMapNumber(), stageId) << onMap;
        EXPECT_EQ(TopLeagueHelper::GetPlayStage(), shown) << onMap;
    }
}
}
}
