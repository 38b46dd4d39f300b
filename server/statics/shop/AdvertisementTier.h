#pragma once

#include "server/statics/table/StaticRow.h"

namespace game::ServerStatics
{
// Sorts players for ads by what they pay in a month.
struct AdvertisementTier : StaticRow<AdvertisementTier>
{
    KEY_COLUMN(int, id);
    COLUMN(int, tier);
    COLUMN(std::string, payment_amount); // Reads "low:high": above the first and up to the second.
    COLUMN(std::string, google_c_ver);
    COLUMN(int, google_chk); // -1 for clients older than that version, 0 for it, 1 for newer ones.
    COLUMN(std::string, ios_c_ver);
    COLUMN(int, ios_chk);

    bool CheckVersionEnabled() const;
    bool CheckTierCondition(int amount) const;
    static int GetTier(int monthlyPayment); // 0 if no row fits
};
}
