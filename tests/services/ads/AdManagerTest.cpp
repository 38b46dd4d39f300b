/*
 * Checks when an ad is offered, how a view ends and what is paid for it. A test starts a view with
 * Watch, tells the kit's steps with Tell and lets time run with Pass. What comes of it is read
 * from results (the answers to the one who asked), rewardPopups and TakeCalls. The answers pile up
 * until a test takes them out, so a later expectation also lists those of earlier views.
 */
#include "framework/ui/popups/ScreenCover.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "platform/time/MessageBus.h"
#include "services/ads/QelSoomlaTracebackHelper.h"
#include "tests/services/ads/AdsTest.h"

namespace game
{
namespace
{
using namespace testing;
using namespace QELYAD::Ads;
using platform::MessageBus;
using enum AdKitPort::Step;

class Ads : public AdsTest
{
protected:
    Ads()
    {
        // Comes before Start, so that whatever Start asks of the port reaches this kit.
        AdKitPort::Use(kit);
        Start();
    }

    // Tells the reward before the close. A close alone doesn't settle a view, since a reward may
    // still follow it, so some time has to pass before the outcome is read.
    void WatchToTheEnd(AD_PLACEMENT place)
    {
        Watch(place);
        Tell(RECEIVED_REWARD);
        Tell(CLOSED);
        Pass(1);
    }

    std::shared_ptr<QuietKit> kit = std::make_shared<QuietKit>();
};

TEST_F(Ads, AreOfferedOnlyToThoseWhoMaySeeThem)
{
    // Each pair stands on the two sides of a limit: stage 30, age 14, fewer than two views. The
    // mended half has to be filled in before the next pair, so that only one condition refuses at
    // a time.
    const std::pair<const char*, const char*> refusedAndMended[] = {
        {"stage_info: {current_stage: 29}", "stage_info: {current_stage: 30}"},
        {"adventure_user_profile: {age: 13}", "adventure_user_profile: {age: 14}"},
        {"user_ad_info_set: {2: {views: 2}}", "user_ad_info_set: {2: {views: 1}}"},
    };
    for (const auto& [refused, mended] : refusedAndMended)
    {
        FillModel(refused);
        EXPECT_FALSE(ads.GetAdByPlacement(SHOP, true)) << refused;
        FillModel(mended);
        // SHOP can be asked twice in a row, as an offer doesn't put it to rest the way it does
        // GAME.
        ASSERT_TRUE(ads.GetAdByPlacement(SHOP)) << mended;
        EXPECT_EQ(ads.GetAdByPlacement(SHOP)->id, 2);
    }
    FillTable("advertisement_tier",
              R"({id: 1, tier: 2, payment_amount: "0:9000", google_c_ver: "0.0.0", google_chk: 1})");
    // The 5000 lies between 0 and 9000, which puts the player in tier 2, and SHOP offers him
    // nothing there.
    FillModel("payment_stats_monthly: {price: 5000}");
    EXPECT_EQ(ads.UserTier(), 2);
    EXPECT_FALSE(ads.GetAdByPlacement(SHOP));
}

TEST_F(Ads, ThoseThatAreUsedUpAreBackAtTheServersMidnight)
{
    QelAppController::Instance().Init(ServerTime::Now);
    ads.Initialize();
    FillModel("user_ad_info_set: {2: {views: 2}}");
    constexpr double DAY = 86'400;
    // At 86,399 seconds the two views still count, at 86,400 they are forgotten. The first round
    // relies on Pass leaving the server's clock alone, as 1.1 seconds more would be past midnight.
    for (const auto& [seconds, isOffered] : {std::pair(DAY - 1, false), {DAY, true}})
    {
        SetServerSeconds(seconds);
        Pass(1.1);
        EXPECT_EQ(ads.GetAdByPlacement(SHOP, true) != nullptr, isOffered) << seconds;
    }
}

TEST_F(Ads, APlaceRestsAfterAnOfferThatWasMadeAndAfterAView)
{
    // An ask that finds no ad ready doesn't start the rest, so the next one succeeds at once. That
    // offer does start it, and the third ask is refused.
    kit->isReady = false;
    EXPECT_FALSE(ads.GetAdByPlacement(GAME));
    kit->isReady = true;
    const AdManager::Row ad = ads.GetAdByPlacement(GAME);
    ASSERT_TRUE(ad);
    EXPECT_FALSE(ads.GetAdByPlacement(GAME));

    WatchToTheEnd(GAME);
    // With false the question leaves the reward in place; without it the reward is used up, so the
    // third question gets false.
    EXPECT_TRUE(ads.ShouldPerformRewardAction(GAME, false));
    EXPECT_TRUE(ads.ShouldPerformRewardAction(GAME));
    EXPECT_FALSE(ads.ShouldPerformRewardAction(GAME));
    EXPECT_EQ(rewardPopups, 0);

    // The view was at second 0 and the place rests for 60 seconds: 60 - 45 leaves 15, 59.9 is
    // still too early, and 60 is enough.
    SetServerSeconds(45);
    EXPECT_EQ(ads.GetAdViewRemainTime(ad), 15);
    SetServerSeconds(59.9);
    EXPECT_FALSE(ads.GetAdByPlacement(GAME));
    SetServerSeconds(60);
    EXPECT_TRUE(ads.GetAdByPlacement(GAME));
}

TEST_F(Ads, TheNextPlayerIsOfferedHisOwnAndHasEarnedNothing)
{
    ASSERT_TRUE(ads.GetAdByPlacement(GAME));
    WatchToTheEnd(GAME);
    // Drops the earned reward and the rest together. The clock hasn't moved, so the rest of the
    // first player would otherwise still refuse the offer below.
    platform::Globals::EndSession();
    ads.RefreshUserTier(); // The next player signs in.
    EXPECT_FALSE(ads.ShouldPerformRewardAction(GAME));
    EXPECT_TRUE(ads.GetAdByPlacement(GAME));
}

TEST_F(Ads, ARewardJustAfterTheCloseIsPaidOnceWithTheLastImpression)
{
    Watch(SHOP);
    // Refused at once, which is why false comes before true in the results.
    Watch(SHOP); // The first one still runs.
    MessageBus::Send(QELMoPubImpressionData{"old", "", 1, "", "", "", ""});
    MessageBus::Send(QELMoPubImpressionData{"a \"net\"", "", 0.25, "", "", "", ""});
    Tell(CLOSED);
    Tell(RECEIVED_REWARD);
    Tell(CLOSED);
    Pass(2);
    EXPECT_THAT(results, ElementsAre(false, true));
    EXPECT_EQ(rewardPopups, 1);
    EXPECT_FALSE(SimpleLoading::IsActive());
    // Both closes are logged, but there is only one payment. The second impression has replaced
    // the first, and its quotes are escaped in the log.
    EXPECT_THAT(TakeCalls(),
                UnorderedElementsAre("1 s 6 1", "1 c 6 1", R"(1 r 6 1{"net":"a \"net\"","rev":0.25})",
                                     "1 c 6 1", "pay 2"));
    // The impression went with the first reward, so this one is logged without any.
    WatchToTheEnd(SHOP);
    EXPECT_THAT(TakeCalls(), Contains("1 r 6 1"));
}

TEST_F(Ads, TheLateCloseOfOneThatFailedDoesNotEndTheNext)
{
    Watch(SHOP);
    MessageBus::Send(AdKitPort::Event{EMoPubAdType::REWARDED_VIDEO, FAILED_TO_PLAY, ""});
    Tell(CLOSED);
    // A close takes effect only after a while. Were the late one counted against this view, the
    // pass would add a second answer.
    Watch(SHOP);
    Pass(2);
    EXPECT_THAT(results, ElementsAre(false));
}

TEST_F(Ads, OneThatOpensWhenHeWaitsNoLongerIsPaidOnceIfHeSeesItAll)
{
    for (const bool seesAll : {true, false})
    {
        // The callback owns the cover through its capture, so the screen stays covered for as long
        // as the callback is kept.
        ads.WatchAdvertisement(ads.GetAdByPlacement(SHOP, true),
                               [this, cover = ScreenCover(ScreenCover::DIMMED)](bool earned)
                               { results.push_back(earned); });
        ads.GiveUp(EMoPubAdType::REWARDED_VIDEO);
        // Taking the answer out here lets the empty list further down prove that the callback
        // isn't called again when the ad opens after all.
        EXPECT_THAT(std::exchange(results, {}), ElementsAre(false));
        EXPECT_FALSE(SimpleLoading::IsActive());
        Tell(SHOWN);
        if (seesAll)
            Tell(RECEIVED_REWARD);
        Tell(CLOSED);
        Pass(2);
        EXPECT_THAT(results, testing::IsEmpty()) << "he has heard the end";
        // Still 1 after the second round, in which no reward is told: the count runs on through
        // both rounds.
        EXPECT_EQ(rewardPopups, 1);
    }
    EXPECT_THAT(TakeCalls(), Contains("pay 2").Times(1));
}

TEST_F(Ads, WhoWatchesOneWhoseEndIsNeverToldMayLeaveItAndIsPaidForWhatHeSawOnce)
{
    // The back key is refused right after the reward and accepted once this much time has passed.
    constexpr double LONGER_THAN_ANY = 181;
    const auto leave = [this]
    {
        Pass(LONGER_THAN_ANY);
        EXPECT_TRUE(SimpleLoading::LeaveByBackKey());
        Pass(0.5);
        EXPECT_FALSE(SimpleLoading::IsActive());
    };
    Watch(SHOP);
    Tell(SHOWN);
    Tell(RECEIVED_REWARD);
    EXPECT_FALSE(SimpleLoading::LeaveByBackKey()) << "it still runs";
    leave();
    EXPECT_THAT(std::exchange(results, {}), ElementsAre(true));
    Tell(CLOSED);
    EXPECT_EQ(rewardPopups, 1);

    Watch(SHOP);
    Tell(SHOWN);
    leave();
    EXPECT_THAT(results, ElementsAre(false));
    // The reward comes after he has left with false. It is still paid, hence the second pop-up,
    // but the answer he was given stays as it is.
    Tell(RECEIVED_REWARD);
    Tell(CLOSED);
    EXPECT_EQ(rewardPopups, 2) << "the kit has only been late";
    WatchToTheEnd(SHOP);
    EXPECT_THAT(results, ElementsAre(false, true));
}

TEST_F(Ads, ARewardThatTheServerRefusesIsNotEarned)
{
    // Only the logging of ads succeeds. Every other call fails, the payment among them, so a view
    // seen to its end still answers false.
    server.answer = [](const FakeGameServer::Call& call)
    { return call.method == EServerMethod::LOGS_AD ? "{}" : FakeGameServer::Failure(1); };
    WatchToTheEnd(GAME);
    EXPECT_THAT(results, ElementsAre(false));
    EXPECT_FALSE(ads.ShouldPerformRewardAction(GAME));
    EXPECT_FALSE(SimpleLoading::IsActive());
}

TEST_F(Ads, AFailedLoadIsTriedAgainThreeTimesAndOnceMoreWhenSomebodyWantsOne)
{
    kit->isReady = false;
    // Five failures lead to three requests, yet each of the five is logged. The Watch below is
    // answered with false at once and adds the fourth request.
    for (int failures = 0; failures < 5; ++failures)
        Tell(FAILED);
    EXPECT_THAT(kit->requests, ElementsAre("video", "video", "video"));
    EXPECT_THAT(TakeCalls(), Contains(R"(1 f -1 -1{"reason":2})").Times(5));
    Watch(SHOP);
    EXPECT_THAT(results, ElementsAre(false));
    EXPECT_EQ(kit->requests.size(), 4u);
}

TEST_F(Ads, OneThatHasBeenGivenUpIsAskedForAnewWhenHeComesToTheLobbyAndOneThatHasExpiredAtOnce)
{
    QelAppController::Instance().Init(ServerTime::Now);
    ads.Initialize();
    const auto arrive = [this]
    {
        kit->requests.clear();
        QelAppController::Instance().ReadyToEnterLobby();
        Pass(1);
    };
    arrive();
    EXPECT_THAT(kit->requests, IsEmpty()) << "both are there";

    // Only the video fails here and uses up its three tries. The interstitial isn't ready either
    // but hasn't been given up, so the lobby asks for the video alone. That one request and three
    // new tries make four.
    kit->isReady = false;
    for (int failures = 0; failures < 5; ++failures)
        Tell(FAILED);
    arrive();
    EXPECT_THAT(kit->requests, ElementsAre("video")) << "the other may still come";
    for (int failures = 0; failures < 5; ++failures)
        Tell(FAILED);
    EXPECT_EQ(kit->requests.size(), 4u) << "with three tries of its own";

    kit->requests.clear();
    Tell(EXPIRED);
    EXPECT_THAT(kit->requests, ElementsAre("video"));
}

TEST_F(Ads, AnInterstitialEarnsNothingAndStillRests)
{
    Watch(MAIL);
    Tell(SHOWN, EMoPubAdType::INTERSTITIAL_AD);
    // The answer comes with the showing, before the ad is dismissed.
    EXPECT_THAT(results, ElementsAre(false));
    // The true gets the row although the place is resting, which the remaining 60 seconds depend
    // on.
    EXPECT_EQ(ads.GetAdViewRemainTime(ads.GetAdByPlacement(MAIL, true)), 60);
    Tell(DISMISSED, EMoPubAdType::INTERSTITIAL_AD);
    EXPECT_THAT(TakeCalls(), ElementsAre("2 s 2 1", "2 c 2 1", "2 l -1 -1", "2 r 2 1", "2 l -1 -1"));
}

TEST_F(Ads, TheTrackerAnswersAllWhoWaitAndLaterOnlyChangesTheUser)
{
    struct Tracker final : ImpressionKitPort
    {
        void Start(const std::string&, const Configuration& configuration) override
        {
            // Kept instead of called, so that the test decides when the kit answers.
            finished = configuration.finished;
        }
        void ChangeUserId(const std::string& id) override { ids.push_back(id); }
        void AddExtraUserId(const std::string& id) override { ids.push_back(id); }
        Finished finished;
        std::vector<std::string> ids;
    };
    const auto tracker = std::make_shared<Tracker>();
    ImpressionKitPort::Use(tracker);
    const auto start = [this](const std::string& user)
    {
        QelSoomlaTracebackHelper::Initialize("key", user, true,
                                             [this](bool success) { results.push_back(success); });
    };

    start("7");
    start("7");
    // Told before the kit has answered, so nothing is passed on: "early" turns up in none of the
    // ids.
    QelSoomlaTracebackHelper::SetRegisteredTime("7", "early");
    tracker->finished(true);
    QelSoomlaTracebackHelper::SetRegisteredTime("7", "2026");
    // The kit has answered already, so this start gets its true without another answer and only
    // hands over the new user.
    start("8");
    EXPECT_THAT(results, ElementsAre(true, true, true));
    EXPECT_THAT(tracker->ids, ElementsAre("7_2026", "8"));
}
}
}
