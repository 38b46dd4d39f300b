// Obstacles of several cells, numbered boxes, and the walls between cells.
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/removal/IGRemoveController.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/model/IGDirectionManager.h"
#include "puzzle/model/kinds/EBoundaryObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/stage/TileObjectSubData.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using Component = TileObjectComponentData;
using Coordinate = IGData::Coordinate;

namespace
{
const TileObjectSubData::GroupedData* FindGroup(const TileObject& object)
{
    const TileObjectSubData* data =
        object.MainComponent().Has(Component::HAS_PARENT_GROUP) ? object.Look().SubData() : nullptr;
    return data ? &data->GroupData : nullptr;
}

bool IsPartOf(const TileObjectSubData::GroupedData& group, const TileObject* object)
{
    const auto* own = object ? FindGroup(*object) : nullptr;
    return own && own->ParentIndex == group.ParentIndex;
}

template <class Visit>
void ForEachNumberBox(const Board& board, Visit visit)
{
    const TileObjectList* obstacles = board.GetTileObjectsByLayer(ObstacleObject::LAYER);
    if (!obstacles)
        return;
    for (TileObject* object : *obstacles)
    {
        if (object && EObstacleObjectType::IsNumberBox(object->Type()))
            visit(*object);
    }
}

// Breaks only wood, and each side of a cell once.
bool BreakWall(const Board& board, int index, uint32_t side, int from)
{
    auto* wall = board.Get<BoundaryObject>(index);
    if (!wall || !EBoundaryObjectType::IsWoodWall(wall->Type()) || !wall->DirectionValues().Has(side) ||
        wall->RemovedDirectionValues().Has(side))
        return false;
    wall->AddRemovedDirectionValue(side);
    auto info = IGEntityManager::MakeRecord<RemoveInfo>();
    info->CenterIndex = from;
    EngineExtension::CreateEntityData(RequestRemoveEffect{
        .Index = index, .Attribute = BoundaryObject::LAYER, .RemoveInfo = std::move(info)});
    return true;
}
}

// ---- Groups

// The parent takes the hit for all cells of its group. False for what has to take it itself.
bool IGRemoveController::ProcessToHasParentGroupObject(TileObject& object,
                                                       const std::shared_ptr<RemoveInfo>& info)
{
    const auto* group = FindGroup(object);
    if (!group || group->ParentIndex == object.Index())
        return false;
    Board& board = *CreatedBoard();
    const int parentIndex = group->ParentIndex;
    auto* parent = board.Get<ObstacleObject>(parentIndex);
    if (!parent)
        return false;

    parent->ChangeStateTo(ETileObjectState::DESTROYING);
    object.ChangeStateTo(ETileObjectState::IDLE);
    parent->Look().Draw(ETileDrawType::IDLE);
    board.SetTileAsBusy(object.Index(), false);
    board.SetTileAsBusy(parentIndex, true);
    // The fish that was hit jumps out of its bowl. Skills have no such pictures.
    const bool showsPart = EObstacleObjectType::IsFishBowl(object.Type()) && !info->UseSkill;
    EngineExtension::CreateEntityData(RequestRemoveEffect{.Index = showsPart ? object.Index() : parentIndex,
                                                          .Attribute = ObstacleObject::LAYER,
                                                          .RemoveInfo = info});
    return true;
}

// A destroyed group leaves all its cells at once. Others stay, however large the stage calls it.
void IGRemoveController::ProcessToInfluenceHasParentGroup(const TileObject& object)
{
    Board& board = *CreatedBoard();
    const auto* found = FindGroup(object);
    if (!found)
        return;
    const TileObjectSubData::GroupedData group = *found; // A copy, for the data goes with the object's look.
    for (int y = 0; y < group.HeightSize; ++y)
    {
        const int row = Coordinate::GetWorldIndexByDirection(group.ParentIndex, EDirection::BOTTOM, y);
        for (int x = 0; x < group.WidthSize; ++x)
        {
            const int cell = Coordinate::GetWorldIndexByDirection(row, EDirection::RIGHT, x);
            if (!IsPartOf(group, board.Get<ObstacleObject>(cell)))
                continue;
            board.ClearTileObject(ObstacleObject::LAYER, cell);
            // Two mirror balls reserve each cell, and give back only those that aren't empty by then.
            board.SetTileAsBusy(cell, false);
        }
    }
}

// ---- Numbered boxes are destroyed in their order

bool IGRemoveController::CheckToDestroyByStepTileObject(const TileObject& object) const
{
    if (!CheckDestroyByStepComponent(object))
        return false;
    bool isLowest = true;
    ForEachNumberBox(*CreatedBoard(),
                     [&](const TileObject& box) { isLowest &= box.TypeValue() >= object.TypeValue(); });
    return isLowest &&
           (ETileObjectState::IsIdle(object.State()) || ETileObjectState::IsDestroyingState(object.State()));
}

void IGRemoveController::ProcessToActivateNextStepTileObject(const TileObject& object)
{
    if (!CheckDestroyByStepComponent(object))
        return;
    const Board& board = *CreatedBoard();
    int left = 0; // How many boxes have this number, the object included.
    ForEachNumberBox(board, [&](const TileObject& box) { left += box.TypeValue() == object.TypeValue(); });
    if (left > 1)
        return;
    ForEachNumberBox(board,
                     [&](TileObject& box)
                     {
                         if (&box == &object || box.TypeValue() > object.TypeValue() + 1)
                             return;
                         box.ChangeStateTo(ETileObjectState::IGNORE_CHANGE_STATUS);
                         box.Look().Draw(ETileDrawType::CHANGED_TO_STAUS);
                     });
}

// ---- Walls

// A removal that goes from one cell to the next breaks a wooden wall between them.
void IGRemoveController::CheckBoundaryObjects(int index, const FixedArray<int>& cells)
{
    const Board& board = *CreatedBoard();
    for (const uint32_t direction : IGIndexFindHelper::WAY_4_DIRECTIONS)
    {
        const int neighbour = Coordinate::GetWorldIndexByDirection(index, direction);
        if (neighbour < 0 || !Engine().IsBlockedBoundary(index, neighbour) || !cells.Contains(neighbour))
            continue;
        if (!BreakWall(board, index, direction, neighbour))
            BreakWall(board, neighbour, IGDirectionManager::Reverse(direction), index);
    }
}
}
