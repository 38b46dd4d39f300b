#pragma once

#include "platform/time/Subject.h"
#include "realtime/records/WSPresenceUserData.h"
#include "realtime/records/versus/WSBlitzGameData.h"

#include <cstdint>
#include <string>
#include <vector>

namespace game
{
// How a game ends for the player.
enum class EGameEndType : uint8_t
{
    ByServer,  // it is over for all
    ByTimeout, // his own time is
};

// The player has a share in somebody's knock-out.
struct KillBonusInfo
{
    std::string TargetId;
    int ContributionRank = 0; // 1 to 3, by the damage that he has dealt
};

// What happens in a room, as it happens. BlitzManager opens it with a game, and closes it after: then
// nothing that is still on its way arrives.
struct RoomNews
{
    struct Emoji
    {
        std::string userId;
        std::string name;
    };
    struct OtherDamage
    {
        std::string fromId;
        std::string targetId;
    };

    platform::Subject<int64_t> ReadyCount; // seconds left in the waiting room
    platform::Subject<KillBonusInfo> Kill;
    platform::Subject<std::string> Damage; // who has attacked the player
    platform::Subject<Emoji> EmojiShown;
    platform::Subject<WSPresenceUserData> MemberChange;
    platform::Subject<EGameEndType> GameEnd;
    platform::Subject<int> RemainFive; // so many players are left
    platform::Subject<std::string> Error;
    platform::Subject<std::string> Disconnect; // whose connection is lost
    platform::Subject<WSBlitzGameData> GameData;
    platform::Subject<OtherDamage> OtherAttack; // between two others
    std::vector<platform::Subscription> subscriptions;

    ~RoomNews();
};
}
