#pragma once

#include "platform/scene/Vec.h"
#include "puzzle/model/EConfig.h"

namespace game::LargeObstacle
{
// The way from the parent cell to the middle of its two by two cells.
inline constexpr platform::Vec2 CENTER{EConfig::TileObject::HALF_WIDTH, -EConfig::TileObject::HALF_HEIGHT};
}
