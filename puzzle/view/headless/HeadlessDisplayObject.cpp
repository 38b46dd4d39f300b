/*
 * Keeps each drawing request as plain values instead of showing it, so the last request can be
 * read back from the public fields. A request that changes a state or empties the tile also starts
 * a coroutine, which sets the tile idle one frame later. The factory at the end pairs this look
 * with the model component that matches the requested resource.
 */
#include "puzzle/view/headless/HeadlessDisplayObject.h"

#include "puzzle/model/TileObject.h"
#include "puzzle/model/TileObjects.h"
#include "puzzle/view/ETileDrawType.h"

namespace game
{
void HeadlessDisplayObject::Clear()
{
    TileDisplayObject::Clear();
    TypeDrawn = SubTypeDrawn = 0;
    DrawnWith = {};
    PlayedClip.clear();
}

void HeadlessDisplayObject::DrawType(uint8_t drawType, const DrawData& data)
{
    TypeDrawn = drawType;
    // Empty data leaves the earlier value, so DrawnWith may belong to an older request than
    // TypeDrawn.
    if (!data.IsEmpty())
        DrawnWith = data;
    if (drawType == ETileDrawType::CHANGED_TO_STAUS || drawType == ETileDrawType::TO_EMPTY)
        StartRoutine(Co_Settle());
}

platform::Routine HeadlessDisplayObject::Co_Settle()
{
    // The frame in between lets the caller finish its own state changes before IDLE replaces them.
    co_await platform::NextFrame();
    GetTileObject().ChangeStateTo(ETileObjectState::IDLE);
}

void HeadlessDisplayObject::PlayTypeAnimation(Clips names)
{
    // The list must hold at least one name, because its last element is read directly.
    PlayedClip = *(names.end() - 1);
}

IGBaseObject* HeadlessDisplayObject::Make(const IGResources& resources, platform::Object& parent)
{
    platform::Object& object = platform::Object::Create("Piece", &parent);
    object.Add<HeadlessDisplayObject>();
    if (resources == IGResources::BLOCK)
        return &object.Add<BlockObject>();
    if (resources == IGResources::BOARD)
        return &object.Add<BoardObject>();
    if (resources == IGResources::OBSTACLE)
        return &object.Add<ObstacleObject>();
    if (resources == IGResources::ROAD)
        return &object.Add<RoadObject>();
    if (resources == IGResources::TRIGGER)
        return &object.Add<TriggerObject>();
    if (resources == IGResources::BOUNDARY)
        return &object.Add<BoundaryObject>();
    return nullptr;
}
}
