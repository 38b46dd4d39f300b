#pragma once

#include "framework/ui/rewards/RewardData.h"
#include "platform/scene/Vec.h"

#include <span>
#include <vector>

// What a line of the chat pays, on its way to the counters.
namespace game::RewardFlight
{
std::vector<RewardData> TakeGranted(); // by the last answer of the server; it is granted only once
// Points fly to the guild's header, all else to the coins. The counters leave out what has not landed.
void Fly(std::span<const RewardData> rewards, const platform::Vec3& from);
}
