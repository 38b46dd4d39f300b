#pragma once

#include "platform/device/Port.h"
#include "server/records/base/RecordPtr.h"

#include <string>
#include <vector>

namespace game
{
namespace ServerDatas
{
struct FamilyMemberInfo;
}

// What the guild's pages keep of the records that come in.
class GuildRecordsPort : public platform::Port<GuildRecordsPort>
{
public:
    // Until when the player may not join a guild, in seconds since 1970.
    virtual void SetFamilyJoinCoolTime(const std::string& time) {}
    // The ids of the guilds to which he has applied.
    virtual void SetJoinRequestFamily(std::vector<std::string> ids) {}
    virtual void SetMeMemberInfo(ServerDatas::RecordPtr<ServerDatas::FamilyMemberInfo> member) {}
};
}
