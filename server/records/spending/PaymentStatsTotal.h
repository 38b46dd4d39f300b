#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// All purchases of one product.
struct PaymentStatsTotal : Record<PaymentStatsTotal>
{
    RECORD_FIELD(std::string, payment_id);
    RECORD_FIELD(std::string, cnt);
    RECORD_FIELD(std::string, created); // The dates of the purchases, separated by commas, the latest last.
};
}
