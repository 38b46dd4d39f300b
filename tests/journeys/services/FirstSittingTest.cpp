/*
 * Plays a newcomer's first sitting and compares what the game reported about it with expected
 * lists. Events turns a journal into lines of text, Beacon does the same for the visits to
 * /users/step, and Calls for named server calls, so the same matchers fit them. Where a list is
 * checked with ElementsAre it must be complete and in order: an added, missing or moved report
 * breaks the test.
 */
#include "analytics/AnalyticsHelper.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/time/PhoneTime.h"
#include "server/statics/shop/Payment.h"
#include "shell/profile/PopupUserProfile.h"
#include "tests/journeys/services/ServicesJourney.h"

using namespace testing;

namespace
{
class FirstSitting : public ServicesJourney
{
protected:
    // "RTAPPLGN uid=26 cohort=0"
    static Lines Events(const std::string& journal)
    {
        Lines lines;
        for (const platform::JsonNode& event : standin::Journal(journal).Read())
        {
            // The fields follow in the order of the record, so a report that merely reorders them
            // no longer matches.
            lines.push_back(event["event"].Text());
            for (const auto& [name, value] : event["fields"].Members())
                lines.back() += " " + name + "=" + value.Text();
        }
        return lines;
    }

    // "1 15" for the fifteenth step of the first kind. Each must tell a time of this sitting, in seconds.
    Lines Beacon() const
    {
        Lines lines;
        for (const standin::Visit& visit : server.Visits())
        {
            if (visit.path != "/users/step")
                continue;
            const platform::HttpForm form = platform::DecodeForm(visit.body);
            // The time is compared with the phone's clock at the moment Beacon is called, hence an
            // hour of tolerance for what was played since. A visit without tm would make std::stod
            // throw.
            EXPECT_NEAR(std::stod(ValuesOf(form, {"tm"})), platform::PhoneTime::Now().UnixSeconds(), 3600);
            lines.push_back(ValuesOf(form, {"sid", "sno"}));
        }
        return lines;
    }
};

TEST_F(FirstSitting, AStartAnAdAStageAndAPurchaseLeaveTheirReportsInOrder)
{
    phone.settings.seed = 2; // an unlucky one
    StartAt(FIRST_STAGE_WITH_ADS);
    player.Tap("BTN_Stage").Tap("BTN_WatchAdStart").Tap("BTN_AdDone").PlayUntilLost().GiveUp();
    player.Tap("BTN_CoinPlus")
        .Tap("BasicPackage/BTN_Buy")
        .Tap("BTN_StoreBuy")
        .WaitForPopup("PopupPaymentSucess")
        .Wait(1);

    const std::string id = std::to_string(Books().id);
    // The books count created in thousandths of the unit that the reports use.
    const std::string account = "cash=100 country=US created=" + std::to_string(Books().created / 1000);
    // Two states of the same player: cohort is 0 up to the ad's reward and 1 from RTAPPPLY on.
    // paidcash stays 0 until PCSHPBUY reports 1200.
    const std::string beforeAd = " uid=" + id + " cohort=0 paidcash=0 " + account + " season=1 lv=8";
    const std::string who = " uid=" + id + " cohort=1 ";
    const std::string afterAd = who + "paidcash=0 " + account + " season=1 lv=8";
    const std::string product = " from=TopUI pid=1 price=1200 itempck=101 evnt=0";
    // The regular expressions cover what varies, a playing time and a ten-digit date. The strings
    // spliced into them hold no characters with a meaning in a pattern; a new field with a bracket
    // or a dot would need escaping.
    EXPECT_THAT(Events("analytics"),
                ElementsAre("RTAPPLGN" + beforeAd, "login method=" + id, "RTAPPINT" + beforeAd,
                            "RTAPPWRD" + beforeAd, "RTAPPPLY" + afterAd, "RTAPPEND" + afterAd,
                            MatchesRegex(
                                "IGPLYFAL" + who + "paidcash=0 " + account +
                                " leftturn=0 igplaytm=[1-9][0-9]* playingseason=1 playinglv=8 season=1 lv=8"),
                            "PCSHPOPN" + afterAd + " from=TopUI", "PCSHPSEL" + afterAd + product,
                            MatchesRegex("PCSHPBUY" + who + "lastdate=[0-9]{10} paidcash=1200 " + account +
                                         " season=1 lv=8" + product)));

    const std::string price = "af_price=1200 af_content_id=package_starter af_currency=KRW";
    EXPECT_THAT(Events("attribution"),
                ElementsAre(StartsWith("start"), "SNS_Invite af_description=Plumo_Login_Try",
                            "SNS_Invite af_description=Plumo_Login_Complete", "Daily_First_Open",
                            "Download_Start", "Intro_Start", "Download_End", "Intro_End",
                            "initiated_checkout " + price,
                            "purchase af_revenue=1200 " + price + " af_order_id=order-1 af_receipt_id=" +
                                R"({"orderId":"order-1","productId":"package_starter"})"));
    EXPECT_EQ(game::ServerStatics::Payment::GetPaymentCount(1), 1);
    // Calls joins msg and vars with a blank and leaves out an empty value, so init_funnel/terms
    // stands alone because it came without vars.
    EXPECT_THAT(Calls("logs/stats", {"msg", "vars"}),
                ElementsAre(R"(dpfriend/count {"friends":"0"})", StartsWith(R"(adid {"adid":"0000)"),
                            "init_funnel/terms", "init_funnel/login", "init_funnel/download",
                            "init_funnel/loading", "init_funnel/opening",
                            // He skips the notice of a new item, and the lesson on its slot.
                            "tutorial_outgame/8/init", "tutorial_ingame/8/skip/0",
                            "tutorial_outgame/8/complete", "tutorial_outgame/8/init", "tutorial_outgame/8/0",
                            "tutorial_ingame/8/skip/0", "tutorial_outgame/8/complete", "stage/try/8",
                            StartsWith("stage/fail/8 {"), "shop_funnel/init", "shop_funnel/touch/1"));

    // The shop offers its ad only when the day's free coins were taken.
    EXPECT_THAT(Calls("logs/ad", {"type", "evt", "tier", "place", "vars"}),
                ElementsAre("1 l -1 -1", "2 l -1 -1", "1 p 1 3", "1 s 1 3", StartsWith(R"(1 r 1 3 {"net":)"),
                            "1 c 1 3", "1 l -1 -1"));
    EXPECT_THAT(Events("impressions"),
                ElementsAre("EXTRA_USER_ID", HasSubstr("UserTier=1 PlacementId=3 UserStage=8")));
    // Fifteen steps of the first kind, then two of the second, with no gap and no repeat.
    EXPECT_THAT(Beacon(), ElementsAre("1 1", "1 2", "1 3", "1 4", "1 5", "1 6", "1 7", "1 8", "1 9", "1 10",
                                      "1 11", "1 12", "1 13", "1 14", "1 15", "2 1", "2 2"));
    EXPECT_THAT(Events("crashes"), IsEmpty());
}

TEST_F(FirstSitting, TheFirstClearIsToldAndTheNextDayItsLengthAndHisReturn)
{
    // A start at noon keeps the sitting within one day. The 30 hours added later lead to about
    // 18:00 of the next day, neither the same day nor the one after.
    clock->SetDate("2026-01-01 12:00");
    const double began = phone.Now();
    StartAt(1); // and through the first stages
    const double played = phone.Now() - began;
    EXPECT_THAT(Events("analytics"), Contains(MatchesRegex("IGPLYWIN .* playinglv=1 season=1 lv=2")));
    EXPECT_THAT(Events("attribution"), IsSupersetOf({"Level_1_Start", "level_achieved_1"}));
    EXPECT_THAT(Calls("logs/stats", {"msg"}), Contains("init_funnel/level_1"));

    phone.Quit();
    clock->Advance(30 * 3600);
    player.Restart().Restart();
    // These are three starts on two days: the first open counts once a day, and the second restart
    // adds no further retention event.
    EXPECT_THAT(Events("attribution"), Contains("Daily_First_Open").Times(2));
    EXPECT_THAT(Events("attribution"), Contains("Day_1_Retention").Times(1));
    EXPECT_THAT(Events("analytics"), Contains(MatchesRegex("RTAPPINT .* loginpastdays=2 .*")));

    // Kept in a variable because the iterator found below points into it.
    const Lines stats = Calls("logs/stats", {"msg", "vars"});
    const auto session =
        std::ranges::find_if(stats, [](const std::string& stat) { return stat.starts_with("session "); });
    ASSERT_NE(session, stats.end());
    // The line is the word session followed by JSON, so parsing begins at the brace. The reported
    // length may differ by 30 seconds from what the phone's clock measured around StartAt.
    EXPECT_NEAR(platform::JsonNode::Parse(session->substr(session->find('{')))["time"].Double(), played, 30);
}

TEST_F(FirstSitting, ANicknameThatIsGivenInTheStoryTellsWhetherItIsPublic)
{
    using game::PopupUserProfile;
    StartAt(3);
    game::PopupManager::Instance().Show<PopupUserProfile>(
        {}, {}, game::QELCommon::Hash(PopupUserProfile::KEY_FROM_CUTSCENE, true));
    player.Type("_inputFieldName", "Clover").Tap("BTN_CloseCheck").Tap("BTN_Save").WaitForPopup("");
    // Logs are sent in batches. Without the flush and the second after it, back() could still be
    // an earlier message.
    game::AnalyticsHelper::FlushBatchedCallsNow();
    player.Wait(1);
    EXPECT_EQ(Calls("logs/stats", {"msg"}).back(), "init_funnel/nick_name/private");
}
}
