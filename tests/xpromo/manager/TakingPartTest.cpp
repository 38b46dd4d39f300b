/*
 * Follows a player through taking part: wishing for a promotion, making progress, completing it,
 * seeing the reward and going to the other app. Most tests prepare the server, Load, act, and
 * compare the calls that TakeCalls hands over and clears, so calls of the set-up have to be taken
 * out first where they would disturb. Answers given to AnswerNext go to the next calls of whatever
 * kind, which makes the order of the steps part of each test. At the end a fake phone records
 * which apps and pages are opened.
 */
#include "platform/data/Preferences.h"
#include "platform/device/Browser.h"
#include "platform/device/InstalledApps.h"
#include "tests/xpromo/manager/PromotionTest.h"
#include "xpromo/XPromoController.h"
#include "xpromo/helpers/TimeManager.h"
#include "xpromo/server/Batch.h"

using namespace game::CrossPromotion;
using namespace platform;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
class TakingPart : public PromotionTest
{
protected:
    bool Wish(const std::string& xpromo)
    {
        return Ask([&](const auto& done)
                   { Promotions().RequestUserPromo(done, xpromo, RequestType::Badge, Path::Notice); });
    }
    std::vector<int> Completed()
    {
        std::optional<std::vector<int>> completed;
        // Both listeners are in place before the session starts, since the list of completed
        // promotions comes with its answer.
        Promotions().AddListener_SessionCallback([](bool) {});
        Promotions().AddListener_ShowCompletePopup([&](const std::vector<int>& ids) { completed = ids; });
        Promotions().StartSession();
        EXPECT_TRUE(RunUntil([&] { return completed.has_value(); }));
        // The listener refers to a local variable and must be gone before this returns.
        Promotions().AddListener_ShowCompletePopup({});
        return completed.value_or(std::vector<int>());
    }
};

TEST_F(TakingPart, WithAnInstallTheStagesInThatAppBegin)
{
    SetPromotions({"id: 1, dest_app_id: 2, rqre_key: install", "id: 2, dest_app_id: 2, rqre_key: goal_stage",
                   "id: 3, dest_app_id: 2, rqre_key: goal_stage",
                   "id: 4, dest_app_id: 3, rqre_key: goal_stage",
                   "id: 5, dest_app_id: 2, rqre_key: install, enabled: 0"});
    SetTable("special_offer",
             R"({related_xpromo_id: 3, google_chk: 1, started: "2025-12-01", ended: "2026-02-01"})");
    ASSERT_TRUE(Load());
    EXPECT_THAT(TakeCalls(),
                ElementsAre("getStatics/v1.json static_versions={\"0\":0}", "getAllUserPromo/v2.json"));

    EXPECT_TRUE(Wish("1"));
    // The wish for the install takes along the stages of the same app, 2 and 3, and stands last
    // itself. Promotion 3 has type 3 because a special offer belongs to it; 4 is left out as it
    // leads to app 3.
    EXPECT_THAT(
        TakeCalls(),
        ElementsAre(
            "requestUserPromos/v1.json xpromo_ids=2,3,1 app_ids=1,1,1 types=1,3,2 paths=6,6,3 tier=PU"));
    EXPECT_FALSE(Wish("5"));
    EXPECT_FALSE(Wish("unknown"));
    EXPECT_FALSE(Load(Player("")));
    EXPECT_FALSE(Wish("1"));
    // The refused wishes never reached the server; the one call is that of the Load before.
    EXPECT_THAT(TakeCalls(), ElementsAre(testing::StartsWith("getStatics")));
}

TEST_F(TakingPart, AFailedCallIsToldOnceAndTheNextOneLeaves)
{
    SetPromotions({"id: 1, dest_app_id: 2, rqre_key: install"});
    ASSERT_TRUE(Load());
    Response late("{}");
    late.delay = std::chrono::seconds(1);
    Response broken("{\"data\": {}}");
    broken.breaksAfter = 3;
    // Six answers that can't be used, for seven requests: the last one finds the queue empty and
    // gets the normal answer.
    AnswerNext({"no JSON", "[1]", "", {500, "{}"}, broken, R"({"error": {"code": 12, "msg": "No"}})"});
    std::string results;
    for (int i = 0; i < 7; ++i)
        Promotions().RequestUserPromo([&](bool success) { results += success ? "+" : "-"; }, "1",
                                      RequestType::Normal, Path::ETC);
    EXPECT_TRUE(RunUntil([&] { return results.size() == 7; }));
    // The order shows that the requests are settled one after the other, and that a failure
    // doesn't stop those behind it.
    EXPECT_EQ(results, "------+");

    AnswerNext({late});
    EXPECT_FALSE(Ask(
        [&](const auto& done)
        {
            Promotions().RequestUserPromo(done, "1", RequestType::Normal, Path::ETC);
            // 60 frames with a step of 0.3 add up to 18, so the request is given up before the
            // late answer is there.
            Frames(60, 0.3);
        }));
}

TEST_F(TakingPart, AnotherPlayerHearsNothingOfTheOneBefore)
{
    SetPromotions({"id: 1, src_app_id: 2, dest_app_id: 1, rqre_key: install"});
    SetProgress({"1:1"});
    ASSERT_TRUE(Load());
    EXPECT_TRUE(Promotions().SendInstallEvent());
    Promotions().AddListener_ShowCompletePopup([](const auto&)
                                               { ADD_FAILURE() << "the call was the first player's"; });
    // No frame may run between this and the Init below: the first player's call has to be still
    // under way when the second one takes over.
    EXPECT_TRUE(Promotions().SendToServerCompleteXPromo());

    SetProgress({});
    Promotions().Init({}, Player("p2"));
    EXPECT_FALSE(Manager::IsInitialized()) << "its texts are still to come";
    ASSERT_TRUE(Load(Player("p2")));
    Promotions().AddListener_ShowCompletePopup({});
    EXPECT_FALSE(Promotions().SendToServerCompleteXPromo());
    EXPECT_FALSE(Promotions().GetUserPromo(1));
}

TEST_F(TakingPart, WithoutItsServerItHasNothingToOffer)
{
    NetRules::SendPlaceholdersTo("http://127.0.0.1:1");
    EXPECT_FALSE(Load());
    EXPECT_FALSE(Manager::IsInitialized());
    NetRules::SendPlaceholdersTo(server.Url());
    // A failed start leaves nothing behind that would hinder the next one.
    EXPECT_TRUE(Load());

    // It can't be asked for the player's promotions without this.
    SetTable("system", "{key: another}");
    EXPECT_FALSE(Load());
    EXPECT_FALSE(Manager::IsInitialized());
}

TEST_F(TakingPart, ProgressHereIsSentUntilTheServerConfirmsIt)
{
    SetPromotions({"id: 1, src_app_id: 2, dest_app_id: 1, rqre_key: goal_stage, rqre_value: 30",
                   "id: 2, src_app_id: 2, dest_app_id: 1, rqre_key: play_count, rqre_value: 2",
                   "id: 3, src_app_id: 2, dest_app_id: 1, rqre_key: play_count, dest_google_chk: -1"});
    SetProgress({"1:1", "2:1", "3:2"});
    ASSERT_TRUE(Load());
    TakeCalls();
    EXPECT_FALSE(Promotions().SendStageClearEvent(29));
    EXPECT_THAT(TakeCalls(), IsEmpty());

    // The calls checked below use up four of these: an update, then an update with a cancellation,
    // then a completion. The fifth is left for the next call.
    AnswerNext({{500}, {500}, {500}, {500}, {500}});
    EXPECT_TRUE(Promotions().SendStageClearEvent(30));
    // The same stage again is accepted but makes no second call while the first is under way.
    EXPECT_TRUE(Promotions().SendStageClearEvent(30));
    EXPECT_THAT(TakeCalls(),
                ElementsAre("updateUserPromoVals/v1.json user_promo_ids=u1 xpromo_ids=1 app_ids=1 vals=30"));
    Promotions().SendStagePlayEvent(1);
    // The 30 goes out again because its first call failed. Promotion 3 is cancelled instead of
    // counted, since its dest_google_chk is -1, and that call names the app it came from, 2.
    EXPECT_THAT(
        TakeCalls(),
        ElementsAre("updateUserPromoVals/v1.json user_promo_ids=u1,u2 xpromo_ids=1,2 app_ids=1,1 vals=30,1",
                    "requestCancelUserPromos/v1.json user_promo_ids=u3 xpromo_ids=3 app_ids=2"));
    EXPECT_TRUE(Promotions().SendToServerCompleteXPromo());
    // Only promotion 1 is complete, with 30 of 30; the other has 1 play of 2.
    EXPECT_THAT(TakeCalls(),
                ElementsAre("requestCompleteUserPromos/v1.json user_promo_ids=u1 xpromo_ids=1 app_ids=1"));

    SetProgress({"1:2"}); // The next answer says that it has arrived.
    EXPECT_TRUE(Promotions().SendToServerCompleteXPromo());
    TakeCalls(); // The calls of the lost one.
    // It is still to be sent, as the call before was lost; the answer to this one shows status 2
    // and ends the repeating.
    EXPECT_TRUE(Promotions().SendToServerCompleteXPromo());
    TakeCalls();
    EXPECT_FALSE(Promotions().SendToServerCompleteXPromo());
}

TEST_F(TakingPart, APlayOfWhichTheServerHasNotHeardStillCounts)
{
    SetPromotions({"id: 1, src_app_id: 2, dest_app_id: 1, rqre_key: play_count, rqre_value: 9"});
    SetProgress({"1:1"}, "val: 4");
    ASSERT_TRUE(Load());
    AnswerNext({{500}});
    Promotions().SendStagePlayEvent(1);
    TakeCalls();
    Completed(); // An answer comes that has the old count.
    // The server still says 4, but the play whose call failed is kept on top of it: 4 + 1 = 5.
    EXPECT_EQ(Promotions().GetUserPromoValue("u1"), 5);

    SetProgress({"1:1"}, "val: 7");
    Completed();
    EXPECT_EQ(Promotions().GetUserPromoValue("u1"), 7);
    SetProgress({"1:1"}, "val: 6");
    Completed();
    // A lower count is taken over here, so keeping the larger of the two numbers would not do.
    EXPECT_EQ(Promotions().GetUserPromoValue("u1"), 6) << "the server has counted anew";
}

TEST_F(TakingPart, ARewardIsShownOnceOnThisDeviceAndConfirmed)
{
    SetPromotions({"id: 1, dest_app_id: 2, rqre_key: install", "id: 2, dest_app_id: 2, rqre_key: goal_stage",
                   "id: 3, dest_app_id: 2, rqre_key: goal_stage"});
    SetProgress({"1:2", "2:1", "3:2"});
    ASSERT_TRUE(Load());
    EXPECT_THAT(Completed(), ElementsAre(1, 3));
    EXPECT_THAT(Completed(), ElementsAre(1, 3)) << "until they have been read of";
    TakeCalls();
    // The value 999 marks a reward as shown; a special offer with it is no longer offered either.
    Promotions().SendXPromoRewardConfirmDone({Promotions().GetUserPromo(1), Promotions().GetUserPromo(3)});
    EXPECT_THAT(TakeCalls(), ElementsAre("updateUserPromoVals/v1.json user_promo_ids=u1,u3 xpromo_ids=1,3 "
                                         "app_ids=2,2 vals=999,999"));
    // The server's progress hasn't changed, so it is the list stored on the device that keeps 1
    // and 3 back.
    EXPECT_THAT(Completed(), IsEmpty());
    EXPECT_EQ(Preferences::Current().Text("ShowedPromoList"), "[u1,u3]");

    Restart();
    SetProgress({"1:2", "2:2", "3:2"});
    ASSERT_TRUE(Load());
    // The stored list outlives the restart, and only the newly completed promotion is left to
    // show.
    EXPECT_THAT(Completed(), ElementsAre(2));
}

TEST_F(TakingPart, TablesOutliveAStartAndADamagedCopyIsNone)
{
    SetPromotions({"id: 1, dest_app_id: 2, rqre_key: install"});
    ASSERT_TRUE(Load());
    Restart();
    NetRules::SendPlaceholdersTo("http://127.0.0.1:1");
    EXPECT_FALSE(Load());
    // Load fails without the server, but the tables have been read from their file.
    EXPECT_TRUE(Promotions().GetXpromo(1));

    NetRules::SendPlaceholdersTo(server.Url());
    TakeCalls();
    EXPECT_TRUE(Load());
    // The versions come from the stored copy: SetTable gives each table version 7, and these two
    // are all that were set.
    EXPECT_EQ(TakeCalls().front(), "getStatics/v1.json static_versions={\"system\":7,\"xpromo\":7}");

    Files::Write(Paths::TemporaryCache() + "/XPromoStatic", "\x01no table");
    EXPECT_TRUE(Load());
    // With the damaged copy thrown away, the request is that of a first start and brings all
    // tables anew.
    EXPECT_EQ(TakeCalls().front(), "getStatics/v1.json static_versions={\"0\":0}");
}

TEST_F(TakingPart, TheServersTimeGoesOnWhateverTheClockIsSetTo)
{
    AnswerNext({R"({"_stm": 1770000000000})"});
    // The result doesn't matter, as this answer holds the time and no data.
    Load();
    const double begin = TimeManager::GetUnixTimeStampNow();
    EXPECT_NEAR(begin, 1770000000000, 5000);
    clock->utcTicks += TimeSpan::TICKS_PER_DAY;
    EXPECT_NEAR(TimeManager::GetUnixTimeStampNow(), begin, 100);
    // This puts the clock one day behind where it began. A time that followed it would be off by
    // 86,400,000 milliseconds, far beyond the 100 allowed.
    clock->utcTicks -= 2 * TimeSpan::TICKS_PER_DAY;
    EXPECT_NEAR(TimeManager::GetUnixTimeStampNow(), 1770000000000, 100);
}

TEST_F(TakingPart, ATimeOutsideTheCalendarIsNone)
{
    for (const char* time : {"1e300", "-1e300", "253402300799999", "0"})
    {
        ASSERT_TRUE(Load());
        // It must come after Load, which would use up the answer itself; so the session in
        // Completed gets it.
        AnswerNext({R"({"_stm": )" + std::string(time) + "}"});
        Completed();
        // Had the time been taken over, it would have to serve for this start too.
        EXPECT_TRUE(Load()) << time;
    }
}

TEST(PromotionBatch, HoldsWhatHasAValue)
{
    Server::Batch batch{.api = "getStatics", .args = {}};
    batch.args.Set(Server::EParameter::PLATFORM_ID, "7");
    batch.args.Set(Server::EParameter::OS, std::nullopt);
    // The parameter without a value is left out altogether instead of being written as null.
    EXPECT_EQ(batch.EncodeToJSONClass().ToText(), R"({"args":{"platform_id":"7"},"api":"getStatics"})");
}

// ---- Other apps

struct Phone final : InstalledApps, Browser
{
    // Attempts are recorded even if they fail, so that tests see the order in which packages are
    // tried.
    bool Launch(const std::string& package) override
    {
        opened.push_back(package);
        return package == installed;
    }
    void OpenScheme(const std::string& address) override
    {
        opened.push_back(address);
        // The clock jumps by the time the player spends in the other app. The caller gets no
        // result and can tell success only by this. The clock has to be set before a scheme is
        // opened.
        clock->seconds += away;
    }
    bool Show(const std::string& address) override
    {
        opened.push_back(address);
        return true;
    }

    std::vector<std::string> opened;
    std::string installed;
    std::shared_ptr<ManualClock> clock;
    double away = 0;
};

// The player may tap the notice again then, and goes on here.
TEST_F(TakingPart, ANoticeWaitsForTheServerNoLongerThanThePopupDoes)
{
    const auto phone = std::make_shared<Phone>();
    InstalledApps::Use(phone);
    Browser::Use(phone);
    SetTable("app", R"({id: 2, packageId: a, google_url: "https://g.example"})");
    SetPromotions({"id: 1, dest_app_id: 2, rqre_key: install"});
    ASSERT_TRUE(Load());
    Response late("{}");
    late.delay = std::chrono::seconds(1);
    AnswerNext({late});
    int ends = 0;
    game::XPromoController::OpenXPromo(1, [&] { ++ends; });
    // 18 frames with a step of 0.3 make 5.4, after which the popup has stopped waiting although
    // the answer is still on its way.
    Frames(18, 0.3);
    EXPECT_EQ(ends, 1);
    // This waits until the late call is over, which must neither report the end twice nor open the
    // app.
    TakeCalls();
    EXPECT_EQ(ends, 1);
    EXPECT_THAT(phone->opened, IsEmpty());

    game::XPromoController::OpenXPromo(1, [&] { ++ends; });
    EXPECT_TRUE(RunUntil([&] { return ends == 2; }));
    EXPECT_THAT(phone->opened, ElementsAre("a", "https://g.example"));
}

TEST_F(TakingPart, AnAppIsStartedWhereItIsInstalledElseItsPageInTheStoreOpens)
{
    const auto phone = std::make_shared<Phone>();
    phone->clock = clock;
    InstalledApps::Use(phone);
    Browser::Use(phone);
    SetTable("app", R"({id: 2, packageId: a, onestore_packageId: b, google_url: "https://g.example/?id=a",
        onestore_url: "https://o.example", apple_url: "https://i.example", exec_url: "a://"},
        {id: 3, packageId: c})");
    // The settings are passed by value, but the cases below change one shared object, so each
    // change stays in force for those after it.
    const auto openedBy = [&](Manager::Settings settings, int app)
    {
        EXPECT_TRUE(Load(settings));
        phone->opened.clear();
        Promotions().GoToApp(app);
        // Opening may take more than the frame of the call, so a few are run before the record is
        // read.
        Frames(3);
        return phone->opened;
    };
    Manager::Settings settings = Player();
    EXPECT_THAT(openedBy(settings, 2),
                ElementsAre("a", "b", "https://g.example/?id=a&referrer=xpromo_app_1"));
    EXPECT_THAT(openedBy(settings, 3), IsEmpty()); // The app has no page.
    EXPECT_THAT(openedBy(settings, 4), IsEmpty());
    phone->installed = "b";
    // The second package starts, so no page is opened.
    EXPECT_THAT(openedBy(settings, 2), ElementsAre("a", "b"));
    settings.aos_market = ANDROID_MARKET::ONE_STORE;
    phone->installed = "";
    // The market decides only about the page; both packages are tried as before.
    EXPECT_THAT(openedBy(settings, 2), ElementsAre("a", "b", "https://o.example"));

    settings.isIos = true;
    // On iOS the scheme takes the place of the packages. No time passed in it, so the app counts
    // as missing and the page opens.
    EXPECT_THAT(openedBy(settings, 2), ElementsAre("a://", "https://i.example?ct=xpromo_app_1"));
    phone->away = 6;
    // After 6 seconds away the app counts as opened, and the page stays closed.
    EXPECT_THAT(openedBy(settings, 2), ElementsAre("a://"));
}
}
