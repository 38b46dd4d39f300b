/*
 * Builds the list of products on offer and answers what the player has bought. The offer comes
 * from the static table, filtered by market, category and the wanted checks, then put in order and
 * perhaps shortened. The purchase questions read the payment records in ServerModel, where a
 * product's dates stand in one text separated by commas. The two halves meet in CheckPaymentCount,
 * which holds those dates against the product's limit.
 */
#include "server/statics/shop/Payment.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "platform/data/DateTime.h"
#include "server/model/ServerModel.h"
#include "server/records/spending/PaymentStatsTotal.h"
#include "server/statics/Statics.h"
#include "server/statics/ports/RunningEventsPort.h"

namespace game::ServerStatics
{
using platform::DateTime;
using Purchases = ServerDatas::PaymentStatsTotal;

namespace
{
bool Passes(const Payment& product, Payment::Checks checks)
{
    // An event_id of 0 or less ties the product to no event, so it passes even when events are
    // checked.
    if (checks.event && product.event_id > 0 && !Payment::CheckEvent(product.event_id))
        return false;
    return !checks.purchaseLimit || product.max_pay_count < 1 || Payment::CheckPaymentCount(product);
}

// Adds the products of these types until the list is so long.
void FillUp(RowList<Payment>& list, size_t length, const RowList<Payment>& products,
            std::initializer_list<ShopType> types)
{
    // The length is that of the whole list, not of what is added, so what an earlier call put in
    // takes up room.
    for (const auto& product : products)
        if (list.size() < length && std::ranges::count(types, static_cast<ShopType>(product->shop_type)) > 0)
            list.push_back(product);
}

Purchases PurchasesOf(int productId)
{
    // A product without a record gets a default one, which spares the callers a null check.
    const auto found = ServerModel::Instance().payment_stats_total_set().Find(std::to_string(productId));
    return found ? *found : Purchases();
}

// The parts are views into the record's text, so the record must outlive them.
std::vector<std::string_view> DatesOf(const Purchases& purchases)
{
    if (QelExtensionMethod::IsNullOrEmpty(purchases.created()))
        return {};
    return StringHelper::Split(purchases.created(), ',');
}
}

RowList<Payment> Payment::GetAvailablePayment(Category category, Checks checks)
{
    const std::string market = Audience::OfThisBuild().market;
    // The map sorts by `order` and holds one product for each value: if two passing products share
    // an order, the first in the table stays and the other is left out.
    std::map<int, RowPtr<Payment>> byOrder;
    for (const auto& product : Statics::Instance().payment)
        if (product->market == market && product->category == static_cast<int>(category) &&
            Passes(*product, checks))
            byOrder.try_emplace(product->order, product);

    RowList<Payment> products;
    for (const auto& [order, product] : byOrder)
        products.push_back(product);
    return checks.shortList ? GetSimplePayments(products) : products;
}

RowList<Payment> Payment::GetSimplePayments(const RowList<Payment>& products)
{
    RowList<Payment> list;
    // Packages come first, two at most, and coins fill the list up to five: one package leaves
    // room for four coin products, none for five.
    FillUp(list, PACKAGE_SIMPLE_COUNT, products, {ShopType::basic_package, ShopType::gen_pacakge});
    FillUp(list, MAX_SIMPLE_COUNT, products, {ShopType::cash});
    return list;
}

bool Payment::CheckEvent(int eventId)
{
    return RunningEventsPort::Current().IsEventRunning(eventId);
}

bool Payment::CheckPaymentCount(const Payment& product)
{
    return GetPaymentCountSince(product.id, product.max_pay_count_updated) < product.max_pay_count;
}

int Payment::GetPaymentCountSince(int productId, std::string_view date)
{
    // An unreadable text becomes the earliest date. As the start it lets every purchase count; as
    // a purchase it counts only if the start is that earliest date too.
    const auto read = [](std::string_view text) { return DateTime::Parse(text).value_or(DateTime::MIN); };
    const DateTime since = read(date);
    const Purchases purchases = PurchasesOf(productId);
    return static_cast<int>(
        std::ranges::count_if(DatesOf(purchases), [&](auto bought) { return read(bought) >= since; }));
}

int Payment::GetPaymentCount(int productId)
{
    return QelExtensionMethod::ToInt(PurchasesOf(productId).cnt());
}

std::string Payment::GetLastestPaymentDate()
{
    std::string latest;
    // Only the last date of each product is looked at, so each text must run from old to new.
    // Dates are compared as text, which follows time only if they are written from year down to
    // second with fixed widths.
    for (const auto& [productId, purchases] : ServerModel::Instance().payment_stats_total_set())
        if (const auto dates = DatesOf(*purchases); !dates.empty() && dates.back() > latest)
            latest = dates.back();
    return latest;
}

int Payment::GetPaymentValue(int productId)
{
    const auto product = Statics::Instance().payment.Find(productId);
    return product ? product->price : 0;
}

int64_t Payment::GetTotalPaymentValue()
{
    int64_t total = 0;
    // The count is widened before it is multiplied, so that a large sum doesn't overflow an int. A
    // product that has left the table adds 0.
    for (const auto& [productId, purchases] : ServerModel::Instance().payment_stats_total_set())
        total += int64_t{QelExtensionMethod::ToInt(purchases->cnt())} *
                 GetPaymentValue(QelExtensionMethod::ToInt(purchases->payment_id()));
    return total;
}
}
