#pragma once

#include <stdexcept>
#include <string>

namespace standin
{
// Ends a request, and takes back all that it has done.
struct Refusal : std::runtime_error
{
    // Rows of the table `error_msgs`.
    enum Code : int
    {
        BAD_REQUEST = 100,
        BUSY = 101,
        UNKNOWN_PLAYER = 102,
        BANNED = 104,
        OTHER_DEVICE = 105,
        MAINTENANCE = 106,
        TOO_FEW_COINS = 200,
        TOO_FEW_HEARTS = 201,
        TOO_FEW_ITEMS = 202,
        ALREADY_RECEIVED = 203,
        OLD_PRICES = 204, // He has read others. The answer brings the new ones.
        TOO_SOON_TO_JOIN = 300,
        GUILD_IS_FULL = 301,
        NOT_HIS_RIGHT = 302,
        NAME_IS_TAKEN = 303,
        HAS_A_GUILD = 304,
        TOO_LATE = 305, // Somebody else has done it already.
        TOO_NEW_TO_ATTEND = 306,
        TOO_FEW_POINTS = 307,
        TOO_MANY_SUB_MASTERS = 308,
        NOBODY_TO_SHARE_WITH = 309,
    };

    Refusal(Code refusalCode, const std::string& reason) : runtime_error(reason), code(refusalCode) {}

    Code code;
};

inline void Require(bool condition, const std::string& reason, Refusal::Code code = Refusal::BAD_REQUEST)
{
    if (!condition)
        throw Refusal(code, reason);
}
}
