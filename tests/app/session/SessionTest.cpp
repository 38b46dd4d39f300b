/*
 * Checks two records of playing time: the app's own, in seconds, whose sessions end when the focus
 * is lost, and a signed-in player's, in milliseconds, which bridges short absences. The tests
 * drive both with focus changes and a clock of their own.
 */
#include "app/session/SessionManager.h"
#include "app/session/yad/SessionManager.h"
#include "framework/core/files/LocalCache.h"
#include "platform/data/Preferences.h"
#include "tests/platform/FreshStart.h"

#include <gmock/gmock.h>

using namespace game;
using platform::JsonNode;
using testing::ElementsAre;
using testing::HasSubstr;

namespace
{
class SessionTest : public FreshStart
{
protected:
    // The time passes after the change of focus, so a session's end shows only at the next call.
    void Stay(double seconds, bool inFront)
    {
        world->SetFocus(inFront);
        clock->Advance(seconds);
    }

    static std::vector<std::string> Lengths(const JsonNode& times)
    {
        std::vector<std::string> lengths;
        for (const auto& [end, length] : times.Members())
            lengths.push_back(length.Text());
        return lengths;
    }

    bool SignIn(const std::string& userId)
    {
        LocalCache::Instance().Init("app", EPlatformType::Android, EDeploy::DEV);
        return QELYAD::SessionManager::Instance().Init(
            {.userId = userId, .coolTime = 1800, .clock = [this] { return 1e12 + clock->seconds * 1000; }});
    }

    static std::string Recorded()
    {
        return LocalCache::Instance()
            .App.LoadJson("YAD_SESSION_st_7_DEV", false)
            .value_or(JsonNode())
            .ToText();
    }
};

TEST_F(SessionTest, TheAppsSessionsEndWithTheFocusAndAStagesOnlyPause)
{
    SessionManager& sessions = SessionManager::Instance();
    Stay(10.5, true);
    sessions.PlayIngameSessionTimer();
    Stay(20, true);
    Stay(100, false);
    Stay(0.4, true); // too short to count
    Stay(100, false);
    Stay(5, true);
    sessions.StopInagemSessionTimer();
    Stay(1, false);

    // The app's first session lasts 10.5 + 20 = 30.5 seconds, told as 30. The stage's adds up what
    // was spent in front: 20 + 0.4 + 5 = 25.4, told as 25.
    const JsonNode data = sessions.GetSessionTimeData();
    EXPECT_THAT(Lengths(data["st"]), ElementsAre("30", "5"));
    EXPECT_THAT(Lengths(data["pt"]), ElementsAre("25"));
    // Reading hands the times over, so a second call finds none.
    EXPECT_EQ(sessions.GetSessionTimeData().ToText(), R"({"st":{},"pt":{}})");
}

TEST_F(SessionTest, WhatTheLastProcessHasLeftIsKeptAndADamagedEntrySkipped)
{
    platform::Preferences::Current().Set("app_session_time", 2.5f);
    platform::Preferences::Current().Set("app_session_time_data", "1:7,damaged");
    EXPECT_THAT(Lengths(SessionManager::Instance().GetSessionTimeData()["st"]), ElementsAre("7", "2.5"));
    EXPECT_THAT(errors, ElementsAre(HasSubstr("value:damaged")));
}

TEST_F(SessionTest, OnlyTheLatestHundredAreKept)
{
    ASSERT_TRUE(SignIn("7"));
    SessionManager& sessions = SessionManager::Instance();
    // Ten seconds away are more than the cool time of 1.8, so each round makes a session in both
    // records. Of 102 the first two fall out.
    for (int second = 1; second <= 102; ++second)
    {
        Stay(second, true);
        Stay(10, false);
    }
    Stay(0, true);
    const JsonNode recorded = JsonNode::Parse(Recorded())["st"];
    ASSERT_EQ(recorded.Size(), 100u);
    EXPECT_THAT(Lengths(recorded.Items().front()), ElementsAre("3000"));
    const std::vector<std::string> lengths = Lengths(sessions.GetSessionTimeData()["st"]);
    ASSERT_EQ(lengths.size(), 100u);
    EXPECT_EQ(lengths.front() + " to " + lengths.back(), "3 to 102");
}

TEST_F(SessionTest, APlayersSessionGoesOnAfterAShortAbsenceAndOutlastsTheProcess)
{
    EXPECT_FALSE(SignIn(""));
    ASSERT_TRUE(SignIn("7"));
    Stay(10, true);
    Stay(1, false);
    Stay(9, true);
    Stay(2, false);
    // The 1 second away is within the cool time and counts towards the session: 10 + 1 + 9 = 20
    // seconds.
    EXPECT_EQ(Recorded(), R"({"st":[{"1000000020000":"20000"}]})");

    Restart();
    ASSERT_TRUE(SignIn("7"));
    // After 2 seconds away, longer than the cool time, this is a new entry beside the kept one. It
    // ends at 22 + 3 = 25 seconds.
    Stay(3, true);
    Stay(0, false);
    EXPECT_EQ(Recorded(), R"({"st":[{"1000000020000":"20000"},{"1000000025000":"3000"}]})");
}
}
