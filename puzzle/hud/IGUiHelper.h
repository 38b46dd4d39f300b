#pragma once

#include "puzzle/hud/missions/MissionKind.h"

#include <string>

namespace game
{
struct IGUiHelper
{
    // A sprite of IGAssetBundleManager. As a projectile, what sits on a block flies without the block.
    static std::string GetMissionIconName(const MissionKind& kind, bool isProjectile = false);
};
}
