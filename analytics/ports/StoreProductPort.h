#pragma once

#include "platform/device/Port.h"

#include <optional>
#include <string>
#include <string_view>

namespace game
{
// What the app store says of a product. The shop answers.
class StoreProductPort : public platform::Port<StoreProductPort>
{
public:
    struct Product
    {
        std::string id;
        std::string priceText; // What the player sees, such as "₩1,200".
        std::string currencyCode;
    };

    virtual std::optional<Product> Find(std::string_view marketItemId) const { return std::nullopt; }
};
}
