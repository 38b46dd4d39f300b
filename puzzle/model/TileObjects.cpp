/*
 * Adds what single layers need beyond the common piece: blocks lose their speed when cleared,
 * paint cells tell whether they are painted, and boundaries keep track of their walls.
 */
#include "puzzle/model/TileObjects.h"

#include "platform/scene/template/Fields.h"
#include "puzzle/model/kinds/EBoardObjectType.h"

namespace game
{
FIELDS(BlockObject)
FIELDS(BoardObject)
FIELDS(RoadObject)
FIELDS(ObstacleObject)
FIELDS(TriggerObject)
FIELDS(BoundaryObject)

void BlockObject::Clear()
{
    TileObject::Clear();
    // Initialize does not reset the speed or the time moved, so that happens here.
    ClearVelocity();
}

bool BoardObject::IsPainted() const
{
    return EBoardObjectType::IsPaint(Type()) && EBoardObjectTypeValue::Paint::IsPainted(TypeValue());
}

void BoundaryObject::Initialize(int index, uint8_t type, uint8_t typeValue, uint8_t subType,
                                uint8_t subTypeValue)
{
    // The type value is a set of sides. RemoveDirection takes walls from this copy only, so
    // TypeValue does not change with it. Both sets are ready before the base class initializes the
    // look.
    _directionValues = typeValue;
    _removedDirectionValues.Clear();
    TileObject::Initialize(index, type, typeValue, subType, subTypeValue);
}
}
