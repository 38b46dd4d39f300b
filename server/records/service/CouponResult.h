/*
 * Carries the outcome of a coupon as texts, along with the codes that its result stands for.
 */
#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// How the use of a coupon went.
struct CouponResult : Record<CouponResult>
{
    // The codes below are ints, so this text has to be parsed before it is compared; "200" is
    // SUCCESS.
    RECORD_FIELD(std::string, result); // A CouponResultID.
    RECORD_FIELD(std::string, msg);
    RECORD_FIELD(std::string, reward);
    RECORD_FIELD(std::string, count);
    RECORD_FIELD(std::string, event_id);

    struct CouponResultID
    {
        static constexpr int SUCCESS = 200;
        static constexpr int ERROR_NOT_FOUND = 400;
        static constexpr int ERROR_WRONG_NO = 501;
        static constexpr int ERROR_USED = 502;
        static constexpr int ERROR_EXPIRED = 503;
        static constexpr int ERROR_PARAM = 504;
        static constexpr int ERROR_ABUSING = 505;
    };
};
}
