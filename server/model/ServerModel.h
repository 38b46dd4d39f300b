#pragma once

#include "framework/core/time/ServerTime.h"
#include "platform/time/Subscription.h"
#include "platform/time/Task.h"
#include "server/model/IQelServerModelBase.h"
#include "server/model/QelServerModel.h"

namespace game
{
class HeartSimulator;
class TimeSimulator;

// All that the client knows of its player, for everyone on the main thread:
//
//     const int64_t cash = ServerModel::Instance().adventure_user_attr()->cash();
//     MessageBus::Of<EServerModelUpdateEventKey>().Subscribe(*this, [this](auto key) { ... });
class ServerModel : public QelServerModel, public IQelServerModelBase
{
public:
    static constexpr int NOERROR = -1;
    static constexpr int NODATA = 0;
    static constexpr std::string_view CACHED_TIME_KEY = "CACHED_TIME";

    static ServerModel& Instance();
    ~ServerModel() override;

    void Initialze() override; // Makes a new clock and heart timer, which don't run yet.
    void Clear() override;     // Also stops the clock and the heart timer.

    // ---- The server's clock, which ServerTime::Now reads. It runs from TimeSimulator::Restart on.
    ServerTime serverTime() const;
    TimeSimulator& timeSimulator() const { return *_timeSimulator; }
    HeartSimulator& heartSimulator() const { return *_heartSimulator; }
    double GetUnixTimeStamp() const override;

    // ---- The player
    std::optional<std::string> user_id() const override;
    int currentStage() const;                            // -1 until the server has told.
    std::string GetUserFlag(std::string_view key) const; // Empty if the flag isn't set.

    int latestErrorCode() const; // 0 for a code that is no number
    std::optional<std::string> latestErrorMessage() const;

    // ---- His friends, and their file on the device
    platform::Task<> SaveFriendSetAsCacheAsync(); // Does nothing if they haven't changed.
    platform::OrderedMap<std::string, ServerDatas::RecordPtr<ServerDatas::Friend>> friend_set_by_user_id;

    // ---- The whole model in a file
    FileIOExtension::EReturn SaveAsFile() override;
    bool LoadFromFile() override; // Leaves the model empty if there is no file.
    void DeleteSaveFile() override;

    void UpdateAddtionalGoodsActionLog(int inActionId, int inId, int inSub, int64_t inCountDiff) override;

    std::shared_ptr<const IQelAppServerModel_UserInfo> UserInfo() const override;
    std::shared_ptr<const IQelAppServerModel_UserProfile> UserProfile() const override;
    platform::OrderedMap<std::string, YadPlatformView> YadPlatformsEnumerator() const override;
    void Init() override {}
    void ClearServerPlatformInfoSet() override;
    YadPlatformView GetYadPlatform(std::string_view platform, std::string_view platformId) const override;

    // ---- Given by the interface, not used by the game
    // The next Instance is a new model, which the transport takes at its next Init.
    void Dispose();

    int currentEpisode() const; // -1 until the server has told.
    bool IsNPU() const;         // True if he has never paid.
    void SetDirtyFlagFriendSet(bool isDirty);
    // Takes the place of the friends in the model, unless those have changed since the last save.
    platform::Task<bool> LoadFriendSetFromCacheAsync();
    void UpdateFriendSetByUserId();

protected:
    ServerModel();

    bool CheckExpireItem(int inSubId) const override { return false; }
    double GetItemExpiringUnixTimeStamp(int inSubId) const override { return 0; }

private:
    void ReceiveEvent(EServerModelUpdateEventKey key);

    std::unique_ptr<TimeSimulator> _timeSimulator;
    // Shared with its running step, whose listeners may call Initialze.
    std::shared_ptr<HeartSimulator> _heartSimulator;
    platform::Subscription _serverModelUpdateReceiver;
    bool _dirtyFriendSet = false;
    int _friendSetChanges = 0; // Tells whether one came while the file was written.
};
}
