#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// This week's purchases of one product.
struct PaymentLogWeek : Record<PaymentLogWeek>
{
    RECORD_FIELD(std::string, payment_id);
    RECORD_FIELD(std::string, count);
    RECORD_FIELD(std::string, total);
};
}
