#pragma once

#include "server/records/base/Record.h"
#include "server/records/identity/IQelAppServerModel_UserInfo.h"

namespace game::ServerDatas
{
// The player's account on the game server.
struct UserInfo : Record<UserInfo>, IQelAppServerModel_UserInfo
{
    RECORD_FIELD(std::string, platform_id);
    RECORD_FIELD(std::string, id);
    RECORD_FIELD(std::string, device_id);
    RECORD_FIELD(std::string, status);
    RECORD_FIELD(std::string, created); // A date.
    RECORD_FIELD(std::string, updated); // A date.
    RECORD_FIELD(std::string, player_id);

    const std::string& Id() const override { return _id; }
    const std::string& DeviceId() const override { return _device_id; }
    const std::string& Status() const override { return _status; }
    const std::string& Updated() const override { return _updated; }

    // ---- Given by the interface, not used by the game
    const std::string& PlatformId() const { return _platform_id; }
};
}
