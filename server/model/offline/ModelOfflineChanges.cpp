// What the model keeps of the client's own changes until the server has confirmed them.
#include "platform/time/MessageBus.h"
#include "server/api/ApiSpec.h"
#include "server/model/QelServerModel.h"
#include "server/model/files/ModelFile.h"
#include "server/model/offline/OfflineData.h"
#include "server/records/player/AdventureUserAttr.h"

using namespace platform;

namespace game
{
using FileIOExtension::EReturn;
using Key = EServerModelUpdateEventKey;

namespace
{
// Changes gather in the first file, and move to the second for their upload.
constexpr const char* GATHERING = "offline_data_";
constexpr const char* UPLOADING = "update_offline_data_";
constexpr const char* CAPTURED = "captured_server_model_";
constexpr double LOG_BUCKET_SECONDS = 1000;

ModelFile FileOf(const IServerData& model, const char* prefix)
{
    return ModelFile(prefix + model.user_id().value_or(""));
}

// A missing or damaged file reads as an empty batch, for which IsVailed() is false.
OfflineData BatchIn(const ModelFile& file)
{
    return file.Load<OfflineData>().value_or(OfflineData());
}

// The sum is made in 64 bits, because adding 1 to the largest int would overflow.
int NextLogIndex(const ServerDatas::AdventureUserAttr& attr)
{
    return static_cast<int>(int64_t{attr.tie()} + 1);
}
}

// ---- Gathering

void QelServerModel::ResponseUpdatingModelOnClient(const QelCollectionMessage& inMessage)
{
    if (!ApiSpec::Instance().CheckServerModelAutoUpdateEnable(inMessage.Message))
        return;
    const std::optional<Key> key = EnumValue<Key>(inMessage.Message);
    if (!key)
    {
        Log::Error(Format("EServerModelUpdateEventKey is unusable.({0})", inMessage.Message));
        return;
    }
    // A key stands in the list once, however often its message comes, until a successful write
    // empties the list.
    if (std::ranges::count(_updatingModelKeysOnClient, *key) == 0)
        _updatingModelKeysOnClient.push_back(*key);
    WriteOfflineData();
}

// With `sync`, countDiff is the new count itself; without it, it is added to the old one. From 3
// hearts, a countDiff of 5 gives 5 with sync and logs a difference of 2; without sync it gives 8
// and logs 5.
void QelServerModel::UpdateHeartActionLog(int actionId, int64_t countDiff, double heartTM, bool sync)
{
    constexpr int HEART = GoodsActionLog::HEART;
    // Zero is an error only without sync, where it would change nothing. With sync it is a real
    // count: no hearts left.
    if (countDiff == 0 && !sync)
    {
        Log::Error(
            Format("inCountDiff == 0 && !inSync (ActionId: {0}, goods:{1}:{2}:{3})", actionId, HEART, 0, 0));
        return;
    }
    const auto attr = adventure_user_attr();
    const int64_t before = attr->heart();
    const int64_t result = sync ? countDiff : before + countDiff;
    if (result < 0)
        Log::Error(
            Format("action_id: {0}, item_id: {1}, sub: {2}, count: {3}, count_diff: {4}, prev_count: {5}",
                   actionId, HEART, 0, result, countDiff, before));
    // A negative result is logged and refused; an unchanged one is dropped silently, so neither
    // leaves an entry in the log.
    if (result < 0 || result == before)
        return;

    // The record changes first, because the write at the end of AddGoodsActionLog() takes
    // heart_last_changed from it.
    attr->set_heart(result);
    if (heartTM > 0)
        attr->set_heart_last_changed(heartTM);
    AddGoodsActionLog(
        {.actionId = actionId, .id = HEART, .resultCount = result, .countDiff = result - before});
    MessageBus::Send(Key::user_attr);
    SaveAsFile();
}

// Entries in the same 1000 seconds are told apart by their place. At 1700000123 the first gets
// 1700000000 and the next 1700000001; from 1700001000 on, the place starts at 0 again.
void QelServerModel::AddGoodsActionLog(GoodsActionLog entry)
{
    const double bucket = std::floor(GetUnixTimeStamp() / LOG_BUCKET_SECONDS) * LOG_BUCKET_SECONDS;
    _subIndex = bucket == _prevTimestamp ? _subIndex + 1 : 0;
    _prevTimestamp = bucket;
    entry.timeStamp = bucket + _subIndex;
    // Kept by user id, so that entries whose write failed don't end up in the file of the next
    // player.
    _goodsActionLogs[user_id().value_or("")].push_back(entry);
    WriteOfflineData();
}

// What could not be written goes with the next change.
void QelServerModel::WriteOfflineData()
{
    std::vector<GoodsActionLog>& entries = _goodsActionLogs[user_id().value_or("")];
    std::string log;
    for (const GoodsActionLog& entry : entries)
        log += entry.ToString();
    JsonNode components = JsonNode::Object();
    ConvertAsJson(components, _updatingModelKeysOnClient);

    const ModelFile file = FileOf(*this, GATHERING);
    const auto attr = adventure_user_attr();
    // The batch on the device already holds the earlier entries, and the new ones are appended to
    // it. The lists in memory are therefore emptied only after a successful save: sooner would
    // lose changes, and not at all would append them twice.
    OfflineData batch = BatchIn(file);
    batch.Update(log, components, GetUnixTimeStamp(), attr->heart_last_changed(), NextLogIndex(*attr));
    if (file.Save(batch) != EReturn::SUCCESS)
        return;
    entries.clear();
    _updatingModelKeysOnClient.clear();
}

// ---- Uploading

std::shared_ptr<const IOfflineData> QelServerModel::GetOfflineData()
{
    // A batch that still waits for its confirmation is handed out again before any newer one.
    // Changes made meanwhile gather in the other file.
    const ModelFile uploading = FileOf(*this, UPLOADING);
    if (OfflineData waiting = BatchIn(uploading); waiting.IsVailed())
        return std::make_shared<OfflineData>(std::move(waiting));

    const ModelFile gathering = FileOf(*this, GATHERING);
    OfflineData gathered = BatchIn(gathering);
    // An empty batch is returned without touching the files. Otherwise the copy is saved before
    // the original is deleted, so a failure between the two loses nothing, and the batch is handed
    // out only when both have succeeded.
    if (!gathered.IsVailed() || (uploading.Save(gathered) == EReturn::SUCCESS && gathering.Delete()))
        return std::make_shared<OfflineData>(std::move(gathered));

    // A batch that could not be moved stays where it is, or it would be uploaded twice.
    uploading.Delete();
    // Empty, so IsVailed() is false for it; the next call tries the move again.
    return std::make_shared<OfflineData>();
}

void QelServerModel::RemoveOfflineData()
{
    // The gathering file stays, since it may hold changes made during the upload.
    FileOf(*this, UPLOADING).Delete();
}

void QelServerModel::DoAfterOfflineDataUpdated()
{
    RemoveOfflineData();
    // A tie of 7 becomes 8, the logIndex that batches written under 7 carry. Those written from
    // now on carry 9.
    adventure_user_attr()->set_tie(NextLogIndex(*adventure_user_attr()));
    SaveAsFile();
}

// ---- The captured components

EReturn QelServerModel::SaveUpdatedServerModelOnClientAsFile()
{
    // Starts from what was captured earlier; a missing or unreadable file counts as an empty
    // object.
    JsonNode captured = LoadUpdatedServerModelOnClientFromFile().value_or(JsonNode::Object());
    ConvertAsJson(captured, _updatingModelKeysOnClient);
    const EReturn result = FileOf(*this, CAPTURED).Save(captured.ToText());
    // WriteOfflineData() empties the same list, so a key goes into the file of whichever saves
    // first.
    if (result == EReturn::SUCCESS)
        _updatingModelKeysOnClient.clear();
    return result;
}

std::optional<JsonNode> QelServerModel::LoadUpdatedServerModelOnClientFromFile() const
{
    const auto captured = JsonNode::TryParse(FileOf(*this, CAPTURED).Load<std::string>().value_or(""));
    return captured && captured->IsObject() ? captured : std::nullopt;
}

void QelServerModel::DeleteUpdatedServerModelOnClient() const
{
    FileOf(*this, CAPTURED).Delete();
}
}
