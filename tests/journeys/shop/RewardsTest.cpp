#include "tests/journeys/shop/ShopJourney.h"

namespace
{
using standin::Fault;
using testing::HasSubstr;

TEST_F(ShopJourney, AFullChestOpensOnceAlsoAfterAFailedCall)
{
    player.StartAsGuestAt(7);
    const int64_t coins = Books().coins;
    EXPECT_EQ(player.Reads("TXT_RewardCount"), "1");
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "starbox/reward", .code = 987});
    player.Tap("BTN_Chest").Wait(3).FindWayHome();
    EXPECT_EQ(Books().chestsOpened, 0);

    player.Tap("BTN_Chest").Wait(0.5).PressBack().TapAt({360, 640}).WaitFor("TXT_Screen");
    EXPECT_EQ(player.Reads("Slot1/TXT_ItemCount"), "x50");
    player.Tap("PopupStarArriveReward/BTN_Close").WaitForPopup("");
    ExpectCoins(coins + 50);
    EXPECT_EQ(player.Reads("Chest_Star/TXT_Gauge"), "3/15");
    EXPECT_FALSE(player.Sees("TXT_RewardCount"));

    player.Tap("BTN_Chest");
    EXPECT_THAT(player.Reads("PopupStarArriveInfo/TXT_Info"), HasSubstr("12"));
}

TEST_F(ShopJourney, WonStarsReachTheGaugeOnceAlsoWhenTheirFlightIsSkipped)
{
    player.StartAsGuestAt(2);
    const auto expectStarsAsBooked = [this]
    {
        player.Wait(3);
        EXPECT_EQ(player.Reads("Chest_Star/TXT_Gauge"), std::to_string(Books().Stars()) + "/15");
    };
    player.ClearStage();
    expectStarsAsBooked();

    player.EnterStage().PlayUntilCleared().Tap("BTN_OK").WaitFor("RewardBezierEffect").TapAt({360, 740});
    player.Tap("RankButton").Wait(1).Tap("HomeButton").ReachHome();
    expectStarsAsBooked();
}

TEST_F(ShopJourney, ACouponCountsOnceWithOrWithoutDashes)
{
    player.StartAsGuestAt(2);
    const int64_t coins = Books().coins;
    player.Tap("BTN_Setting").Tap("BTN_Coupon").Type("IF_coupon", "WELC-OME").Tap("BTN_center");
    EXPECT_EQ(player.Reads("TXT_ItemCount"), "X100");
    player.Tap("PopupReward/BTN_OK").Type("IF_coupon", "WELCOME").Tap("BTN_center");
    player.WaitFor("This code can't be used.").FindWayHome();
    ExpectCoins(coins + 100);
}
}
