// Shop and offers.
#include "analytics/CachedInfo.h"
#include "analytics/FacadeState.h"
#include "analytics/events/AppsFlyerHelper.h"
#include "analytics/events/Brisvel4Analytics.h"
#include "analytics/ports/StoreProductPort.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "server/model/ServerModel.h"
#include "server/records/spending/PaymentStatsTotal.h"
#include "server/statics/Statics.h"
#include "server/statics/shop/Payment.h"

namespace game::AnalyticsHelper
{
using AppsFlyerHelper::EEventKey;
using ServerStatics::Payment;

namespace
{
// "₩1,200" as "1200", "$0.99" as "0.99".
std::string PlainPrice(std::string text)
{
    // The bytes of a sign such as ₩ are above 127 in UTF-8, so all of them go. Taking each as
    // unsigned also keeps isalnum within its allowed range.
    std::erase_if(text,
                  [](unsigned char c) { return c > 127 || !(std::isalnum(c) || c == ':' || c == '.'); });
    return text;
}

EventFields FieldsOf(const StoreProductPort::Product& product)
{
    return {{"af_price", PlainPrice(product.priceText)},
            {"af_content_id", product.id},
            {"af_currency", product.currencyCode}};
}

void Internal_PurchaseEventTry(const Payment& row)
{
    if (const auto product = StoreProductPort::Current().Find(row.market_item_id))
        AppsFlyerHelper::SendEventToServer(EEventKey::initiated_checkout, FieldsOf(*product));
}

// Reports nothing for a product the store port does not find. Otherwise the fields are those of
// FieldsOf, with the revenue put in front and the receipt's two ids at the end.
void Internal_PurchaseEvent(const Payment& row)
{
    const auto product = StoreProductPort::Current().Find(row.market_item_id);
    if (!product)
        return;
    // The receipt is moved out and an empty one left behind, so the next purchase cannot carry
    // this order's id.
    const Receipt receipt = std::exchange(LastReceipt(), {});
    EventFields fields = FieldsOf(*product);
    fields.emplace(fields.begin(), "af_revenue", PlainPrice(product->priceText));
    fields.emplace_back("af_order_id", receipt.IAPOrderId);
    fields.emplace_back("af_receipt_id", receipt.IAPData);
    AppsFlyerHelper::SendEventToServer(EEventKey::purchase, fields);
    // Sends the queued stats now instead of leaving them for the next batch.
    FlushBatchedCallsNow();
}

void CountPurchase(const Payment& row)
{
    ServerModel& model = ServerModel::Instance();
    const std::string key = std::to_string(row.id);
    // A first purchase adds a record with count 0, which the increment below turns into 1.
    if (!model.payment_stats_total_set().ContainsKey(key))
    {
        platform::JsonNode fields;
        fields.Set("payment_id", key);
        fields.Set("cnt", "0");
        fields.Set("created", ServerTime::Now().Utc().ToText());
        const auto record = std::make_shared<ServerDatas::PaymentStatsTotal>();
        record->DecodeFromJson(fields);
        model.payment_stats_total_set().Add(key, record);
    }
    const auto stats = model.payment_stats_total_set()[key];
    // The count is kept as text: "4" is read as 4 and stored as "5".
    stats->set_cnt(std::to_string(QelExtensionMethod::ToInt(stats->cnt()) + 1));
}
}

Receipt& LastReceipt()
{
    return Untold::Current().receipt;
}

void SendShopOpened(std::string_view from)
{
    Brisvel4Analytics::UpdateFrom(from);
    Brisvel4Analytics::SendShopOpened();
    ShopFunnelInit();
}

// An id without a payment row still goes to Brisvel4Analytics, but gets no checkout event and no
// funnel step.
void SendShopSelected(int paymentId)
{
    Brisvel4Analytics::SendShopSelected(paymentId);
    const auto row = Statics::Instance().payment.Find(paymentId);
    if (!row)
        return;
    Internal_PurchaseEventTry(*row);
    ShopFunnelTouchProduct(paymentId);
}

// With isCounted true the purchase count is left alone; false adds one here. An id without a row
// ends the method before anything is saved or sent.
void SendShopPaid(int paymentId, bool isCounted)
{
    const auto row = Statics::Instance().payment.Find(paymentId);
    if (!row)
        return;
    if (!isCounted)
        CountPurchase(*row);
    CachedInfo::Save();
    Brisvel4Analytics::SendShopPaid(paymentId);
    Internal_PurchaseEvent(*row);
}

void SendOfferOpened(std::string_view from)
{
    Brisvel4Analytics::UpdateFrom(from);
    Brisvel4Analytics::SendOfferOpened();
}

void SendOfferSelected(int paymentId)
{
    Brisvel4Analytics::SendOfferSelected(paymentId);
}

// Unlike SendShopPaid, this saves and reports an id without a row too, and leaves the purchase
// count alone; just the purchase event needs the row.
void SendOfferPaid(int paymentId)
{
    CachedInfo::Save();
    Brisvel4Analytics::SendOfferPaid(paymentId);
    if (const auto row = Statics::Instance().payment.Find(paymentId))
        Internal_PurchaseEvent(*row);
}
}
