/*
 * Tells whether an invitation has run out by comparing its age with an interval from the system
 * settings.
 */
#include "server/records/friends/AdventureInvitedFriend.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/time/ServerTime.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"

namespace game::ServerDatas
{
using namespace QelExtensionMethod;

bool AdventureInvitedFriend::IsExpired() const
{
    constexpr int DEFAULT_SECONDS = 12 * 60 * 60;
    const std::string interval = ServerStatics::Systems::GetValue(ESystem::INVITE_FRIEND_INTERVAL);
    const platform::TimeSpan since = ServerTime::Now() - ServerTime::FromUnixSeconds(ToInt(_invited));
    // The age is compared in seconds; without a setting 43200 apply, and an invitation exactly
    // that old has expired.
    return since.TotalSeconds() >= (IsNullOrEmpty(interval) ? DEFAULT_SECONDS : ToInt(interval));
}
}
