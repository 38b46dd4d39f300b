/*
 * Finds a ranked player's guild in two steps, from his user id to his membership and from there to
 * the guild, and keeps the first hit.
 */
#include "server/records/rankings/RankingInfo.h"

#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/records/guild/FamilyMemberInfo.h"

namespace game::ServerDatas
{
std::optional<FamilyValue> RankingInfo::FamilyInfoData()
{
    if (_familyInfoData)
        return _familyInfoData;
    const ServerModel& model = ServerModel::Instance();
    const auto member = model.family_member_info_set().Find(user_id);
    // Either lookup may fail; then nothing is kept and the next call searches again.
    if (const auto guild = member ? model.family_info_set().Find(member->family_info_id()) : nullptr)
        _familyInfoData.emplace(*guild);
    return _familyInfoData;
}
}
