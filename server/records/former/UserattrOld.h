/*
 * Carries a set of player attributes, from coins and hearts to payments, all as plain text.
 * Nothing here converts or checks a number, so whoever reads a field must parse it and allow for
 * an empty text.
 */
#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// An earlier copy of the player's attributes.
struct UserattrOld : Record<UserattrOld>
{
    RECORD_FIELD(std::string, coin);
    RECORD_FIELD(std::string, cash);
    RECORD_FIELD(std::string, heart);
    RECORD_FIELD(std::string, heart_last_changed);
    RECORD_FIELD(std::string, level);
    RECORD_FIELD(std::string, exp);
    RECORD_FIELD(std::string, win);
    RECORD_FIELD(std::string, lose);
    RECORD_FIELD(std::string, tie);
    RECORD_FIELD(std::string, pay_count);
    RECORD_FIELD(std::string, pay_total);
    RECORD_FIELD(std::string, last_paid);
    RECORD_FIELD(std::string, updated);
    RECORD_FIELD(std::string, star);
    RECORD_FIELD(std::string, tz);
};
}
