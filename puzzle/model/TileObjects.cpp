#include "puzzle/model/TileObjects.h"

#include "puzzle/model/kinds/EBoardObjectType.h"
#include "puzzle/view/HeadlessDisplayObject.h"
#include "puzzle/view/IGObjectPoolManager.h"

namespace game
{
namespace
{
// Until their pictures are loaded, pieces are made without any.
template <class T>
IGBaseObject& MakeHeadless(platform::Object& object)
{
    object.Add<HeadlessDisplayObject>();
    return object.Add<T>();
}

[[maybe_unused]] const bool _defined =
    IGObjectPoolManager::DefineTemplate(IGResources::BLOCK, MakeHeadless<BlockObject>) &&
    IGObjectPoolManager::DefineTemplate(IGResources::BOARD, MakeHeadless<BoardObject>) &&
    IGObjectPoolManager::DefineTemplate(IGResources::OBSTACLE, MakeHeadless<ObstacleObject>) &&
    IGObjectPoolManager::DefineTemplate(IGResources::TRIGGER, MakeHeadless<TriggerObject>) &&
    IGObjectPoolManager::DefineTemplate(IGResources::ROAD, MakeHeadless<RoadObject>) &&
    IGObjectPoolManager::DefineTemplate(IGResources::BOUNDARY, MakeHeadless<BoundaryObject>);
}

void BlockObject::Clear()
{
    TileObject::Clear();
    ClearVelocity();
}

bool BoardObject::IsPainted() const
{
    return EBoardObjectType::IsPaint(Type()) && EBoardObjectTypeValue::Paint::IsPainted(TypeValue());
}

void BoundaryObject::Initialize(int index, uint8_t type, uint8_t typeValue, uint8_t subType,
                                uint8_t subTypeValue)
{
    _directionValues = typeValue;
    _removedDirectionValues.Clear();
    TileObject::Initialize(index, type, typeValue, subType, subTypeValue);
}
}
