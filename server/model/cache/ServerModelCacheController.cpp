/*
 * Fetches guild and player records that the model lacks, and keeps them in an encrypted file so
 * that a later start need not ask for them again. The fetching methods go through Begin, which
 * leaves out records that are still valid, drops a request equal to one under way and wraps the
 * callback in a completion. The completion saves the file after a success, takes the request off
 * the pool and passes the result on. LoadFromFile puts the stored records back into the same sets
 * of the model.
 */
#include "server/model/cache/ServerModelCacheController.h"

#include "framework/core/bytes/AES.h"
#include "framework/core/bytes/MD5.h"
#include "framework/core/controllers/QelAppController.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/data/Files.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"
#include "server/model/ServerModel.h"
#include "server/model/components/ComponentCodec.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"

using namespace platform;

namespace game
{
using QelExtensionMethod::IsNullOrEmpty;
using ServerDatas::AdventureUserProfile;
using ServerDatas::FamilyInfo;

namespace
{
constexpr const char* GUILDS_KEY = "FamilyInfo";
constexpr const char* PROFILES_KEY = "AdventureUserProfile";

const std::string& IdOf(const FamilyInfo& guild)
{
    return guild.id();
}
const std::string& IdOf(const AdventureUserProfile& profile)
{
    return profile.Id();
}
bool IsWhole(const FamilyInfo& guild)
{
    return !IsNullOrEmpty(guild.id());
}
bool IsWhole(const AdventureUserProfile& profile)
{
    return !IsNullOrEmpty(profile.Id()) && !IsNullOrEmpty(profile.nickname());
}

// Gives the ids to ask for, joined by commas. For a, b and c, with b held and still valid, that is
// "a,c"; an expired record is asked for again.
template <class T>
std::string Lacking(const QelDictionary<T>& set, std::vector<std::string> ids)
{
    std::erase_if(ids, [&](const std::string& id) { return set.ContainsKey(id) && !set[id]->IsExpired(); });
    return QelExtensionMethod::Join(ids, ",");
}

template <class T>
JsonNode WorthKeeping(const QelDictionary<T>& set)
{
    JsonNode records = JsonNode::Array();
    for (const auto& [id, record] : set)
        if (IsWhole(*record) && !record->IsExpired())
            records.Add(record->EncodeAsJson());
    return records;
}

template <class T>
void TakeOver(const JsonNode& records, QelDictionary<T>& set)
{
    for (const JsonNode& json : records.Items())
    {
        const auto record = ComponentCodec::Decoded<T>(json);
        if (IsNullOrEmpty(IdOf(*record)))
            continue;
        // An expired record takes the entry of its id out of the set instead of going in.
        if (record->IsExpired())
            set.RemoveByServer(IdOf(*record));
        else
            set.Set(IdOf(*record), record);
    }
}
}

ServerModelCacheController& ServerModelCacheController::GetController()
{
    return QelAppController::Instance().GetOrRegister<ServerModelCacheController>();
}

// ---- Fetching

void ServerModelCacheController::LoadFamilyInfo(Callback callback, const Ids& ids)
{
    if (Fetch fetch = Begin(ECacheKey::FamilyInfo, std::move(callback), ids); fetch.completion)
        Server::Instance().familyinfo_only_infos(request::Unseen(std::move(fetch.completion)), fetch.ids);
}

void ServerModelCacheController::LoadProfileInfo(Callback callback, const Ids& ids)
{
    if (Fetch fetch = Begin(ECacheKey::AdventureUserProfile, std::move(callback), ids); fetch.completion)
        Server::Instance().aprofile_multi(request::Unseen(std::move(fetch.completion)), fetch.ids);
}

JsonNode ServerModelCacheController::LoadFamilyInfoInBatch(Callback callback, const Ids& ids,
                                                           Callback& completion)
{
    // Emptied first, because Begin may run the callback before it returns.
    completion = {};
    const Fetch fetch = Begin(ECacheKey::FamilyInfo, std::move(callback), ids);
    completion = fetch.completion;
    // The request comes back as JSON for a batch. Whoever sends that has to call the completion
    // with the result, or the callback never hears and the pool keeps the request while the
    // completion lives.
    return completion ? Server::Instance().familyinfo_only_infos({}, fetch.ids, true) : JsonNode();
}

JsonNode ServerModelCacheController::LoadProfileInfoInBatch(Callback callback, const Ids& ids,
                                                            Callback& completion)
{
    completion = {};
    const Fetch fetch = Begin(ECacheKey::AdventureUserProfile, std::move(callback), ids);
    completion = fetch.completion;
    return completion ? Server::Instance().aprofile_multi({}, fetch.ids, true) : JsonNode();
}

// Without a completion there is nothing to ask for, and the callback has heard.
ServerModelCacheController::Fetch ServerModelCacheController::Begin(ECacheKey key, Callback callback,
                                                                    const Ids& ids)
{
    // The pool holds its callbacks weakly. If a completion is gone without having been called, its
    // entry has expired and must not block the same ids any longer.
    std::erase_if(_requestPool, [](const auto& request) { return request.second.expired(); });

    const ServerModel& model = ServerModel::Instance();
    const std::string lacking = key == ECacheKey::FamilyInfo
                                    ? Lacking(model.family_info_set(), ids)
                                    : Lacking(model.adventure_user_profile_set(), ids);
    if (lacking.empty() || IsWaitingRequest(key, lacking))
    {
        // True if nothing is lacking; false if the same request is under way, whose result this
        // caller won't hear.
        callback(lacking.empty());
        return {};
    }
    // Owned by the completion and its copies, so the pool entry counts just as long as one of them
    // can still answer.
    const auto caller = std::make_shared<Callback>(std::move(callback));
    _requestPool[{key, lacking}] = caller;
    // The hub ends this controller on the way to the title, where an answer may still be under way.
    return {lacking, [self = Ref(this), key, lacking, caller](bool success)
            {
                if (self && success)
                    self->Save();
                // Cleared before the caller hears, so that he may ask for the same ids again at
                // once.
                if (self)
                    self->ClearRequest(key, lacking);
                (*caller)(success);
            }};
}

bool ServerModelCacheController::IsWaitingRequest(ECacheKey key, const std::string& ids) const
{
    const auto found = _requestPool.find({key, ids});
    return found != _requestPool.end() && !found->second.expired();
}

void ServerModelCacheController::ClearRequest(ECacheKey key, const std::string& ids)
{
    _requestPool.erase({key, ids});
}

// ---- The file

std::string ServerModelCacheController::savePath() const
{
    // The player's id is part of the name, which gives each player a file of his own.
    const std::string name = Format("{0}_{1}", CACHE_PATH, ServerModel::Instance().user_id().value_or(""));
    return Format("{0}/{1}", QELCommon::localSavePath(), EncryptExtension::MD5(name));
}

void ServerModelCacheController::Save()
{
    // A skipped save is made up for by a later one, as each writes all records worth keeping.
    const bool wasSavedLately =
        _lastSavedTime && _lastSavedTime->Age().TotalSeconds() < SAVE_FILE_OFFSET_SECONDS;
    if (wasSavedLately || !AES::Instance().IsInited())
        return;
    JsonNode cache = JsonNode::Object();
    cache.Set(GUILDS_KEY, WorthKeeping(ServerModel::Instance().family_info_set()));
    cache.Set(PROFILES_KEY, WorthKeeping(ServerModel::Instance().adventure_user_profile_set()));
    try
    {
        Files::Write(savePath(), ProjectExtensions::Encrypt(cache.ToBase64()));
        // Set only after a successful write, so a failure doesn't hold up the next try.
        _lastSavedTime = RunningTime::Now();
    }
    catch (const FileError& error)
    {
        Log::Warning(error.what());
    }
}

void ServerModelCacheController::LoadFromFile()
{
    // Without the setting, or with "0", the file is not read; Save doesn't look at it.
    if (ServerStatics::Systems::GetValue(ESystem::SERVER_MODEL_CACHE_UPDATE_INTERVAL_MINS, "0") == "0")
        return;
    JsonNode cache;
    try
    {
        // Undoes the steps of Save in reverse: decrypts, then decodes Base64 into JSON. A missing
        // file leaves the cache empty.
        if (const auto file = Files::Read(savePath()))
            cache = JsonNode::FromBase64(ProjectExtensions::Decrypt(*file));
    }
    catch (const std::exception& error)
    {
        Log::Warning(error.what()); // The server still has all of it.
    }
    TakeOver(cache[GUILDS_KEY], ServerModel::Instance().family_info_set());
    TakeOver(cache[PROFILES_KEY], ServerModel::Instance().adventure_user_profile_set());
}
}
