/*
 * Drives the heart simulator with simulated frames and a fake server, and checks the count and the
 * seconds to the next heart. LogIn puts a stock and the time of its last change on the server,
 * Play and StayAway let time pass, and the simulator reports regrown hearts with a sync call. The
 * answer function notes that call in syncs, then fails, refuses or stores it, and each successful
 * answer brings the kept stock back into the model. The flags that decide this must be set before
 * the frame in which a sync falls due.
 */
#include "server/api/Server.h"
#include "server/model/time/HeartSimulator.h"
#include "server/records/player/AdventureUserAttr.h"
#include "server/records/ports/DisplayedAttrPort.h"
#include "tests/server/FakeGameServer.h"
#include "tests/server/ModelFixture.h"

using namespace platform;
using testing::ElementsAre;
using testing::IsEmpty;

namespace game
{
namespace
{
constexpr int64_t START = 1'615'388'400'000; // The server's time, years before the device's.

// Five hearts, one every ten minutes, and a server that keeps what it is told.
class HeartTest : public ModelFixture
{
protected:
    HeartTest()
    {
        FillTable("systems", "{key: heart_charge_timer, value: 600}, {key: heart_charge_max, value: 5}");
        server.answer = [this](const FakeGameServer::Call& call)
        {
            if (call.method != EServerMethod::USERATTR_HEART_SYNC)
                return Attr();
            // Noted before the outcome is decided, so that failed and refused syncs are listed
            // too. The time is the heart's due moment in seconds from START, negative if it lay
            // before the login.
            syncs.push_back(
                Format("{0} at {1}", call["heart_new"], (std::stoll(call["heart_tm"]) - START) / 1000));
            if (isFailing)
                return FakeGameServer::Failure(1);
            // A refusal is a success to the caller, but its answer brings the old count and time
            // back.
            if (refusesHearts)
                return Attr();
            kept = {std::stoll(call["heart_new"]), std::stoll(call["heart_tm"])};
            return Attr();
        };
    }

    void LogIn(int count, int secondsSinceChange)
    {
        // LogIn(0, 700) puts the last change at -700 s. One interval of 600 s has passed since, so
        // the first frame brings one heart and 500 s remain.
        kept = {count, START - secondsSinceChange * 1000};
        model().ParseServerResponse({}, Format(R"({{"_stm": {0}, "data": {1}}})", START, Attr()));
        model().timeSimulator().Restart();
        hearts().Restart();
        Frames(1, 0);
    }
    void Play(int seconds) { Frames(seconds * 4, 0.25); }
    // The game makes no frames meanwhile.
    void StayAway(int seconds)
    {
        // The clock jumps by all but two seconds and the frames of Play(2) make up the rest, so
        // the total is exact. Fewer than two seconds would give a negative step.
        clock->Advance(seconds - 2);
        Play(2);
    }
    static HeartSimulator& hearts() { return model().heartSimulator(); }
    static std::string Shown()
    {
        return Format("{0} ({1})", hearts().HeartCount(), hearts().NextHeartRemainSeconds());
    }

    FakeGameServer server;
    struct
    {
        int64_t count, changed;
    } kept{};
    bool isFailing = false;
    bool refusesHearts = false;
    std::string news; // Stands in each answer, too.
    Texts syncs;

private:
    std::string Attr() const
    {
        return Format(R"({{{0}"adventure_user_attr": {{"heart": {1}, "heart_last_changed": {2}}}}})", news,
                      kept.count, kept.changed);
    }
};

TEST_F(HeartTest, TheyGrowBackOneByOneAndTheServerHearsOfEach)
{
    LogIn(3, 100);
    std::vector<int64_t> counts;
    hearts().heartCountObserable().Subscribe([&](int64_t count) { counts.push_back(count); });
    EXPECT_EQ(Shown(), "3 (500)");
    EXPECT_EQ(hearts().GetRemainTimeUntilMax(), 1100);
    Play(510);
    EXPECT_EQ(Shown(), "4 (590)");
    EXPECT_FALSE(model().adventure_user_attr()->IsHeartFull());
    Play(1300);
    EXPECT_EQ(Shown(), "5 (0)");
    EXPECT_TRUE(model().adventure_user_attr()->IsHeartFull());
    EXPECT_THAT(syncs, ElementsAre("4 at 500", "5 at 1100"));
    EXPECT_THAT(counts, ElementsAre(3, 4, 5));
}

TEST_F(HeartTest, TimeAwayCountsUpToTheCap)
{
    LogIn(0, 700);
    EXPECT_EQ(Shown(), "1 (500)");
    // At 1200 s two more hearts have come, at 500 and 1100, and one call tells of both with the
    // later time.
    StayAway(1200);
    EXPECT_EQ(Shown(), "3 (500)");
    StayAway(8 * 3600);
    EXPECT_EQ(Shown(), "5 (0)");
    EXPECT_THAT(syncs, ElementsAre("1 at -100", "3 at 1100", "5 at 2300"));
}

TEST_F(HeartTest, SettingTheDevicesClockChangesNothing)
{
    LogIn(1, 0);
    clock->utcTicks += TimeSpan::TICKS_PER_DAY;
    Play(10);
    EXPECT_EQ(Shown(), "1 (590)");
    clock->utcTicks -= 400 * TimeSpan::TICKS_PER_DAY;
    Play(10);
    EXPECT_EQ(Shown(), "1 (580)");
}

TEST_F(HeartTest, AFailedSyncAddsNoHeartsAndTheNextMakesUpForIt)
{
    struct Counter : DisplayedAttrPort
    {
        int64_t hearts = 0;
        void SetAttr(EAttrType type, int64_t value) override
        {
            if (type == EAttrType::Heart)
                hearts = value;
        }
    };
    const auto counter = std::make_shared<Counter>();
    DisplayedAttrPort::Use(counter);
    isFailing = true;
    LogIn(1, 610);
    Play(10);
    EXPECT_EQ(Shown(), "2 (580)");
    EXPECT_EQ(counter->hearts, 2);
    isFailing = false;
    // The failed call isn't repeated while no further heart is due. The next one sends the total,
    // 3, rather than an increment, so it covers the heart that was lost.
    StayAway(590);
    EXPECT_EQ(Shown(), "3 (590)");
    EXPECT_THAT(syncs, ElementsAre("2 at -10", "3 at 590"));
}

TEST_F(HeartTest, AHeartSpentFromAFullStockIsGoneAtOnceAndOnlyOnce)
{
    LogIn(5, 9000);
    // A heart taken from a full stock starts a fresh interval at once, although the last change
    // was 9000 s ago.
    hearts().SetFakeValue(1);
    EXPECT_EQ(Shown(), "4 (600)");
    // Now the server has booked the spending as well. Its answer must replace the local deduction,
    // not add to it, or 3 would show.
    kept = {4, START};
    Server::Instance().todo({});
    Play(10);
    EXPECT_EQ(Shown(), "4 (590)");
    hearts().SetFakeValue(1); // They aren't full.
    EXPECT_EQ(Shown(), "4 (590)");
    StayAway(600);
    EXPECT_THAT(syncs, ElementsAre("5 at 600"));
}

TEST_F(HeartTest, ASpendingThatTheServerNeverHeardOfDoesNotPassTheCap)
{
    LogIn(5, 9000);
    hearts().SetFakeValue(1);
    isFailing = true;
    // The server still keeps 5, so the heart regrown at 600 s must not make it 6. Its failed sync
    // isn't sent again in the seconds that follow.
    StayAway(610);
    Play(5);
    EXPECT_EQ(Shown(), "5 (0)");
    EXPECT_THAT(syncs, ElementsAre("5 at 600"));
}

TEST_F(HeartTest, NothingIsChangedUnderACallInFlight)
{
    LogIn(1, 0);
    // Six intervals go by without a frame. The next call is still unanswered when the updater
    // runs, so the count has to wait.
    clock->Advance(3600);
    Server::Instance().todo({});
    hearts().CallSimulateUpdater();
    EXPECT_EQ(model().adventure_user_attr()->heart(), 1);
}

TEST_F(HeartTest, ThePlayersOwnCapRaisesEverybodys)
{
    LogIn(5, 100);
    model().adventure_user_attr()->set_heart_max("8");
    // Five were a full stock under the cap of 5, but with 8 the interval runs on from the last
    // change: 600 - 100 - 1 = 499.
    Play(1);
    EXPECT_EQ(Shown(), "5 (499)");
}

TEST_F(HeartTest, WithoutAnIntervalNoneGrowsBack)
{
    SetSystem("heart_charge_max", "5");
    LogIn(2, 9000);
    EXPECT_EQ(Shown(), "2 (0)");
    EXPECT_THAT(syncs, IsEmpty());
}

// The tables have changed while he plays.
TEST_F(HeartTest, AHeartThatTheServerDoesntCountIsNotToldAgainEverySecond)
{
    LogIn(3, 590);
    refusesHearts = true;
    Play(50);
    EXPECT_THAT(syncs, ElementsAre("4 at 10"));
    EXPECT_EQ(hearts().HeartCount(), 3);
}

TEST_F(HeartTest, NewRulesHoldAsSoonAsAnAnswerBringsThem)
{
    LogIn(3, 590);
    refusesHearts = true;
    news = R"("statics": {"systems": {"version": 2, "data": [{"key": "heart_charge_timer", "value": "1200"},
                                                             {"key": "heart_charge_max", "value": "4"}]}},)";
    // The sync at 10 s is refused, but its answer brings the interval of 1200 s. Counted from the
    // last change at -590, the next heart is due at 610, which is 590 s away at second 20.
    Play(20);
    EXPECT_EQ(Shown(), "3 (590)");
    refusesHearts = false;
    Play(600);
    EXPECT_EQ(Shown(), "4 (0)");
    EXPECT_THAT(syncs, ElementsAre("4 at 10", "4 at 610"));
}

TEST_F(HeartTest, TheClockFollowsTheLastAnswerUntilTheModelIsCleared)
{
    EXPECT_TRUE(model().timeSimulator().Start());
    EXPECT_FALSE(model().timeSimulator().Start());
    EXPECT_THAT(errors, ElementsAre("[SERVER_HEART] not initialed ServerModel"));
    LogIn(5, 0);
    Play(90);
    EXPECT_EQ(ServerTime::Now().ToText(), "2021-03-11 00:01:30");

    // The player is back, and no frame has passed.
    model().ParseServerResponse({}, Format(R"({{"_stm": {0}, "data": {{}}}})", START - 60'000));
    // The answer has set the clock to 23:59:00, and the hour on the device is added to it without
    // a frame.
    clock->Advance(3600);
    EXPECT_EQ(ServerTime::Now().ToText(), "2021-03-11 00:59:00");
    model().Clear();
    Play(5);
    EXPECT_EQ(ServerTime::Now().ToText(), "2021-03-11 00:59:00");
}
}
}
