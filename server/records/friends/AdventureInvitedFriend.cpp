#include "server/records/friends/AdventureInvitedFriend.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "platform/data/DateTime.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"

namespace game::ServerDatas
{
using namespace QelExtensionMethod;

bool AdventureInvitedFriend::IsExpired() const
{
    constexpr int DEFAULT_SECONDS = 12 * 60 * 60;
    const std::string interval = ServerStatics::Systems::GetValue(ESystem::INVITE_FRIEND_INTERVAL);
    const double since = platform::DateTime::UtcNow().UnixSeconds() - ToInt(_invited);
    return since >= (IsNullOrEmpty(interval) ? DEFAULT_SECONDS : ToInt(interval));
}
}
