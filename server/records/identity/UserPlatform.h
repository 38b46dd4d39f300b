#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// A link to a login platform, as the game server has it.
struct UserPlatform : Record<UserPlatform>
{
    RECORD_FIELD(std::string, user_id);
    RECORD_FIELD(std::string, platform);
    RECORD_FIELD(std::string, platform_id);
};
}
