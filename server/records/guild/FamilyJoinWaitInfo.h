#pragma once

#include "framework/core/time/ServerTime.h"
#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// A player who waits to be let into the guild.
struct FamilyJoinWaitInfo : Record<FamilyJoinWaitInfo>
{
    RECORD_FIELD(std::string, user_id);
    RECORD_FIELD(std::string, name);
    RECORD_FIELD(std::string, created);

    ServerTime Created() const { return ServerTime::Parse(_created).value_or(ServerTime()); }

    // ---- Given by the interface, not used by the game
    int UserId() const { return platform::ParseNumber<int>(_user_id).value_or(0); }
};
}
