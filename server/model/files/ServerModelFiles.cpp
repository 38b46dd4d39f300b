// What the model keeps on the device: the friends, and a copy of itself.
#include "framework/core/files/FileMap.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "server/model/ServerModel.h"
#include "server/model/files/ModelFile.h"
#include "server/records/friends/Friend.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"

using namespace platform;

namespace game
{
using FileIOExtension::EReturn;
using ServerDatas::Friend;

namespace
{
// The path follows the model's current user_id, so calls made before and after a change of player
// give different files.
ModelFile FriendsFile(const ServerModel& model)
{
    return ModelFile("FRIEND_SET_" + model.user_id().value_or(""), "friend_set");
}

ModelFile WholeModelFile()
{
    return ModelFile("server_model_TEST");
}

// A stamp of 0 counts as stale whatever the period. With a period of 30 minutes, a cache stamped
// 29 minutes ago is recent and one stamped 31 minutes ago is not.
bool IsRecent(const FileMap& cache)
{
    const double cached = QelExtensionMethod::ToDouble(cache.Get<std::string>(ServerModel::CACHED_TIME_KEY));
    const double minutes = ServerStatics::Systems::Require(ESystem::FRIEND_SET_CACHE_PERIOD)->doubleValue();
    return cached != 0 &&
           ServerTime::Now() - ServerTime::FromCalendarStamp(cached) <= TimeSpan::FromMinutes(minutes);
}
}

// ---- Friends

void ServerModel::SetDirtyFlagFriendSet(bool isDirty)
{
    _dirtyFriendSet = isDirty;
    // Counts up even when the flag is being cleared, so that a save under way can tell that the
    // set was touched after its copy was made.
    ++_friendSetChanges;
}

Task<> ServerModel::SaveFriendSetAsCacheAsync()
{
    if (!_dirtyFriendSet)
        co_return;
    FileMap cache;
    for (const auto& [key, record] : friend_set())
        cache.Set(key, *record);
    // The stamp lies in the same map as the friends, under a key of its own, where IsRecent()
    // looks for it.
    cache.Set(CACHED_TIME_KEY, NumberText(ServerTime::Now().CalendarStamp()));

    const ModelFile file = FriendsFile(*this);
    // Taken before the wait, during which friends may change. If it is 4 here and 5 once the file
    // is written, the file lacks the latest change, so the flag stays set and the next call writes
    // again. A failed write leaves it set too.
    const int changes = _friendSetChanges;
    const EReturn result = co_await FileIOExtension::SaveAsFileAsync(cache, file.Path(), file.PassPhrase());
    if (result == EReturn::SUCCESS && changes == _friendSetChanges)
        _dirtyFriendSet = false;
}

Task<bool> ServerModel::LoadFriendSetFromCacheAsync()
{
    // Changes that were not saved yet are newer than the file, and the Clear() below would lose
    // them.
    if (_dirtyFriendSet)
        co_return false;
    // Emptied before the wait, not after it: what is in the set afterwards has come in the
    // meantime and must survive.
    friend_set().Clear();
    const ModelFile file = FriendsFile(*this);
    const auto cache = co_await FileIOExtension::LoadFromFileAsync<FileMap>(file.Path(), file.PassPhrase());
    // The player may have changed during the wait. The path is worked out anew, and if it differs,
    // the friends just read belong to somebody else.
    const bool isSamePlayer = FriendsFile(*this).Path() == file.Path();
    if (!cache || !isSamePlayer || !IsRecent(*cache))
        co_return false;
    // An answer that came meanwhile knows better.
    for (auto& [key, record] : cache->GetDictionary<Friend>().value_or(std::map<std::string, Friend>()))
        if (!friend_set().ContainsKey(key))
            friend_set().Add(key, std::make_shared<Friend>(std::move(record)));
    co_return true;
}

// Builds the index from nothing, so entries of removed friends vanish. Friends without a user id
// stay in friend_set() but are left out of the index. The set counts as dirty afterwards, and the
// next SaveFriendSetAsCacheAsync() writes it.
void ServerModel::UpdateFriendSetByUserId()
{
    friend_set_by_user_id.Clear();
    for (const auto& [key, record] : friend_set())
    {
        record->set_platform_id(key);
        if (!QelExtensionMethod::IsNullOrEmpty(record->user_id()))
            friend_set_by_user_id.Set(record->user_id(), record);
    }
    SetDirtyFlagFriendSet(true);
}

// ---- The whole model

EReturn ServerModel::SaveAsFile()
{
    return WholeModelFile().Save(Store());
}

// The model is cleared before the file is read, so after false the caller has a newly initialised
// model, not the one it had before.
bool ServerModel::LoadFromFile()
{
    Clear();
    Initialze();
    const std::optional<JsonNode> stored = WholeModelFile().Load<JsonNode>();
    if (!stored)
        return false;
    Restore(*stored);
    InitStmAtLocal();
    return true;
}

void ServerModel::DeleteSaveFile()
{
    WholeModelFile().Delete();
}
}
