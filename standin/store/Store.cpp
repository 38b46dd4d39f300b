/*
 * Sells the rows of the game's payment table and makes up the receipts. Buy settles a purchase by
 * the answer in StoreSettings, by the player's choice on the sheet, or by setting a confirmed
 * order aside as untaken until HandOver removes it. The order counter and the untaken orders are
 * kept in StoreSettings. UseStore puts this store behind the game's port.
 */
#include "standin/store/Store.h"

#include "framework/core/text/ProjectExtensions.h"
#include "platform/time/PhoneTime.h"
#include "server/statics/Statics.h"
#include "shell/shop/Purchase.h"
#include "standin/store/StoreSheet.h"

namespace standin
{
namespace
{
using game::ServerStatics::Payment;

// Null if no row has this id; of several, the first counts. Both callers test for null before they
// read the row.
game::ServerStatics::RowPtr<Payment> RowOf(std::string_view marketItemId)
{
    const auto rows = game::Statics::Instance().payment.Where([&](const Payment& row)
                                                              { return row.market_item_id == marketItemId; });
    return rows.empty() ? nullptr : rows.front();
}

std::string PriceOf(const Payment& row)
{
    return "₩" + game::Purchase::PriceText(row.won);
}

game::StoreKitPort::Receipt NewReceipt(std::string_view marketItemId)
{
    // The counter is raised before it is read, so a count of 0 gives "order-1" and leaves 1 behind
    // for the next receipt.
    int number = 0;
    StoreSettings::Edit([&](StoreSettings& store) { number = ++store.orders; });
    const std::string id = "order-" + std::to_string(number);
    return {.IAPOrderId = id,
            .IAPData =
                platform::JsonNode::Object().Set("orderId", id).Set("productId", marketItemId).ToText(),
            .IAPSignature = "unsigned",
            .IAPTime = platform::PhoneTime::Now().UnixMilliseconds()};
}

struct Store final : game::StoreKitPort
{
    std::optional<Product> Find(std::string_view marketItemId) const override
    {
        const auto row = RowOf(marketItemId);
        if (!row)
            return std::nullopt;
        return Product{.id = row->market_item_id, .priceText = PriceOf(*row), .currencyCode = "KRW"};
    }

    void Buy(std::string_view marketItemId, std::string_view buyer, const Ended& ended) override
    {
        // The id is copied into a string, since the view may be gone by the time the sheet is
        // answered. A refusal makes no receipt and so uses up no order number.
        const auto decided = [ended, id = std::string(marketItemId)](bool buys)
        { ended(buys ? std::optional(NewReceipt(id)) : std::nullopt); };
        const auto row = RowOf(marketItemId);
        const std::string answer = StoreSettings::Load().answer;
        if (row && answer == "late")
        {
            // NewReceipt edits the settings itself, so the order is complete before the Edit that
            // stores it begins. On this path ended isn't called.
            const Order order{std::string(marketItemId), std::string(buyer), NewReceipt(marketItemId)};
            return StoreSettings::Edit([&](StoreSettings& store) { store.untaken.push_back(order); });
        }
        // A product without a row falls through to the last branch and ends without a receipt,
        // whatever the answer is.
        if (row && answer.empty())
            StoreSheet::Open(game::ProjectExtensions::Locale(row->name), PriceOf(*row), decided);
        else
            decided(row && answer == "buy");
    }

    void HandOver(const Taken& taken) override
    {
        // The orders are sorted out in a copy, so the settings are edited only if something was
        // taken.
        std::vector<Order> kept = StoreSettings::Load().untaken;
        if (std::erase_if(kept, taken) > 0)
            StoreSettings::Edit([&](StoreSettings& store) { store.untaken = kept; });
    }
};
}

void UseStore()
{
    game::StoreKitPort::Use(std::make_shared<Store>());
}
}
