/*
 * Keeps a guild's texts and the numbers parsed from them in step. Decoding and SetEmpty both end
 * in InitializeValue, which rebuilds all the numbers at once; a setter changes only the text, so
 * InitializeValue must be called after it.
 */
#include "server/records/guild/FamilyInfo.h"

#include "framework/core/text/QELExtension.h"
#include "server/statics/Statics.h"
#include "server/statics/guild/FamilyLevel.h"

using namespace platform;

namespace game::ServerDatas
{
namespace
{
constexpr int DEFAULT_MAX_MEMBERS = 30;
constexpr int LONGEST_GUILD_NAME = 30;
}

void FamilyInfo::DecodeFromJson(const JsonNode& inNode)
{
    Record::DecodeFromJson(inNode);
    _name = QELExtension::OneLine(_name, LONGEST_GUILD_NAME);
    InitializeValue();
    DecodeExpiry(inNode);
}

JsonNode FamilyInfo::EncodeAsJson() const
{
    JsonNode json = Record::EncodeAsJson();
    EncodeExpiry(json);
    return json;
}

void FamilyInfo::SetEmpty()
{
    // The emptied id is then read as -1, which makes hasFamily false.
    for (std::string* text : {&_id, &_name, &_desc, &_badge, &_type, &_req_user_stage, &_level, &_exp,
                              &_left_member_cnt, &_created})
        text->clear();
    InitializeValue();
}

void FamilyInfo::InitializeValue()
{
    const int levelNumber = ParseNumber<int>(_level).value_or(1);
    // The level's row sets the number of places; a level without a row gets the default.
    const auto row = Statics::Instance().family_level.Find(levelNumber);
    _values = {.id = ParseNumber<int64_t>(_id).value_or(-1),
               .reqUserStage = ParseNumber<int>(_req_user_stage).value_or(1),
               .level = levelNumber,
               .exp = ParseNumber<int>(_exp).value_or(0),
               .leftMembers = ParseNumber<int>(_left_member_cnt).value_or(0),
               .maxMembers = row ? row->max_member_cnt : DEFAULT_MAX_MEMBERS,
               .joinType = _type == "2" ? EFamilyJoinType::PRIVATE : EFamilyJoinType::PUBLIC};
}

int FamilyInfo::CurrentMemberCount() const
{
    // With 30 places and 12 free it gives 18. Subtracting in 64 bits avoids overflow, and more
    // free places than the maximum give 0.
    return static_cast<int>(
        std::clamp<int64_t>(int64_t{_values.maxMembers} - _values.leftMembers, 0, INT32_MAX));
}
}
