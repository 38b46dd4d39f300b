/*
 * Compares the player's rank with that of another member to tell what he may do to him. A master
 * expels or promotes plain members and demotes deputies; a deputy can only expel plain members.
 */
#include "guild/model/MemberRights.h"

#include "account/profile/PlayersOwn.h"
#include "guild/model/FamilyInfoUtil.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"

namespace game
{
using EMemberType = ServerDatas::FamilyMemberInfo::EMemberType;

namespace
{
// A record without a rank counts as that of a plain member.
EMemberType OwnGuildRank()
{
    const auto& me = FamilyInfoUtil::meMemberInfo();
    return me && !me->member_type().empty() ? me->MemberType() : EMemberType::MEMBER;
}
}

MemberRights MemberRights::Over(const ServerDatas::FamilyMemberInfo& member)
{
    // The check for a guild comes first, because the next one reads family_info(). Members of
    // other guilds and the player himself give no rights.
    if (!PlayerHasGuild() || member.FamilyInfoId() != ServerModel::Instance().family_info()->FamilyInfoId() ||
        member.user_id() == PlayersOwnId())
        return {};
    const EMemberType own = OwnGuildRank();
    const EMemberType other = member.MemberType();
    if (own == EMemberType::MASTER && other == EMemberType::SUB_MASTER)
        return {.mayDemote = true};
    if (own == EMemberType::MASTER && other == EMemberType::MEMBER)
        return {.mayExpel = true, .mayPromote = true};
    if (own == EMemberType::SUB_MASTER && other == EMemberType::MEMBER)
        return {.mayExpel = true};
    return {};
}

bool LeadsGuild()
{
    // Without a member record the rank is MEMBER, so the answer is false.
    return OwnGuildRank() != EMemberType::MEMBER;
}
}
