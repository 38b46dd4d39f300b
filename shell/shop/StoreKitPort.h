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
    virtual void Buy(std::string_view marketItemId, const Ended& ended) = 0;
};
}
