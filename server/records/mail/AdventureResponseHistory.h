#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// The player's response to a message of his guild.
struct AdventureResponseHistory : Record<AdventureResponseHistory>
{
    RECORD_FIELD(std::string, message_key);
    RECORD_FIELD(std::string, responded);
    RECORD_FIELD(std::string, expire_at);
};
}
