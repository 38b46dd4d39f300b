#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// What the player has spent this month. It decides which ads he is offered.
struct PaymentStatsMonthly : Record<PaymentStatsMonthly>
{
    RECORD_FIELD(std::string, price);
};
}
