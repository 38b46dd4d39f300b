#pragma once

#include "shell/shop/StoreKitPort.h"
#include "standin/phone/PhoneFile.h"

namespace standin
{
// How the store of this machine behaves.
struct StoreSettings : PhoneFile<StoreSettings>
{
    static constexpr std::string_view FILE = "store.json";

    // In place of the sheet, or nothing. What is bought "late" is confirmed when nobody waits for it any
    // more.
    std::string answer; // "buy", "cancel" or "late"
    int orders = 0;
    std::vector<game::StoreKitPort::Order> untaken; // Confirmed, and not yet the game's.

    JSON_FIELDS(answer, orders, untaken)
};

// The store sells what the game's table lists, at its prices in won, and takes no money.
void UseStore();
}
