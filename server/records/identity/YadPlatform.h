#pragma once

#include "server/records/base/Record.h"
#include "server/records/identity/IQelAppServerModel_YadPlatform.h"

namespace game::ServerDatas
{
// A link to a login platform, as the service that links accounts has it.
struct YadPlatform : Record<YadPlatform>, IQelAppServerModel_YadPlatform
{
    RECORD_FIELD(std::string, id);
    RECORD_FIELD(std::string, platform);
    RECORD_FIELD(std::string, status);
    RECORD_FIELD(std::string, platform_id);
    RECORD_FIELD(std::string, server_pid);
    RECORD_FIELD(std::string, old_server_pid);
    RECORD_FIELD(std::string, created);
    RECORD_FIELD(std::string, updated);

    const std::string& ServerPId() const override { return _server_pid; }
    const std::string& Platform() const override { return _platform; }
    const std::string& PlatformId() const override { return _platform_id; }

    // ---- Given by the interface, not used by the game
    const std::string& Id() const { return _id; }
    const std::string& Status() const { return _status; }
    const std::string& OldServerPid() const { return _old_server_pid; }
    const std::string& Created() const { return _created; }
    const std::string& Updated() const { return _updated; }
    std::string Country() const { return {}; } // The service sends none.
};
}
