/*
 * Decodes a flag and passes the values of two keys on to the guild's port; flags with other keys
 * are only stored.
 */
#include "server/records/player/UserFlag.h"

#include "framework/core/text/StringHelper.h"
#include "server/records/player/EUserFlag.h"
#include "server/records/ports/GuildRecordsPort.h"

namespace game::ServerDatas
{
void UserFlag::DecodeFromJson(const platform::JsonNode& inNode)
{
    Record::DecodeFromJson(inNode);
    if (_key == EUserFlag::FAMILY_LEAVE)
        GuildRecordsPort::Current().SetFamilyJoinCoolTime(_value);
    else if (_key == EUserFlag::FAMILY_STAND_BY)
    {
        // An empty text means no applications, so it gives an empty list without a split; "12,15"
        // gives two ids.
        const auto ids = _value.empty() ? std::vector<std::string_view>() : StringHelper::Split(_value, ',');
        GuildRecordsPort::Current().SetJoinRequestFamily({ids.begin(), ids.end()});
    }
}
}
