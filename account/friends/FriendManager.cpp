#include "account/friends/FriendManager.h"

#include "account/AccountManager.h"
#include "framework/core/bytes/MD5.h"
#include "framework/core/files/FileIOExtension.h"
#include "framework/core/files/PassPhrases.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/waits/Answer.h"
#include "platform/data/Files.h"
#include "platform/device/Log.h"
#include "platform/scene/Global.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"
#include "server/model/ServerModel.h"
#include "server/records/friends/Friend.h"
#include "server/records/identity/ServerPlatformInfo.h"

namespace game
{
namespace
{
using StoredFriends = platform::OrderedMap<std::string, ServerDatas::Friend>;
using StoredIds = decltype(FriendManager::CachedPlatformIds);

constexpr std::string_view FRIENDS = "cached_friends";
constexpr std::string_view PLATFORM_IDS = "cached_server_platformInfos";

// Each player has his own files, and a pass phrase of his own for them.
std::string PathOf(std::string_view content, int userId)
{
    return QELCommon::localSavePath() + "/" +
           EncryptExtension::MD5(platform::Format("{0}_{1}", content, userId));
}

std::string PassPhraseOf(int userId)
{
    return EncryptExtension::MD5(platform::Format("{0}_{1}", PassPhrases::Of(FRIENDS), userId));
}
}

FriendManager& FriendManager::Instance()
{
    static platform::SessionGlobal<FriendManager> instance;
    return *instance;
}

void FriendManager::Initialize(int inUserId, int inRefreshIntervalMins, bool inTestMode)
{
    _userId = inUserId;
    _refreshIntervalMins = inRefreshIntervalMins;
    _testMode = inTestMode;
    LoadFromFiles();
}

// Without the friends' file both maps stay as they are; a damaged file empties its map.
void FriendManager::LoadFromFiles()
{
    const std::string friends = PathOf(FRIENDS, _userId);
    const std::string ids = PathOf(PLATFORM_IDS, _userId);
    if (!platform::Files::Exists(friends))
        return;
    CachedFriends.Clear();
    if (const auto stored = FileIOExtension::LoadFromFile<StoredFriends>(friends, PassPhraseOf(_userId)))
        for (const auto& [key, record] : *stored)
            CachedFriends.Set(key, std::make_shared<ServerDatas::Friend>(record));

    if (platform::Files::Exists(ids))
        CachedPlatformIds =
            FileIOExtension::LoadFromFile<StoredIds>(ids, PassPhraseOf(_userId)).value_or(StoredIds());
}

void FriendManager::SaveAsFiles() const
{
    StoredFriends friends;
    for (const auto& [key, record] : CachedFriends)
        friends.Set(key, *record);
    FileIOExtension::SaveAsFile(friends, PathOf(FRIENDS, _userId), PassPhraseOf(_userId));
    FileIOExtension::SaveAsFile(CachedPlatformIds, PathOf(PLATFORM_IDS, _userId), PassPhraseOf(_userId));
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
            server.friend_truncate(request::Unseen(done));
        else
            server.friend_list_set(request::Unseen(done), ids);
    };
    if (!co_await AwaitGame<bool>(tell))
    {
        Forget();
        co_return false;
    }
    const auto ask = [&](const request::Callback& done)
    { server.yad_server_pid(request::Unseen(done), platform::EnumName(EAccountType::PLUMO), ids); };
    co_return co_await AwaitGame<bool>(ask);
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
