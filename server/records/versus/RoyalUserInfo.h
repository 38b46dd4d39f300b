#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// Who the player is to the realtime servers.
struct RoyalUserInfo : Record<RoyalUserInfo>
{
    RECORD_FIELD(std::string, iss);
    RECORD_FIELD(std::string, aud);
    RECORD_FIELD(std::string, uid);
    RECORD_FIELD(std::string, user_name);
    RECORD_FIELD(std::string, grade);
    RECORD_FIELD(std::string, exp);
};
}
