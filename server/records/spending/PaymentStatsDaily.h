#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// What the player has bought today.
struct PaymentStatsDaily : Record<PaymentStatsDaily>
{
    RECORD_FIELD(std::string, cnt);
    RECORD_FIELD(std::string, price);
};
}
