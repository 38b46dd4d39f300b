/*
 * Holds one reported error as unparsed texts; even the count is a text and has to be parsed before
 * any arithmetic.
 */
#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// An error that clients have reported.
struct Monitor : Record<Monitor>
{
    RECORD_FIELD(std::string, user_id);
    RECORD_FIELD(std::string, c_ver);
    RECORD_FIELD(std::string, day);
    RECORD_FIELD(std::string, hashed_msg);
    RECORD_FIELD(std::string, message);
    RECORD_FIELD(std::string, count);
    RECORD_FIELD(std::string, created);
};
}
