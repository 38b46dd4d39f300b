#pragma once

#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// Who is behind an id of a login platform.
struct ServerPlatformInfo : Record<ServerPlatformInfo>
{
    RECORD_FIELD(std::string, server_pid);
    RECORD_FIELD(bool, new_user);
    RECORD_FIELD(std::string, country);
    RECORD_FIELD(std::string, status);
};
}
