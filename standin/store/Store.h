#pragma once

#include "standin/phone/PhoneFile.h"

namespace standin
{
// How the store of this machine behaves.
struct StoreSettings : PhoneFile<StoreSettings>
{
    static constexpr std::string_view FILE = "store.json";

    std::string answer; // "buy" or "cancel" in place of the sheet, or nothing
    int orders = 0;

    JSON_FIELDS(answer, orders)
};

// The store sells what the game's table lists, at its prices in won, and takes no money.
void UseStore();
}
