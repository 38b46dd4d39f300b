/*
 * Draws a cell's walls by going through a fixed table that pairs each side with its look, passing
 * over sides that the boundary object lacks.
 */
#include "puzzle/view/BoundaryDisplayObject.h"

#include "platform/scene/template/Fields.h"
#include "puzzle/model/TileObjects.h"

namespace game
{
FIELDS(BoundaryDisplayObject)

namespace
{
struct Wall
{
    uint32_t side;
    IGResources resources;
};

constexpr Wall WALLS[] = {
    {EDirection::TOP, IGResources::BOUNDARY_TYPE_WALL_TOP},
    {EDirection::BOTTOM, IGResources::BOUNDARY_TYPE_WALL_BOTTOM},
    {EDirection::LEFT, IGResources::BOUNDARY_TYPE_WALL_LEFT},
    {EDirection::RIGHT, IGResources::BOUNDARY_TYPE_WALL_RIGHT},
};
}

void BoundaryDisplayObject::DrawType(uint8_t drawType, const DrawData& data)
{
    // Switches the root on again too, after an earlier NONE has hidden it.
    TypeRoot().SetActive(drawType != ETileDrawType::NONE);
    if (drawType == ETileDrawType::NONE)
        return;
    auto& boundary = static_cast<BoundaryObject&>(GetTileObject());
    for (const Wall& wall : WALLS)
    {
        if (!boundary.DirectionValues().Contains(wall.side))
            continue;
        IGBaseAnimationObject* look = GetRendererComponent(wall.resources);
        // Empty data must be tested first, because Get answers 0 when no side is there, which
        // would be compared as if it were one.
        if (look && (data.IsEmpty() || data.Get<uint32_t>() == wall.side))
            look->Draw(drawType, boundary, {wall.side});
    }
}
}
