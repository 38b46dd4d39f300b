#pragma once

#include "framework/ui/rewards/RewardData.h"
#include "platform/scene/Vec.h"

#include <span>

namespace game
{
class PageFamilyManager;

// What a line of the chat pays, as it leaves that line.
namespace RewardFlight
{
void Fly(const PageFamilyManager& page, std::span<const RewardData> rewards, const platform::Vec3& from);
}
}
