#pragma once

#include "framework/ui/rewards/RewardData.h"
#include "platform/scene/Vec.h"

#include <span>

namespace game
{
class PageFamilyManager;

// What a line of the chat pays, on its way to the counters over the page.
namespace RewardFlight
{
void Fly(const PageFamilyManager& page, std::span<const RewardData> rewards, const platform::Vec3& from);
}
}
