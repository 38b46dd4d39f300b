#include "standin/store/Store.h"
#include "tests/journeys/shop/ShopJourney.h"

namespace
{
using standin::Fault;

TEST_F(ShopJourney, TheStarterPackIsCreditedOnceAndThenLeavesTheList)
{
    player.StartAsGuestAt(5);
    const int64_t coins = Books().coins;
    OpenShop();
    EXPECT_EQ(player.Reads("TXT_PrevPrice"), "12,000");
    player.Tap("BasicPackage/BTN_Buy").Tap("BTN_StoreCancel").Wait(1);
    ExpectCoins(coins);

    server.Spoil({.kind = Fault::LOST_ANSWER, .call = "payment/cash/item"});
    player.Tap("BasicPackage/BTN_Buy").Tap("BTN_StoreBuy").Tap("PopupPaymentSucess/BTN_OK").WaitForPopup("");
    ExpectCoins(coins + 700);
    EXPECT_FALSE(player.Sees("TXT_PrevPrice"));
}

TEST_F(ShopJourney, APurchaseThatTheServerRefusesLeavesTheShopOpenForAnother)
{
    player.StartAsGuestAt(5);
    const int64_t coins = Books().coins;
    standin::StoreSettings::Edit([](auto& store) { store.answer = "buy"; });
    OpenShop();
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "payment/cash/item", .code = 987});
    player.Tap("BasicPackage/BTN_Buy").Wait(3);
    EXPECT_FALSE(player.Sees("PopupPaymentSucess"));
    ExpectCoins(coins);

    player.Tap("BasicPackage/BTN_Buy").Tap("PopupPaymentSucess/BTN_OK").WaitForPopup("");
    ExpectCoins(coins + 700);
}

TEST_F(ShopJourney, TheFreeCoinsComeOnceADay)
{
    player.StartAsGuestAt(5);
    const int64_t coins = Books().coins;
    OpenShop();
    ScrollDown();
    player.Tap("BTN_Get").Tap("PopupReward/BTN_OK").WaitForPopup("").Restart();
    OpenShop();
    ScrollDown();
    EXPECT_FALSE(player.Sees("BTN_Get"));
    ExpectCoins(coins + 10);

    player.LetHoursPass(24).Restart();
    OpenShop();
    ScrollDown();
    EXPECT_TRUE(player.CanTap("BTN_Get"));
}

TEST_F(ShopJourney, AWatchedAdIsPaidOnceAndAClosedOneNever)
{
    server.StartPlayersWith(
        [](standin::Player& books)
        {
            books.SkipTo(10);
            books.profile.age = 30;
            books.profile.ageTold = books.created;
        });
    player.SignInAsGuest().ReachHome();
    const int64_t coins = Books().coins + 10;
    OpenShop();
    ScrollDown();
    player.Tap("BTN_Get").Tap("PopupReward/BTN_OK").WaitForPopup("");
    ScrollDown();
    player.Tap("BTN_AdGet")
        .Tap("BTN_AdClose")
        .WaitForPopup("PopupSimple")
        .Tap("ButtonCenter")
        .WaitForPopup("");
    ExpectCoins(coins);

    player.Wait(5).Tap("BTN_AdGet").Tap("BTN_AdDone").Tap("PopupReward/BTN_OK").WaitForPopup("");
    ExpectCoins(coins + 10);
    ScrollDown();
    EXPECT_TRUE(player.Sees("TXT_AdTimer"));
    EXPECT_FALSE(player.Sees("BTN_AdGet"));

    player.Wait(601);
    ScrollDown();
    EXPECT_TRUE(player.CanTap("BTN_AdGet"));
}
}
