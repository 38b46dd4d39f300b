#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// What admits the player to the realtime servers.
struct RoyalToken : Record<RoyalToken>
{
    RECORD_FIELD(std::string, token);
    RECORD_FIELD(std::string, expired_timestamp); // In seconds since 1970.
};
}
