#include "account/friends/FriendManager.h"

#include "platform/scene/Global.h"
#include "server/model/ServerModel.h"
#include "server/records/identity/ServerPlatformInfo.h"

namespace game
{
FriendManager& FriendManager::Instance()
{
    static platform::Global<FriendManager> instance;
    return *instance;
}

void FriendManager::SetFriends()
{
    for (const auto& [key, record] : ServerModel::Instance().friend_set())
        CachedFriends.Set(key, record);
}

void FriendManager::SetServerPlatformInfos()
{
    for (const auto& [platformId, info] : ServerModel::Instance().server_platform_info_set())
        CachedPlatformIds.Set(info->server_pid(), platformId);
}
}
