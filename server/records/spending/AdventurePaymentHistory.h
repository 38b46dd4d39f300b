/*
 * Pairs a payment's id with its creation time, both kept as unparsed texts.
 */
#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// One purchase.
struct AdventurePaymentHistory : Record<AdventurePaymentHistory>
{
    RECORD_FIELD(std::string, payment_id);
    RECORD_FIELD(std::string, created);
};
}
