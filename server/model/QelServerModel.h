#pragma once

#include "platform/data/DateTime.h"
#include "server/api/IServerData.h"
#include "server/model/components/ModelComponents.h"
#include "server/model/offline/GoodsActionLog.h"

#include <map>

namespace game
{
namespace FileIOExtension
{
enum class EReturn;
}

// The client's copy of the player's data: it takes the server's answers, and keeps what the client
// changes until it can be uploaded.
class QelServerModel : public ModelComponents, public IServerData
{
public:
    using GoodsActionLog = game::GoodsActionLog;

    // Whoever makes a model calls this next.
    virtual void Initialze() { Clear(); }
    // Empties all components and publishes nothing. The server's time and the error stay.
    virtual void Clear();

    // ---- Answers
    // Applies all of it, and then publishes an EServerModelUpdateEventKey for each key in its order.
    bool ParseServerResponse(EServerMethod api, std::string_view text) override;
    const std::optional<ServerDatas::Error>& error() const final { return _error; }
    void SetError(std::optional<ServerDatas::Error> error) final { _error = std::move(error); }
    std::optional<std::string> user_id() const override { return _userId; }
    void SetUserId(std::string id) override { _userId = std::move(id); }

    // ---- The server's time in milliseconds since 1970, as last told; 0 before that
    double stm() const { return _stm; }
    double stmArrived() const { return _stmArrived; } // When `stm` came, by Clock::Seconds.
    // Carries it on by the device's clock, over a time without answers.
    void InitStmAtLocal();

    // ---- Changes that the server has not confirmed
    bool offlineSuccess() const final { return success(); }
    // The batch that waits for its upload, or else all that has gathered since, which then becomes that.
    std::shared_ptr<const IOfflineData> GetOfflineData() final;
    void RemoveOfflineData() final;
    void DoAfterOfflineDataUpdated() final;

    // ---- The whole model in a file
    virtual FileIOExtension::EReturn SaveAsFile() = 0;
    virtual bool LoadFromFile() = 0;
    virtual void DeleteSaveFile() = 0;
    virtual double GetUnixTimeStamp() const = 0; // The device's time in seconds.

    // ---- Given by the interface, not used by the game
    // With `sync`, `countDiff` is the new count itself. A `heartTM` above 0 is the new time of the change.
    void UpdateHeartActionLog(int actionId, int64_t countDiff, double heartTM, bool sync);
    // Only hearts and stars are logged.
    void UpdateGoodsActionLog(int actionId, int id, int subId, int countDiff) {}
    // A file of its own with the components that the client has changed.
    FileIOExtension::EReturn SaveUpdatedServerModelOnClientAsFile();
    std::optional<platform::JsonNode> LoadUpdatedServerModelOnClientFromFile() const;
    void DeleteUpdatedServerModelOnClient() const;

protected:
    // Keeps the component that a change message names for the next upload.
    virtual void ResponseUpdatingModelOnClient(const QelCollectionMessage& inMessage);
    virtual void UpdateAddtionalGoodsActionLog(int inActionId, int inId, int inSub, int64_t inCountDiff) {}
    void AddGoodsActionLog(GoodsActionLog entry); // Also stamps the entry with its time.
    virtual bool CheckExpireItem(int inSubId) const = 0;
    virtual double GetItemExpiringUnixTimeStamp(int inSubId) const = 0;

    // The components and the server's time.
    platform::JsonNode Store() const;
    void Restore(const platform::JsonNode& stored);

private:
    void SetStm(double milliseconds);
    std::vector<EServerModelUpdateEventKey> Apply(const platform::JsonNode& data);
    void ReadError(const platform::JsonNode& value);
    void WriteOfflineData();

    double _stm = 0;
    double _stmArrived = 0;
    platform::DateTime _latestUpdatedUtc; // When the last answer came, by the device's clock.
    std::optional<ServerDatas::Error> _error;
    std::optional<std::string> _userId;

    // What is not yet in the file of offline data.
    std::vector<EServerModelUpdateEventKey> _updatingModelKeysOnClient;
    std::map<std::string, std::vector<GoodsActionLog>>
        _goodsActionLogs; // Keyed by player. Clear leaves them.
    double _prevTimestamp = 0;
    int _subIndex = 0;
};
}
