#pragma once

#include "platform/data/OrderedMap.h"
#include "platform/time/Task.h"
#include "server/records/base/RecordPtr.h"

#include <string>

namespace game
{
namespace ServerDatas
{
struct Friend;
}
namespace QelAccount
{
class IFriendInfo;
}

// What the game server has told of the player's friends.
class FriendManager
{
public:
    static FriendManager& Instance();

    platform::OrderedMap<std::string, ServerDatas::RecordPtr<ServerDatas::Friend>> CachedFriends;
    // Their ids on the login platform, by their player ids on the game server.
    platform::OrderedMap<std::string, std::string> CachedPlatformIds;

    // Takes up what the files of this user hold.
    void Initialize(int inUserId, int inRefreshIntervalMins, bool inTestMode);
    void LoadFromFiles();

    // Tells the server which friends on the platform play too, and asks for their player ids. The
    // answers reach the two maps by way of the model.
    platform::Task<bool> UpdateFriends();

    // ---- Both add what the model holds, and take nothing away.
    void SetFriends();
    void SetServerPlatformInfos();

    // What his login platform knows of the friend with that user id on the game server; may be none.
    const QelAccount::IFriendInfo* FindOnPlatform(std::string_view userId) const;

    void Forget(); // Empties the maps.

    // ---- Given by the interface, not used by the game
    void SaveAsFiles() const;
    void Log(std::string_view inLog) const; // Logs in test mode only.

private:
    int _userId = 0;
    int _refreshIntervalMins = 0;
    bool _testMode = false;
};
}
