#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// How the removal of a player went.
struct PlayerRemoveResp : Record<PlayerRemoveResp>
{
    RECORD_FIELD(std::string, success);
    RECORD_FIELD(std::string, http_code);
};
}
