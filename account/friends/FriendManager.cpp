#include "account/friends/FriendManager.h"

#include "account/AccountManager.h"
#include "framework/core/waits/Answer.h"
#include "platform/device/Log.h"
#include "platform/scene/Global.h"
#include "server/api/Server.h"
#include "server/model/ServerModel.h"
#include "server/model/files/ModelFile.h"
#include "server/records/friends/Friend.h"
#include "server/records/identity/ServerPlatformInfo.h"

namespace game
{
namespace
{
using StoredFriends = platform::OrderedMap<std::string, ServerDatas::Friend>;
using StoredIds = decltype(FriendManager::CachedPlatformIds);

constexpr std::string_view LOCK = "cached_friends";

ModelFile FriendsFile(int userId)
{
    return ModelFile(platform::Format("cached_friends_{0}", userId), LOCK);
}

ModelFile PlatformIdsFile(int userId)
{
    return ModelFile(platform::Format("cached_server_platformInfos_{0}", userId), LOCK);
}
}

FriendManager& FriendManager::Instance()
{
    static platform::Global<FriendManager> instance;
    return *instance;
}

void FriendManager::Initialize(int inUserId, int inRefreshIntervalMins, bool inTestMode)
{
    _userId = inUserId;
    _refreshIntervalMins = inRefreshIntervalMins;
    _testMode = inTestMode;
    LoadFromFiles();
}

// Without its file a map stays as it is; a damaged one empties it.
void FriendManager::LoadFromFiles()
{
    const ModelFile friends = FriendsFile(_userId);
    if (!friends.Exists())
        return;
    CachedFriends.Clear();
    for (const auto& [key, record] : friends.Load<StoredFriends>().value_or(StoredFriends()))
        CachedFriends.Set(key, std::make_shared<ServerDatas::Friend>(record));

    if (const ModelFile ids = PlatformIdsFile(_userId); ids.Exists())
        CachedPlatformIds = ids.Load<StoredIds>().value_or(StoredIds());
}

void FriendManager::SaveAsFiles() const
{
    StoredFriends friends;
    for (const auto& [key, record] : CachedFriends)
        friends.Set(key, *record);
    FriendsFile(_userId).Save(friends);
    PlatformIdsFile(_userId).Save(CachedPlatformIds);
}

platform::Task<bool> FriendManager::UpdateFriends()
{
    std::vector<std::string> ids;
    for (const QelAccount::FriendPtr& info : AccountManager::Instance().AppFriendsEnumerator())
        ids.push_back(info->Id());
    Forget();
    ServerModel::Instance().friend_set().Clear();

    Server& server = Server::Instance();
    const auto tell = [&](const request::Callback& done)
    {
        if (ids.empty())
            server.friend_truncate(done);
        else
            server.friend_list_set(done, ids);
    };
    if (!co_await AwaitAnswer<bool>(tell))
    {
        Forget();
        co_return false;
    }
    co_return co_await AwaitAnswer<bool>(
        [&](const auto& done) { server.yad_server_pid(done, platform::EnumName(EAccountType::PLUMO), ids); });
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

// The server files its friends under their ids on the platform or under those of its players.
const QelAccount::IFriendInfo* FriendManager::FindOnPlatform(std::string_view userId) const
{
    for (const auto& [key, known] : CachedFriends)
    {
        if (known->user_id() != userId)
            continue;
        const std::string* platformId = CachedPlatformIds.Find(key);
        return AccountManager::Instance().GetFriend(platformId ? *platformId : key);
    }
    return nullptr;
}

void FriendManager::Log(std::string_view inLog) const
{
    if (_testMode)
        platform::Log::Info(inLog);
}

void FriendManager::Forget()
{
    CachedFriends.Clear();
    CachedPlatformIds.Clear();
}
}
