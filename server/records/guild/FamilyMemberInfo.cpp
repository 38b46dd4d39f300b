/*
 * Decodes a guild member, turns the texts into typed values, and passes the player's own record to
 * the guild port.
 */
#include "server/records/guild/FamilyMemberInfo.h"

#include "framework/core/time/QelDateTimeExtension.h"
#include "server/model/ServerModel.h"
#include "server/records/base/Readings.h"
#include "server/records/ports/GuildRecordsPort.h"

using namespace platform;

namespace game::ServerDatas
{
void FamilyMemberInfo::DecodeFromJson(const JsonNode& inNode)
{
    Record::DecodeFromJson(inNode);
    InitializeValue();
    // The values must be ready by now, since Share may hand out a copy, which later parsing here
    // wouldn't reach.
    if (ServerModel::Instance().user_id() == _user_id)
        GuildRecordsPort::Current().SetMeMemberInfo(Share());
}

void FamilyMemberInfo::InitializeValue()
{
    // A member type of "2" becomes SUB_MASTER and an unknown name MEMBER; dates that can't be
    // parsed become the epoch.
    _values = {.type = ParseEnum(_member_type, EMemberType::MEMBER),
               .guildId = ParseNumber<int64_t>(_family_info_id).value_or(-1),
               .attended = ServerTime::Parse(_attended).value_or(ServerTime::UNIX_EPOCH),
               .attendedBefore = ServerTime::Parse(_yesterday_attended).value_or(ServerTime::UNIX_EPOCH),
               .points = ParseNumber<int>(_w_contrib).value_or(0),
               .stage = ParseNumber<int>(_current_stage).value_or(1)};
}

bool FamilyMemberInfo::IsAttendToday() const
{
    return QelDateTimeExtension::IsSameDate(_values.attended, ServerTime::Now());
}
}
