#include "shell/shop/Purchase.h"

#include "account/profile/PlayersOwn.h"
#include "analytics/AnalyticsHelper.h"
#include "analytics/QelFootPrint.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/popups/ScreenCover.h"
#include "platform/scene/Global.h"
#include "server/api/Server.h"
#include "server/api/calls/Leavable.h"
#include "server/statics/Statics.h"
#include "shell/shop/Delivery.h"
#include "shell/shop/PopupPaymentSucess.h"
#include "shell/shop/StoreKitPort.h"

namespace game
{
namespace
{
struct StoreProducts final : StoreProductPort
{
    std::optional<Product> Find(std::string_view marketItemId) const override
    {
        return StoreKitPort::Current().Find(marketItemId);
    }
};
}
ANSWERS(StoreProductPort, StoreProducts)
}

namespace game::Purchase
{
using Delivery::IsOffer;
using platform::Behaviour;
using platform::Globals;
using platform::Ref;
using ProjectExtensions::Locale;
using request::Callback;
using ServerStatics::Payment;
using Product = ServerStatics::RowPtr<Payment>;

namespace
{
// An order that the store hasn't answered yet, and for which he may still pay or have paid.
struct OpenOrder
{
    bool IsAwaited() const { return !isLeft && session == Globals::SessionNumber(); }

    std::string buyer = PlayersOwnId();
    int productId = 0;
    int session = Globals::SessionNumber();
    bool isLeft = false; // He has stopped waiting.
};
platform::Global<std::vector<std::shared_ptr<OpenOrder>>> openOrders;

// Of what is sold a limited number of times, an order that he may have paid for counts as one. All else he
// can buy again in his next session, for the store may never answer.
bool IsOnOrder(const Product& product)
{
    const auto isItsOrder = [&](const std::shared_ptr<OpenOrder>& order)
    {
        return order->productId == product->id && order->buyer == PlayersOwnId() &&
               (product->max_pay_count > 0 || order->session == Globals::SessionNumber());
    };
    return std::ranges::any_of(*openOrders, isItsOrder);
}

// A bundle holds what the other offers sell one by one: he can own it or them.
bool AreRivals(const Payment& one, const Payment& other)
{
    const auto isBundle = [](const Payment& offer)
    { return offer.market_item_id == Payment::OPEN_PACKAGE_ALL_MARKET_ID; };
    return IsOffer(one) && IsOffer(other) && isBundle(one) != isBundle(other);
}

// Why he can't pay for that now, as a locale key; empty if he can.
std::string_view ObstacleTo(const Product& product)
{
    const auto rivals = Statics::Instance().payment.Where(
        [&](const Payment& other) { return other.id == product->id || AreRivals(*product, other); });
    const auto isSoldOut = [](const Product& rival)
    { return rival->max_pay_count > 0 && !Payment::CheckPaymentCount(*rival); };
    const auto isOwed = [](const Product& rival) { return OwedOrder::Find(rival->id).has_value(); };
    if (std::ranges::any_of(rivals, isSoldOut))
        return "SHOP_SOLD_OUT";
    if (std::ranges::any_of(rivals, IsOnOrder))
        return "SHOP_STORE_SILENT";
    return std::ranges::any_of(rivals, isOwed) ? "SHOP_ORDER_KEPT" : "";
}

// What he has paid for is kept, and comes by itself. So he may stop waiting for any answer.
ScreenCover CoverUntilAnswered(const std::function<void()>& left)
{
    ScreenCover cover(ScreenCover::DIMMED);
    cover.OfferWayOut(left);
    return cover;
}

Callback AwaitCredit(const Ref<Behaviour>& seller, const Callback& ended)
{
    const auto isLeft = std::make_shared<bool>(false);
    const auto left = [isLeft]
    {
        *isLeft = true;
        PopupNoticeText::Toast(Locale("SHOP_ORDER_KEPT"));
    };
    const auto heard = [ended, cover = CoverUntilAnswered(left)](bool success) { ended(success); };
    return Callback(heard).AwaitedWhile([seller, isLeft] { return seller && !*isLeft; });
}

// What was paid for is his, whatever has become of the seller.
void Buy(const Ref<Behaviour>& seller, const Product& product, const Callback& ended)
{
    if (const std::string_view obstacle = ObstacleTo(product); !obstacle.empty())
        return PopupNoticeText::Toast(Locale(obstacle));
    const auto order = std::make_shared<OpenOrder>(OpenOrder{.productId = product->id});
    openOrders->push_back(order);
    const auto left = [order]
    {
        order->isLeft = true; // He may have paid already.
        PopupNoticeText::Toast(Locale("SHOP_STORE_SILENT"));
    };
    const auto cover = std::make_shared<ScreenCover>(CoverUntilAnswered(left));
    const auto answered = [=](const std::optional<AnalyticsHelper::Receipt>& receipt)
    {
        const ScreenCover untilReturn = std::exchange(*cover, {}); // The store may keep this callback.
        std::erase(*openOrders, order);
        if (!receipt)
            return;
        const Callback awaited = order->IsAwaited() && seller ? AwaitCredit(seller, ended) : Callback();
        Delivery::BringPaid({.receipt = *receipt, .productId = product->id, .name = product->name},
                            order->buyer, awaited);
    };
    StoreKitPort::Current().Buy(product->market_item_id, order->buyer, answered);
}

// The statistics come first: nobody pays for what is sold out, or while the server is out of reach.
void BuyIfAvailable(const Ref<Behaviour>& seller, const Product& product, const Callback& ended)
{
    const auto isLeft = std::make_shared<bool>(false);
    const auto isAwaited = [isLeft, seller] { return seller && !*isLeft; };
    const auto counted = [=, cover = CoverUntilAnswered([isLeft] { *isLeft = true; })](bool success)
    {
        if (success && isAwaited())
            Buy(seller, product, ended);
    };
    Server::Instance().payment_payment_stat(request::Leavable(counted).AwaitedWhile(isAwaited));
}
}

void Begin(Behaviour& seller, const Product& product, const std::function<void()>& thanked)
{
    if (IsOffer(*product))
        AnalyticsHelper::SendOfferSelected(product->id);
    else
        AnalyticsHelper::SendShopSelected(product->id);
    QEL_FootPrint::QelFootPrint::Instance().PrintPurchase(QEL_FootPrint::EPurchaseStep::Begin);

    const auto closed = [seller = Ref(&seller), thanked](const HashtablePtr&)
    {
        if (seller && thanked)
            thanked();
    };
    const auto ended = [product, closed](bool success)
    {
        if (success)
            PopupPaymentSucess::Thank(product->name, closed);
        else if (OwedOrder::Find(product->id))
            PopupNoticeText::Toast(Locale("SHOP_ORDER_KEPT"));
    };
    if (const std::optional<OwedOrder> order = OwedOrder::Find(product->id))
        Delivery::Bring(*order, AwaitCredit(Ref(&seller), ended));
    else
        BuyIfAvailable(Ref(&seller), product, ended);
}

std::string PriceText(int price)
{
    return platform::Format("{0:#,##0}", price);
}
}
