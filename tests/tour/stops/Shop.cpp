/*
 * Buys a package, takes the free coins and the coins for an ad, and then looks through the whole
 * list of the shop. The second stop has the server fail an order after the store has taken it.
 */
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
constexpr int WITH_ADS = 10;
constexpr int SILENT_ERROR = 4711;
constexpr int PAGES_OF_THE_WHOLE_LIST = 3;

// Hands the player back, so that it can be wrapped around a chain of steps: the chain runs first,
// then the page scrolls.
player::Player& ScrollDown(player::Player& player)
{
    return player.Scroll("PageShop/_scrollView", {0, 450}).Wait(1);
}

void Shop(Visitor& visitor)
{
    player::Player& player = visitor.Arrive(WITH_ADS).Tap("ShopButton");
    visitor.Look("top").Tap("BasicPackage/BTN_Buy");
    visitor.Look("store").Tap("BTN_StoreBuy");
    ScrollDown(visitor.LookAt("PopupPaymentSucess", "thanks", 2).Tap("BTN_OK").WaitForPopup(""));
    visitor.Look("free-coins").Tap("BTN_Get");
    ScrollDown(visitor.LookAt("PopupReward", "reward").Tap("BTN_OK").WaitForPopup(""));
    ScrollDown(
        visitor.Look("ad").Tap("BTN_AdGet").Tap("BTN_AdDone").Tap("PopupReward/BTN_OK").WaitForPopup(""));
    ScrollDown(visitor.Look("ad-watched")).Tap("BTN_More");
    // Two scrolls of 450 lie between the pictures, 900 in all, so three pictures cover the list.
    for (int page = 1; page <= PAGES_OF_THE_WHOLE_LIST; ++page)
    {
        visitor.Look("all-" + std::to_string(page));
        ScrollDown(ScrollDown(player));
    }
}

void Mishaps(Visitor& visitor)
{
    visitor.Arrive().Tap("ShopButton");
    // Just this call is spoilt, so that the shop opens as usual and the order alone goes wrong.
    visitor.server.Spoil(
        {.kind = standin::Fault::ERROR_CODE, .call = "payment/cash/item", .code = SILENT_ERROR});
    visitor.player.Tap("BasicPackage/BTN_Buy").Tap("BTN_StoreBuy");
    visitor.LookAt("PopupNoticeText", "order-kept", 0.5);
}

const Stop SHOP("shop", Shop);
const Stop MISHAPS("shop-mishap", Mishaps);
}
}
