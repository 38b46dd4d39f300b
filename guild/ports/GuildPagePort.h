#pragma once

#include "framework/ui/rewards/RewardData.h"
#include "platform/device/Port.h"
#include "platform/scene/Vec.h"
#include "server/api/calls/Arguments.h"

#include <span>

namespace game
{
// The lobby's page of guilds, which shows the guild's other screens. Without a lobby it does nothing.
class GuildPagePort : public platform::Port<GuildPagePort>
{
public:
    virtual void ShowFirstTab() {} // Called after every change of membership.
    // Asks the server in any case, and shows what it answers. Without a lobby the callback hears false.
    virtual void LoadFamilyData(const request::Callback& loaded)
    {
        if (loaded)
            loaded(false);
    }
    virtual void UpdateHeader() {} // Called when the guild's name or badge has changed.
    // Points fly to the page's header; coins rise from that place and fade. The counters leave out what has
    // not landed.
    virtual void FlyToCounters(std::span<const RewardData> rewards, const platform::Vec3& from) {}
};
}
