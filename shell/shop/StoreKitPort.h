#pragma once

#include "analytics/AnalyticsHelper.h"
#include "analytics/ports/StoreProductPort.h"

#include <functional>

namespace game
{
// The phone's app store. Products go by their `market_item_id`.
class StoreKitPort : public platform::Port<StoreKitPort>
{
public:
    using Product = StoreProductPort::Product;
    using Receipt = AnalyticsHelper::Receipt;
    // Is called once, on the main thread; without a receipt if the player has cancelled or the store has
    // failed. Once it has returned the game keeps the order, and the store may close it.
    using Ended = std::function<void(const std::optional<Receipt>& receipt)>;

    virtual std::optional<Product> Find(std::string_view marketItemId) const = 0;
    // The store keeps the buyer with the order.
    virtual void Buy(std::string_view marketItemId, std::string_view buyer, const Ended& ended) = 0;

    struct Order
    {
        std::string marketItemId;
        std::string buyer;
        Receipt receipt;

        JSON_FIELDS(marketItemId, buyer, receipt)
    };
    // False for what the game can't take yet: the store keeps that.
    using Taken = std::function<bool(const Order& order)>;
    // Called at each arrival, and while an order is owed. Hands over, at once or later, what was confirmed
    // when nobody waited for it any more: phones often end a game while its player pays in his bank's app.
    virtual void HandOver(const Taken& taken) = 0;
};
}
