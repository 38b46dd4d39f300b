#pragma once

#include "platform/data/OrderedMap.h"
#include "server/records/base/RecordPtr.h"

#include <string>

namespace game
{
namespace ServerDatas
{
struct Friend;
}

// What the game server has told of the player's friends.
class FriendManager
{
public:
    static FriendManager& Instance();

    platform::OrderedMap<std::string, ServerDatas::RecordPtr<ServerDatas::Friend>> CachedFriends;
    // Their ids on the login platform, by their player ids on the game server.
    platform::OrderedMap<std::string, std::string> CachedPlatformIds;

    // ---- Both add what the model holds, and take nothing away.
    void SetFriends();
    void SetServerPlatformInfos();
};
}
