/*
 * Takes a product from the tap to the thanks. Begin asks the store for payment, Credit has the
 * server book the product and then fetches the payment stats, and Thank shows the popup if all of
 * that succeeded. Each step runs in the callback of the one before, and a failure on the way ends
 * the chain with false.
 */
#include "lobby/shop/Purchase.h"

#include "analytics/AnalyticsHelper.h"
#include "analytics/QelFootPrint.h"
#include "assets/sound/SoundManager.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "lobby/calls/CoverCall.h"
#include "lobby/shop/PopupPaymentSucess.h"
#include "lobby/shop/StoreKitPort.h"
#include "server/api/Server.h"
#include "server/model/ServerModel.h"
#include "server/records/rewards/Reward.h"

namespace game
{
namespace
{
// Lets code that knows only StoreProductPort look products up in the store.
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
using platform::Behaviour;
using platform::Ref;
using QEL_FootPrint::EPurchaseStep;
using QEL_FootPrint::QelFootPrint;
using Product = ServerStatics::RowPtr<ServerStatics::Payment>;

namespace
{
void Thank(const Ref<Behaviour>& seller, const Product& product, const std::function<void()>& thanked)
{
    SimpleLoading::Hide();
    QelFootPrint::Instance().PrintPurchase(EPurchaseStep::End);
    AnalyticsHelper::SendShopPaid(product->id);
    SoundManager::Instance().Play("sfx_cashier");
    // The seller may be gone when the popup closes, and calling an empty std::function would
    // throw, so both are tested.
    const auto closed = [seller, thanked](const HashtablePtr&)
    {
        if (seller && thanked)
            thanked();
    };
    PopupManager::Instance().Show<PopupPaymentSucess>({}, closed, QELCommon::Hash("text", product->name));
}

void Credit(const Product& product, const request::Callback& ended)
{
    const auto credited = [ended](bool success)
    {
        if (!success)
        {
            ended(false);
            return;
        }
        ServerModel::Instance().reward_list().ClearFromServer();
        // Asked for only after the booking succeeded. The result passed to ended is that of this
        // second call.
        Server::Instance().payment_payment_stat(ended);
    };
    Server::Instance().payment_cash_item(credited, product->id, 1);
}
}

void Begin(Behaviour& seller, const Product& product, const std::function<void()>& thanked)
{
    AnalyticsHelper::SendShopSelected(product->id);
    QelFootPrint::Instance().PrintPurchase(EPurchaseStep::Begin);
    // Holds the product and thanked by value and the seller as a Ref, since this runs long after
    // Begin has returned.
    const auto finish = [seller = Ref<Behaviour>(&seller), product, thanked](bool success)
    {
        if (success)
            Thank(seller, product, thanked);
    };
    // What was paid for is credited, whatever has become of the seller.
    const auto paid = [product, ended = CoverCall(seller, finish)](const std::optional<std::string>& orderId)
    {
        if (!orderId)
        {
            // No order id means nothing was bought: finish gets false and shows no thanks.
            ended(false);
            return;
        }
        // Emptied first, so that nothing of an earlier purchase stays beside the new order id.
        AnalyticsHelper::LastReceipt() = {};
        AnalyticsHelper::LastReceipt().IAPOrderId = *orderId;
        Credit(product, ended);
    };
    StoreKitPort::Current().Buy(product->market_item_id, paid);
}

std::string PriceText(int price)
{
    // 1234567 becomes "1,234,567"; the last 0 in the pattern makes zero show as "0".
    return platform::Format("{0:#,##0}", price);
}
}
