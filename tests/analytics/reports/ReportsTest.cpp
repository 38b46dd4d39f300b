/*
 * Plays launches, stages and purchases and checks what is told to the outside. Two streams leave
 * the code: events go to the kits, where HeardEvents writes them down, and stats and flags go to
 * the game server, alone or in a batch. LogIn stands for one launch at a given time and can be
 * called again for a later one. Sent reads what reached the server, whereas Flushed takes the
 * waiting entries as a caller with a batch of its own would.
 */
#include "analytics/AnalyticsHelper.h"
#include "analytics/SessionObserver.h"
#include "analytics/events/AppsFlyerHelper.h"
#include "analytics/events/Brisvel4Analytics.h"
#include "analytics/ports/StageResultPort.h"
#include "analytics/ports/StoreProductPort.h"
#include "platform/data/Preferences.h"
#include "server/records/spending/PaymentStatsTotal.h"
#include "tests/analytics/HeardEvents.h"
#include "tests/platform/FreshStart.h"
#include "tests/server/FakeGameServer.h"
#include "tests/server/FillModel.h"
#include "tests/server/FillTable.h"

#include <gmock/gmock.h>

namespace game
{
namespace
{
using namespace AnalyticsHelper;
using namespace testing;
using platform::DateTime;
using platform::JsonNode;

struct Store final : StoreProductPort
{
    std::optional<Product> Find(std::string_view id) const override
    {
        // The price is text with a currency sign and a thousands separator, which the events must
        // turn into the number 1200.5. The payment table's own price is 1200, so the two sources
        // can be told apart.
        return Product{std::string(id), "₩1,200.5", "KRW"};
    }
};

struct Stage final : StageResultPort
{
    // The events show these as leftturn=4 and igplaytm=61: the part of a second is cut off, not
    // rounded.
    Result LastResult() const override { return {1, 4, 61.9f}; }
    bool IsTopLeaguePlayed() const override { return isLeague; }
    bool isLeague = false;
};

class Reports : public FreshStart
{
protected:
    Reports()
    {
        StoreProductPort::Use(std::make_shared<Store>());
        StageResultPort::Use(stage);
        LogIn({2026, 3, 1, 12});
    }

    void LogIn(DateTime serverTime)
    {
        // The fakes go before the restart and are built anew after it, so nothing recorded in one
        // launch is still there in the next.
        server.reset();
        heard.reset();
        Restart();
        clock->utcTicks = serverTime.Ticks();
        server.emplace();
        heard.emplace();
        // The events give both times in whole seconds: last_paid loses its milliseconds and
        // becomes 1700000000, and created, read as UTC, becomes 1772344800.
        FillModel(R"(user_info: {id: 7, created: "2026-03-01 06:00:00"}, stage_info: {current_stage: 1},
                     user_attr: {cash: 50, last_paid: 1700000000999})");
        FillTable("payment", "{id: 3, market: ALL, market_item_id: coins, price: 1200, item_package_id: 9}");
        ServerModel::Instance().timeSimulator().SetServerTime(ServerTime::FromUtc(serverTime));
        Initialize();
    }

    // "path vars" for a stat, "key=value" for a flag.
    static std::string TextOf(const FakeGameServer::Call& call)
    {
        if (call.method == EServerMethod::USERFLAG_UPDATE)
            return call["key"] + "=" + call["value"];
        return call["msg"] + (call["vars"].empty() ? "" : " " + call["vars"]);
    }
    static std::vector<std::string> Flushed()
    {
        JsonNode calls = JsonNode::Array();
        FlushBatchedCalls(calls);
        std::vector<std::string> texts;
        for (const JsonNode& entry : calls.Items())
            texts.push_back(TextOf(FakeGameServer::Call::Of(entry)));
        return texts;
    }
    std::vector<std::string> Sent()
    {
        Frames(5);
        std::vector<std::string> texts;
        // A batch is opened into its entries and a single call is wrapped in a list of one, so
        // tests need not care how a stat travelled.
        for (const auto& call : std::exchange(server->calls, {}))
            for (const auto& entry : call.method == EServerMethod::BATCH ? call.Entries() : std::vector{call})
                texts.push_back(TextOf(entry));
        return texts;
    }

    std::shared_ptr<Stage> stage = std::make_shared<Stage>();
    std::optional<FakeGameServer> server;
    std::optional<HeardEvents> heard;
};

TEST_F(Reports, AFirstSittingLeavesItsStatsAndEventsInOrder)
{
    SendGameServerLogin();
    SendAppLaunch();
    SendIngameStarted();
    // From here on the events say lv=2, while the clear that follows is still for stage 1 and says
    // playinglv=1.
    ReachStage(2);
    SendIngameClear(1, 1);
    SendShopOpened("TopUI");
    SendShopSelected(3);
    // The model already holds the cash after the purchase, but the PCSHPBUY event is expected with
    // cash=50, the amount before it.
    FillModel("user_attr: {cash: 150, last_paid: 1700000000999}");
    LastReceipt() = {"order", "receipt", "signature", 5};
    SendShopPaid(3);

    const std::string account = " uid=7 cohort=0 lastdate=1700000000 cash=50 country= created=1772344800 ";
    const std::string product = "season=1 lv=2 from=TopUI pid=3 price=1200 itempck=9 evnt=0";
    const std::string price = "af_price=1200.5 af_content_id=coins af_currency=KRW";
    EXPECT_THAT(
        heard->lines,
        ElementsAre("RTAPPLGN" + account + "season=1 lv=1", "login method=7", "Daily_First_Open",
                    "RTAPPINT" + account + "season=1 lv=1", "Level_1_Start",
                    "RTAPPPLY" + account + "season=1 lv=1", "level_achieved_1",
                    "IGPLYWIN" + account + "leftturn=4 igplaytm=61 playingseason=1 playinglv=1 season=1 lv=2",
                    "PCSHPOPN" + account + "season=1 lv=2 from=TopUI", "PCSHPSEL" + account + product,
                    "initiated_checkout " + price, "PCSHPBUY" + account + product,
                    "purchase af_revenue=1200.5 " + price + " af_order_id=order af_receipt_id=receipt"));
    EXPECT_THAT(Sent(), ElementsAre(R"(dpfriend/count {"friends":"0"})", R"(adid {"adid":"ad-id"})",
                                    "init_funnel/level_1", "shop_funnel/init", "shop_funnel/touch/3"));
    // The receipt is used up by the purchase. Paying again without one must still be counted,
    // giving "2", and must log no error.
    EXPECT_EQ(LastReceipt().IAPData, "");

    SendShopPaid(3);
    EXPECT_EQ(ServerModel::Instance().payment_stats_total_set()["3"]->cnt(), "2");
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(Reports, CountsOfWhatWasOpenedJoinOneFlushOfACaller)
{
    UI_Open("a");
    UI_Open("b");
    UI_Open("a");
    // Counts of opened screens do not cause a call by themselves; they wait until somebody else
    // flushes.
    FlushBatchedCallsNow();
    EXPECT_THAT(Sent(), IsEmpty());

    InitFunnel("None");
    Review_Popup_DoIt();
    EXPECT_THAT(Sent(), ElementsAre("review/popup/click/doit"));

    // No draw has been made yet, so ending here must not leave a chain entry.
    LuckyBox_End_Draw(5);
    // One plain draw and two chained ones give three lucky/draw entries, and the end of the draws
    // then reports ct as 3.
    for (const bool isChain : {false, true, true})
        LuckyBox_Draw(5, true, 10, isChain);
    LuckyBox_End_Draw(5);
    RoyalFunnel("quick_room");
    EXPECT_THAT(Flushed(), ElementsAre(R"(lucky/draw {"id":"5","tp":"1","cs":"10"})", _, _,
                                       R"(lucky/chaindraw {"id":"5","ct":"3"})", "royal_funnel/quick_room",
                                       R"(ui/count {"a":"2","b":"1"})"));
    // A flush takes the counts with it; they are not reported a second time.
    EXPECT_THAT(Flushed(), IsEmpty());
}

TEST_F(Reports, LaterLaunchesTellOfFirstRunsAndRetention)
{
    SendGameServerLogin();
    SendAppLaunch();

    LogIn({2026, 3, 1, 13});
    SendAppLaunch();
    // An hour later on the same date, the launch sends no events and just the adid stat is left.
    EXPECT_THAT(heard->lines, IsEmpty());
    EXPECT_THAT(Flushed(), ElementsAre(StartsWith("adid")));

    LogIn({2026, 3, 3, 12});
    SendGameServerLogin();
    SendAppLaunch();
    // Two days have passed, so Day_1_Retention does not need a launch on the very next day. The
    // first later one brings it, along with the flag that records it.
    EXPECT_THAT(heard->lines, ElementsAre(HasSubstr("loginpastdays=2"), _, "Daily_First_Open",
                                          StartsWith("RTAPPINT"), "Day_1_Retention"));
    EXPECT_EQ(Flushed().back(), "D1_RETENTION=chekced");

    LogIn({2026, 3, 9, 12});
    // LogIn fills in no flags, so the one set at the earlier launch is put back by hand. With it,
    // the launch eight days after the start reports day 7 and not day 1 again.
    FillModel("user_flag_list: [{key: D1_RETENTION, value: chekced}]");
    SendAppLaunch();
    EXPECT_THAT(heard->Names(), ElementsAre("Daily_First_Open", "RTAPPINT", "Day_7_Retention"));
}

// In Seoul, the date of UTC changes at nine in the morning.
TEST_F(Reports, ADailyEventLeavesOnceOnEachDateOfThePhone)
{
    const auto open = [this](DateTime utc)
    {
        clock->utcTicks = utc.Ticks();
        AppsFlyerHelper::SendEventToServer(AppsFlyerHelper::EEventKey::Daily_First_Open);
        // Empties the list as it counts, so the result is for this call alone.
        return std::exchange(heard->lines, {}).size();
    };
    // In Seoul, nine hours ahead, these are 08:50, 09:10 and 23:59 on 2 March and then midnight on
    // 3 March. The date of UTC changes between the first two and must not count.
    EXPECT_EQ(open({2026, 3, 1, 23, 50}), 1U);
    EXPECT_EQ(open({2026, 3, 2, 0, 10}), 0U);
    EXPECT_EQ(open({2026, 3, 2, 14, 59}), 0U);
    EXPECT_EQ(open({2026, 3, 2, 15}), 1U);
}

TEST_F(Reports, EventsWaitForTheKitAndNeedAPlayer)
{
    HeardEvents::SetReady(false);
    SendGameServerLogin();
    SendShopOpened("");
    EXPECT_THAT(heard->lines, IsEmpty());
    // The RTAPPLGN and PCSHPOPN events made before this come out afterwards, ahead of the new
    // ones. The login event made at the same time is not among them.
    HeardEvents::SetReady(true);
    Brisvel4Analytics::AddUsedIngameItem(4001);
    SendIngameFailure(1);
    SendLobbyOpened();
    SendLobbyOpened();
    // With a league stage played last, the clear below leaves no IGPLYWIN as it does in the first
    // test.
    stage->isLeague = true;
    SendIngameClear(1, 1);
    SendIngameCancelled(1);
    EXPECT_THAT(heard->Names(), ElementsAre("RTAPPLGN", "PCSHPOPN", "IGPLYFAL", "RTAPPWRD"));
    // The shop was opened with an empty origin, and an empty value leaves out the whole field.
    EXPECT_THAT(heard->lines, Each(Not(AnyOf(HasSubstr("useditems"), HasSubstr("from=")))));

    heard->lines.clear();
    ServerModel::Instance().Clear();
    platform::Preferences::Current().DeleteAll();
    SendIngameFinished();
    // There is a player again, but the date of creation cannot be read; this must bring neither an
    // event nor an exception.
    FillModel("user_info: {id: 7, created: never}");
    SendIngameFinished(); // The one that was dropped has counted.
    EXPECT_THAT(heard->lines, IsEmpty());
    EXPECT_THROW(Brisvel4Analytics::CreatePaymentLog(QelYADAnalytics::EventName::RTAPPINT),
                 std::invalid_argument);
}

TEST_F(Reports, ASessionEndsWithALongAbsenceAndIsReportedOnce)
{
    // Four frames of a quarter second make one second of play.
    const auto play = [this](int seconds) { Frames(seconds * 4, 0.25); };
    const auto leaveFor = [&](double seconds)
    {
        // Moves the clock without running frames, as if the app had been asleep, and then plays
        // one second so that the jump is noticed.
        clock->Advance(seconds);
        play(1);
    };
    SessionObserver::Init();
    play(20);
    leaveFor(60);
    leaveFor(-3600); // The clock is set back.
    play(10);
    EXPECT_THAT(server->calls, IsEmpty());
    // An absence of 60 seconds left the session open; one of 240 ends it.
    leaveFor(240);
    play(5);
    SessionObserver::Init();
    // The Init before ended the session of five seconds. Nothing has been played since, so this
    // one must not report an empty session.
    SessionObserver::Init();
    play(8);
    // The first session has 20+1+1+10 seconds of play and reports 30, the second has 1+5 and
    // reports 5: the second after each jump of the clock is not counted, nor is the absence
    // itself.
    EXPECT_THAT(Sent(), ElementsAre(R"(session {"time":"30"})", R"(session {"time":"5"})"));

    // The session was cut short, and is reported when the player is back, not to the account of another.
    platform::Globals::EndSession();
    FillModel("user_info: {id: 8}");
    SessionObserver::Init();
    EXPECT_THAT(Sent(), IsEmpty());
    platform::Globals::EndSession();
    LogIn({2026, 3, 2});
    SessionObserver::Init();
    // These are the eight seconds played before the session was cut short. They were kept while
    // player 8 was signed in and are reported now that player 7 is back.
    EXPECT_THAT(Sent(), ElementsAre(R"(session {"time":"8"})"));
}
}
}
