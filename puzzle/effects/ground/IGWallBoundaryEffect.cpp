/*
 * Draws a hit on one side of a wall and, for wood, takes that side off the board object after the
 * clip's time.
 */
#include "puzzle/effects/ground/IGWallBoundaryEffect.h"

#include "puzzle/model/Board.h"
#include "puzzle/model/IGDirectionManager.h"
#include "puzzle/model/kinds/EBoundaryObjectType.h"

namespace game
{
using platform::Routine;
using platform::Seconds;

Routine IGWallBoundaryEffect::Co_Remove()
{
    constexpr float DURATION = 0.467f;
    auto& wall = static_cast<BoundaryObject&>(Target());
    // The side is seen from the wall's cell: a centre to its right hits its right side.
    const uint32_t side = IGDirectionManager::GetDirectionBetweenIndexes(wall.Index(), Info().CenterIndex);
    DrawHit({side});
    co_await Seconds(DURATION);
    if (!EBoundaryObjectType::IsWoodWall(wall.Type()))
        co_return;
    // A wall with two sides loses one and stays. When the last side goes, the object is cleared,
    // so `wall` mustn't be used after that.
    wall.RemoveDirection(side);
    if (wall.DirectionValues().IsEmpty())
        SharedBoard().ClearTileObject(BoundaryObject::LAYER, wall.Index());
}
}
