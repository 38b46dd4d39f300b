/*
 * Finds what keeps the player from joining a guild and returns it as a text to show.
 * ObstacleToJoining stops at the first obstacle, so the order of its checks decides which one he
 * is told if there are several. Those that depend on time and on open requests come last, in
 * ObstacleInTime.
 */
#include "guild/members/JoinRule.h"

#include "account/profile/PlayersOwn.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/time/TimeManager.h"
#include "guild/model/FamilyInfoUtil.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/records/player/EUserFlag.h"
#include "server/statics/service/ESystem.h"
#include "shell/pages/LockCover.h"

namespace game
{
using ProjectExtensions::Locale;

namespace
{
std::string ObstacleInTime(const ServerDatas::FamilyInfo& guild)
{
    const std::string& coolTime = FamilyInfoUtil::familyJoinCoolTime();
    // Without a cool time the one obstacle left here is a request that already waits at this
    // guild.
    if (coolTime.empty())
    {
        const auto& requests = FamilyInfoUtil::joinRequestFamily();
        return std::ranges::count(requests, guild.id()) > 0 ? Locale("FAMILY_JOIN_WATING") : "";
    }
    // The cool time is a Unix time in seconds, kept as text. With 1000 and the clock at 940, 60
    // seconds are left; from 1000 on it no longer stands in the way.
    const double left = QelExtensionMethod::ToDouble(coolTime) - ServerTime::Now().UnixSeconds();
    return left > 0 ? Locale("FAMILY_NOT_JOIN_TIME", TimeManager::GetTimeString(static_cast<int64_t>(left)))
                    : "";
}
}

std::string ObstacleToJoining(const ServerDatas::FamilyInfo& guild, int memberCount)
{
    const ServerModel& model = ServerModel::Instance();
    if (!LockCover::IsUnlocked(ESystem::FAMILY_UNLOCK_LEVEL))
        return Locale("TOAST_TEXT_FAMILY_ALERT_5");
    if (!QelExtensionMethod::ToBool(model.GetUserFlag(EUserFlag::FAM_OPERATIONAL_POLICY)))
        return Locale("TOAST_TEXT_FAMILY_ALERT_6");
    if (guild.FamilyInfoId() < 0)
        return Locale("TOAST_TEXT_FAMILY_ALERT_3");
    // In this branch family_info is the player's own guild, so equal numbers mean that he is
    // already a member of this very one.
    if (PlayerHasGuild())
        return Locale(model.family_info()->FamilyInfoId() == guild.FamilyInfoId()
                          ? "TOAST_TEXT_JOIN_OF_MYFAMILY"
                          : "TOAST_TEXT_FAMILY_ALERT_4");
    if (model.currentStage() < guild.ReqUserStage())
        return Locale("TOAST_TEXT_FAMILY_ALERT_7");
    // A guild at its maximum is full: with room for 30, a count of 29 passes and 30 doesn't.
    if (memberCount >= guild.MaxMemberCount())
        return Locale("E_LEFT_MEMBER_CNT_IS_ZERO");
    return ObstacleInTime(guild);
}
}
