#pragma once

#include "framework/core/time/ServerTime.h"
#include "platform/data/NamedEnum.h"
#include "server/records/base/ExpireChecker.h"
#include "server/records/base/Record.h"

namespace game::ServerDatas
{
// A member of a guild. It counts as expired until somebody stamps it.
struct FamilyMemberInfo : Record<FamilyMemberInfo>, ExpireChecker
{
    RECORD_FIELD(std::string, family_info_id);
    RECORD_FIELD(std::string, user_id);
    RECORD_FIELD(std::string, member_type); // An EMemberType by name or number.
    RECORD_FIELD(std::string, attended);    // A date.
    RECORD_FIELD(std::string, w_contrib);   // This week's points.
    RECORD_FIELD(std::string, w_star);      // This week's stars.
    RECORD_FIELD(std::string, created);
    RECORD_FIELD(std::string, current_stage);
    RECORD_FIELD(std::string, yesterday_attended);

    NAMED_MEMBER_ENUM(EMemberType, int, MASTER = 1, SUB_MASTER, MEMBER);

    // The player's own is handed on to the guild's pages.
    void DecodeFromJson(const platform::JsonNode& inNode) override;
    std::string_view ExpType() const override { return "ServerDatas.FamilyMemberInfo"; }

    // ---- What the texts said at the last decoding or InitializeValue
    void InitializeValue();
    EMemberType MemberType() const { return _values.type; }
    int64_t FamilyInfoId() const { return _values.guildId; }
    ServerTime Attended() const { return _values.attended; }

    // ---- Given by the interface, not used by the game
    ServerTime YD_Attended() const { return _values.attendedBefore; }
    int Cp() const { return _values.points; }
    int Stage() const { return _values.stage; }
    bool IsAttendToday() const; // True if he came within the last 24 hours.

private:
    struct Values
    {
        EMemberType type = EMemberType::MEMBER;
        int64_t guildId = -1;
        ServerTime attended;
        ServerTime attendedBefore;
        int points = 0;
        int stage = 0;
    };

    platform::TimeSpan Lifetime() const override { return platform::TimeSpan::FromHours(12); }

    Values _values;
};
}
