#pragma once

#include "platform/time/Subject.h"

#include <string>
#include <vector>

namespace game
{
// The player has a share in somebody's knock-out.
struct KillBonusInfo
{
    std::string TargetId;
    int ContributionRank = 0; // 1 to 3, by the damage that he has dealt
};

// What BlitzManager tells the player only a moment after it has happened. It opens them with a game and
// closes them after: what is still on its way then doesn't arrive in the next one.
struct RoomNews
{
    RoomNews() = default;
    RoomNews(const RoomNews&) = delete;
    RoomNews& operator=(const RoomNews&) = delete;
    ~RoomNews();

    platform::Subject<KillBonusInfo> Kill;
    platform::Subject<std::string> Damage; // Who has attacked the player.

    std::vector<platform::Subscription> subscriptions;
};
}
