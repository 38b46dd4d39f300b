/*
 * Plays reward scenes through the interface and compares what the screen shows with what the
 * server has booked. The tests start a guest and act as he would; where coins matter they are
 * noted beforehand, so that the checks compare differences and not totals. A fault is planted with
 * Spoil before the tap that has to run into it. The last three tests skip the way through the game
 * and show the popup directly through PopupManager.
 */
#include "framework/core/files/UserConfig.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "lobby/rewards/PopupReview.h"
#include "server/api/Server.h"
#include "server/records/versus/RoyalChest.h"
#include "server/statics/events/EEventID.h"
#include "shell/rewards/PopupCommonReward.h"
#include "shell/rewards/PopupStarArriveReward.h"
#include "tests/journeys/shop/ShopJourney.h"

namespace
{
using namespace game;
using QELCommon::Hash;
using standin::Fault;
using testing::HasSubstr;

TEST_F(ShopJourney, AFullChestOpensOnceAlsoAfterAFailedCall)
{
    player.StartAsGuestAt(7);
    const int64_t coins = Books().coins;
    EXPECT_EQ(player.Reads("TXT_RewardCount"), "1");
    // No .times is given, and one call is spoiled: the second tap on the chest below gets through.
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "starbox/reward", .code = 987});
    player.Tap("BTN_Chest").Wait(3).FindWayHome();
    // A refused call may book nothing, or the chest would be used up without its reward.
    EXPECT_EQ(Books().chestsOpened, 0);

    // Back and a tap on the screen follow half a second after the chest is touched. Such
    // impatience may neither lose the reward nor open the chest twice.
    player.Tap("BTN_Chest").Wait(0.5).PressBack().TapAt({360, 640}).WaitFor("TXT_Screen");
    EXPECT_EQ(player.Reads("Slot1/TXT_ItemCount"), "x50");
    player.Tap("PopupStarArriveReward/BTN_Close").WaitForPopup("");
    ExpectCoins(coins + 50);
    EXPECT_EQ(player.Reads("Chest_Star/TXT_Gauge"), "3/15");
    EXPECT_FALSE(player.Sees("TXT_RewardCount"));

    // The gauge stands at 3 of 15, so the info has to name the 12 that are missing.
    player.Tap("BTN_Chest");
    EXPECT_THAT(player.Reads("PopupStarArriveInfo/TXT_Info"), HasSubstr("12"));
    EXPECT_EQ(player.Reads("PopupStarArriveInfo/_gaugeBarText"), "3/15");
}

TEST_F(ShopJourney, WonStarsReachTheGaugeOnceAlsoWhenTheirFlightIsSkipped)
{
    player.StartAsGuestAt(3);
    // Reads the books anew at each use, so one check serves after both wins: with 6 stars booked
    // the gauge must read "6/15". The three seconds let the stars arrive first.
    const auto expectStarsAsBooked = [this]
    {
        player.Wait(3);
        EXPECT_EQ(player.Reads("Chest_Star/TXT_Gauge"), std::to_string(Books().Stars()) + "/15");
    };
    player.ClearStage();
    expectStarsAsBooked();

    // The tap comes once the flight of the stars has begun, and cuts it short.
    player.EnterStage().PlayUntilCleared().Tap("BTN_OK").WaitFor("RewardBezierEffect").TapAt({360, 740});
    player.ReachHome(); // On many days a gift greets him.
    // Another page and back, before the second check: a gauge that is right until the page is
    // shown again would not pass.
    player.Tap("RankButton").Wait(1).Tap("HomeButton").ReachHome();
    expectStarsAsBooked();
}

TEST_F(ShopJourney, ACouponCountsOnceWithOrWithoutDashes)
{
    player.StartAsGuestAt(3);
    const int64_t coins = Books().coins;
    // The dash goes in with the first attempt and is left out of the second. Both must count as
    // the same code, so one pays 100 coins and the other is refused.
    player.Tap("BTN_Setting").Tap("BTN_Coupon").Type("IF_coupon", "WELC-OME").Tap("BTN_center");
    EXPECT_EQ(player.Reads("TXT_ItemCount"), "X100");
    player.Tap("PopupReward/BTN_OK").Type("IF_coupon", "WELCOME").Tap("BTN_center");
    player.WaitFor("This code can't be used.");
    EXPECT_EQ(player.Reads("IF_coupon"), "WELCOME") << "he may have mistyped it";
    player.FindWayHome();
    ExpectCoins(coins + 100);
}

TEST_F(ShopJourney, ACouponThatNobodyAnswersMayBeLeftAndIsPaidOnce)
{
    player.StartAsGuestAt(3);
    const int64_t coins = Books().coins;
    // Said before any call is spoiled, since both kinds of fault below make requests fail.
    phone.ExpectFailedRequests();
    player.Tap("BTN_Setting").Tap("BTN_Coupon").Type("IF_coupon", "WELCOME");
    for (const Fault::Kind kind : {Fault::NO_ANSWER, Fault::LOST_ANSWER})
    {
        // Stands at the head of the pass, so it proves that NO_ANSWER has paid nothing. After
        // LOST_ANSWER it is not made again, because by then the 100 coins have to come.
        ExpectCoins(coins);
        // ALWAYS spoils repeated attempts too, until EndFaults; a single fault could be overcome
        // before "Try again" is shown.
        server.Spoil({.kind = kind, .call = "coupon/use", .times = Fault::ALWAYS});
        player.Tap("BTN_center").WaitFor("Try again").Wait(1).PressBack().WaitForPopup("PopupCoupon");
        server.EndFaults();
    }
    player.FindWayHome();
    ExpectCoins(coins + 100);
}

TEST_F(ShopJourney, EveryAnswerToTheReviewIsRememberedAndOnlyRatingOpensTheStore)
{
    player.StartAsGuestAt(5);
    // ButtonOK comes last, so the page that it opens cannot be counted against the other two.
    for (const std::string_view button : {"ButtonNext", "BTN_exit", "ButtonOK"})
    {
        // Back to 0 in every pass, so the 5 below must come from the button just tapped and not
        // from the one before.
        UserConfig::Instance().SetKey<int>("APP_REVIEW_STAGE", 0);
        PopupManager::Instance().Show<PopupReview>();
        player.Tap(button).WaitForPopup("");
        EXPECT_EQ(UserConfig::Instance().GetKey<int>("APP_REVIEW_STAGE"), 5) << button;
        EXPECT_EQ(phone.OpenedPages().size(), button == "ButtonOK" ? 1 : 0) << button;
    }
}

TEST_F(ShopJourney, EveryKindOfBoxShowsAGivenRewardInTheMiddleAndCloses)
{
    using Box = PopupStarArriveReward;
    using enum ERewardBoxType;
    player.StartAsGuestAt(3);
    for (const ERewardBoxType kind : {SNS, FAM_CHEST, ATTENDANCE, ROYAL})
    {
        // The last number of "1:0:7" is the amount that the slot shows as "x7". The passes differ
        // in the kind of box alone; the type of the royal box is handed over with all four.
        const HashtablePtr param = Hash(Box::KEY_REWARD_TYPE, kind, Box::KEY_REWARD_DATA, RewardData("1:0:7"),
                                        Box::KEY_ROYALBOX_TYPE, ServerDatas::RoyalChest::EType::gold);
        PopupManager::Instance().Show<Box>({}, {}, param, false);
        EXPECT_EQ(player.WaitFor("TXT_Screen").Reads("Slot2/TXT_ItemCount"), "x7");
        player.PressBack().WaitForPopup("");
    }
}

TEST_F(ShopJourney, AnEventsRewardThatIsRefusedClosesAfterItsAlert)
{
    player.StartAsGuestAt(3);
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "aopen/reward", .code = 987});
    // The popup is given the call to make, and passes in the callback through which it hears the
    // result. That is how the refusal with code 987 reaches it.
    const PopupCommonReward::Claim claim = [](const request::Callback& ended)
    { Server::Instance().aopen_reward(ended, int{EEventID::EVENT_ATTEND}, 3); };
    PopupManager::Instance().Show<PopupCommonReward>(
        {}, {}, Hash(PopupCommonReward::KEY_REWARD, "1:0:7", PopupCommonReward::KEY_CLAIM, claim));
    EXPECT_FALSE(player.WaitForPopup("PopupCommonReward").Sees("BTN_OK"));
    // Once the alert is confirmed, the reward's own popup has to go as well, or he would be stuck
    // with a reward that he cannot have.
    player.TapAt({10, 640}).WaitForPopup("PopupSimple").Tap("ButtonCenter").WaitForPopup("");
}
}
