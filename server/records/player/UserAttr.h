#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// The goods and counters of the server's general user data. The game's own are in AdventureUserAttr.
struct UserAttr : Record<UserAttr>
{
    RECORD_FIELD(int64_t, coin);
    RECORD_FIELD(int64_t, cash);
    RECORD_FIELD(int64_t, heart);
    RECORD_FIELD(double, heart_last_changed);
    RECORD_FIELD(std::string, level);
    RECORD_FIELD(std::string, exp);
    RECORD_FIELD(std::string, win);
    RECORD_FIELD(std::string, lose);
    RECORD_FIELD(int, tie);
    RECORD_FIELD(std::string, pay_count);
    RECORD_FIELD(std::string, pay_total);
    RECORD_FIELD(std::string, last_paid); // In milliseconds since 1970.
    RECORD_FIELD(std::string, updated);
    RECORD_FIELD(int64_t, star);
    RECORD_FIELD(std::string, tz);
};
}
