/*
 * Keeps one GuildState for the session and serves it from two sides: records from the server write
 * into it through GuildRecordsPort, and the screens read it through the getters of FamilyInfoUtil.
 * The getters hand out references into that state, so what a caller still holds changes with the
 * next write.
 */
#include "guild/model/GuildState.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "guild/model/FamilyInfoUtil.h"
#include "platform/scene/Global.h"
#include "server/records/guild/FamilyMemberInfo.h"
#include "server/records/ports/GuildRecordsPort.h"

namespace game
{
namespace
{
platform::SessionGlobal<GuildState> guildState;

// Some services send milliseconds. As seconds they would lie thousands of years ahead.
std::string InSeconds(const std::string& stamp)
{
    constexpr int64_t LATEST_SECONDS = 100'000'000'000;
    const int64_t value = QelExtensionMethod::ToLong(stamp);
    // 1'700'000'000'000 lies above the limit and becomes "1700000000", while 1'700'000'000 lies
    // below it and goes back as the text that came in.
    return value > LATEST_SECONDS ? std::to_string(value / 1000) : stamp;
}

class GuildRecords final : public GuildRecordsPort
{
    void SetFamilyJoinCoolTime(const std::string& time) override
    {
        guildState->joinCoolTime = InSeconds(time);
    }
    void SetJoinRequestFamily(std::vector<std::string> ids) override
    {
        guildState->joinRequests = std::move(ids);
    }
    void SetMeMemberInfo(ServerDatas::RecordPtr<ServerDatas::FamilyMemberInfo> member) override
    {
        guildState->me = std::move(member);
    }
};
}

ANSWERS(GuildRecordsPort, GuildRecords)

GuildState& GuildState::Current()
{
    return *guildState;
}

namespace FamilyInfoUtil
{
const RecordPtr<FamilyMemberInfo>& meMemberInfo()
{
    return guildState->me;
}

const std::string& familyJoinCoolTime()
{
    return guildState->joinCoolTime;
}

const std::vector<std::string>& joinRequestFamily()
{
    return guildState->joinRequests;
}

const std::vector<RecordPtr<FamilyInfo>>& recommendFamilyList()
{
    return guildState->recommended;
}

const std::vector<RecordPtr<FamilyInfo>>& searchFamilyList()
{
    return guildState->found;
}
}
}
