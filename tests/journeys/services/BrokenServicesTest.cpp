/*
 * Starts and plays the game while parts of its server or its ad kits fail, and checks that the
 * player gets on regardless. A fault with Fault::ALWAYS lasts until EndFaults, so its place before
 * or after StartAt decides which start it hits. The parameterized fixture runs its two tests with
 * four kinds of fault, while the other tests pick their own. Several of them first tell the phone,
 * with ExpectFailedRequests, that requests are meant to fail.
 */
#include "platform/data/Files.h"
#include "server/statics/locale/LocaleHelper.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"
#include "services/ads/ImpressionKitPort.h"
#include "services/words/Checker.h"
#include "standin/ads/Ads.h"
#include "tests/journeys/services/ServicesJourney.h"

using standin::Fault;

namespace
{
class BrokenServices : public ServicesJourney, public testing::WithParamInterface<Fault::Kind>
{
protected:
    BrokenServices() { phone.ExpectFailedRequests(); }

    void Break(std::initializer_list<const char*> paths)
    {
        for (const char* path : paths)
            server.Spoil({.kind = GetParam(), .call = path, .times = Fault::ALWAYS, .seconds = 10});
    }
};

TEST_P(BrokenServices, TheFirstStartEndsAndTheBuiltInWordsAreBanned)
{
    using game::QelBannedWords::Checker;
    Break({"/users/step", "/skipping_platforms", "/words/", "/version", "/notice/meta"});
    StartAt(3);
    EXPECT_TRUE(Checker::Instance().Check(game::QelBannedWords::ECheckStyle::SIMPLE, true, "moderator"));
}

TEST_P(BrokenServices, AStartGetsPastTheNoticeFileAndThenPastItsPage)
{
    Break({"/static"});
    StartAt(3);
    // Break adds to what is in force. Without this the restart would meet both faults and not show
    // how it fares with /welcome alone.
    server.EndFaults();
    Break({"/welcome"});
    player.Restart();
}

INSTANTIATE_TEST_SUITE_P(Answers, BrokenServices,
                         testing::Values(Fault::NO_ANSWER, Fault::ERROR_CODE, Fault::GARBAGE, Fault::LATE));

TEST_F(ServicesJourney, AWordServerThatNeverAnswersHoldsUpNoStart)
{
    const auto secondsOfAStart = [this]
    {
        const double before = phone.Now();
        player.Restart();
        return phone.Now() - before;
    };
    StartAt(3);
    // Measured on a restart and not on StartAt, which also signs in, so the two times differ by
    // nothing but the fault.
    const double usual = secondsOfAStart();
    phone.ExpectFailedRequests();
    server.Spoil({.kind = Fault::LATE, .call = "/words/", .times = Fault::ALWAYS, .seconds = 100});
    EXPECT_NEAR(secondsOfAStart(), usual, 1);
}

TEST_F(ServicesJourney, FileServersThatAcceptAndKeepSilentHoldUpNoStartForLong)
{
    phone.ExpectFailedRequests();
    StartAt(3);
    for (const char* path : {"/skipping_platforms", "/locale/", "/version", "/words/", "/notice/meta"})
        server.Spoil({.kind = Fault::LATE, .call = path, .times = Fault::ALWAYS, .seconds = 1000});
    // With the cached texts still there, the silence on /locale/ might go unnoticed.
    platform::Files::Remove(game::LocaleHelper::CACHE_PATH());
    const double start = phone.Now();
    player.Restart();
    EXPECT_LT(phone.Now() - start, 60);
}

TEST_F(ServicesJourney, WithAdKitsThatFailOrKeepSilentHePlaysWithoutAds)
{
    struct SilentTracker final : game::QELYAD::Ads::ImpressionKitPort
    {
        void Start(const std::string&, const Configuration&) override {}
    };
    StartAt(FIRST_STAGE_WITH_ADS);
    // The shop shows its ad button once the day's free coins are taken. Unless he takes them here,
    // the check for BTN_AdGet below would pass for the wrong reason.
    player.Tap("BTN_CoinPlus")
        .Wait(1)
        .Scroll("PageShop/_scrollView", {0, 450})
        .Tap("BTN_Get")
        .WaitFor("PopupReward");
    for (const char* failure : {"start", "load"})
    {
        standin::AdSettings::Edit([&](standin::AdSettings& ads) { ads.fails = failure; });
        // The new start makes the ad kit go through its own start and load again, now with the
        // failure set.
        phone.Quit();
        phone.Start();
        SilentTracker::Use(std::make_shared<SilentTracker>());
        player.ReachHome().Tap("BTN_Stage").WaitFor("BTN_MainStart");
        EXPECT_FALSE(player.Sees("BTN_WatchAdStart")) << failure;
        player.PressBack().Tap("BTN_CoinPlus").Wait(1).Scroll("PageShop/_scrollView", {0, 450}).Wait(1);
        EXPECT_FALSE(player.Sees("BTN_AdGet")) << failure;
    }
}

TEST_F(ServicesJourney, ALogThatTheServerRefusesIsNoNewsForThePlayer)
{
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "logs/ad", .times = Fault::ALWAYS});
    bool isTold = false;
    // The hook has to run the frame itself. Looking after each frame also catches a popup that is
    // gone again before StartAt returns.
    phone.aroundFrame = [&](const auto& frame)
    {
        frame();
        isTold |= player::Sight::TopPopup() == "PopupSimple";
    };
    StartAt(3);
    EXPECT_FALSE(isTold);
    EXPECT_THAT(Calls("init"), testing::SizeIs(1));
}

// His session and his hearts are reported meanwhile.
TEST_F(ServicesJourney, WhoLosesTheServerInAStageIsLeftToHisGame)
{
    constexpr double ABSENCE = 200;
    StartAt(5);
    const double heartSeconds =
        game::ServerStatics::Systems::GetValue(game::ESystem::HEART_CHARGE_TIMER, 0.0);
    player.EnterStage().AwaitTurn();
    phone.ExpectFailedRequests();
    server.Spoil({.kind = Fault::NO_ANSWER, .times = Fault::ALWAYS});
    // Absences are added up until a heart is due: with a timer of 500 seconds he would leave three
    // times, 600 seconds in all. After each return the pause popup must be on top, not a message
    // about the server.
    for (double away = 0; away < heartSeconds; away += ABSENCE)
    {
        player.LeaveFor(ABSENCE).Wait(2);
        EXPECT_EQ(player::Sight::TopPopup(), "PopupGamePause");
    }
    // The record also holds requests that got no answer, so these two show what the game tried to
    // send.
    EXPECT_THAT(Calls("logs/stats"), testing::Not(testing::IsEmpty()));
    EXPECT_THAT(Calls("userattr/heart/sync"), testing::Not(testing::IsEmpty()));
}

TEST_F(ServicesJourney, WhatHeNeedsIsTriedAgainUntilItSucceedsAndTheBackKeyOffersToQuit)
{
    StartAt(5);
    phone.ExpectFailedRequests();
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "userattr/heart/decr", .times = Fault::ALWAYS});
    player.EnterStage().WaitFor("Try again").Wait(1);
    EXPECT_FALSE(player.Sees("PopupSimple/BTN_exit"));
    player.PressBack().WaitForPopup("PopupAppExit").PressBack().WaitForPopup("PopupSimple");
    server.EndFaults();
    player.Tap("Try again").AwaitTurn();
    // Five hearts at the start less one: the failed tries cost him nothing more.
    EXPECT_EQ(Books().hearts, 4);
}

TEST_F(ServicesJourney, AnAgeThatTheServerDoesNotTakeIsAskedForAtTheNextStart)
{
    phone.ExpectFailedRequests();
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "userprofile/update/age", .times = Fault::ALWAYS});
    phone.Start();
    player.Tap("BTN_AgreeAll").Tap("BTN_SNSLogin").Tap("BTN_Account1");
    player.Type("IV_INP_Age", "20").Tap("IV_BTN_Ok").Wait(1).ReachHome();

    phone.Quit();
    server.EndFaults();
    phone.Start();
    // A different age from the 20 that was not taken, so the books show which of the two arrived.
    player.Type("IV_INP_Age", "21").Tap("IV_BTN_Ok").ReachHome();
    EXPECT_EQ(Books().profile.age, 21);
}
}
