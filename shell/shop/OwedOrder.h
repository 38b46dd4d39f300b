#pragma once

#include "analytics/AnalyticsHelper.h"

#include <optional>
#include <vector>

namespace game
{
// An order that the store has confirmed and the server may not have credited yet. It is kept on the device.
// Several of one product wait in a row, for the store may confirm an old one while he buys it again.
struct OwedOrder
{
    // ---- Of the player who is signed in
    static std::vector<OwedOrder> All(); // The first of each product, whether or not the shop still sells it.
    static std::optional<OwedOrder> Find(int productId); // The first in the row.
    void Forget() const;                                 // The next one takes its place.

    // Puts it at the end. Takes a player id, for the store may confirm when the buyer has signed out.
    void Keep(std::string_view buyer) const;

    // The credit names no order, so only the server's count of this product can tell. It has to be fresh,
    // here and for the first try, which notes it: the buyer may have bought more before the store has
    // confirmed.
    bool IsCredited() const;
    void NoteFirstTry();

    static constexpr int NOT_TRIED = -1;
    AnalyticsHelper::Receipt receipt;
    int productId = 0;
    std::string name; // The locale key of the product's name.
    int boughtBefore = NOT_TRIED;
    std::vector<AnalyticsHelper::Receipt> later = {}; // Of the orders behind it.

    JSON_FIELDS(receipt, productId, name, boughtBefore, later)
};
}
