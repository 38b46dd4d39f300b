#pragma once

#include "puzzle/hud/missions/MissionKind.h"

#include <string>

namespace game
{
struct IGUiHelper
{
    static std::string GetStageTitle(); // Reads "STAGE 12", or "LEAGUE 2".
    // A sprite of IGAssetBundleManager. As a projectile, what sits on a block flies without the block.
    static std::string GetMissionIconName(const MissionKind& kind, bool isProjectile = false);
};
}
