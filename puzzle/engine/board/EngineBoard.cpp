/*
 * Builds the board for the current view and answers questions about walls and remaining targets.
 * Tiles and empty layers are made first and shared as a Board; only then are the pieces made,
 * since they are written through _sharedBoard. The same board is published as an entity's data, so
 * the member and the record have to be replaced together, which ShareBoard does. Links between
 * pieces come last.
 */
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/board/BoardLinks.h"
#include "puzzle/engine/missions/IGMissionController.h"
#include "puzzle/engine/movement/IGSpawnController.h"
#include "puzzle/model/EMissionMode.h"
#include "puzzle/model/IGDirectionManager.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/EBoundaryObjectType.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/view/pools/IGObjectPoolManager.h"

namespace game
{
using Coordinate = IGData::Coordinate;

void IGEngine::ShareBoard(std::shared_ptr<Board> board)
{
    // The old record goes before the new one is made, so that readers of the store don't come upon
    // two boards.
    DropBoardRecord();
    _sharedBoard = std::move(board);
    _sharedBoardEntity = IGEntityManager::CreateEntity();
    IGEntityManager::AddData(_sharedBoardEntity, _sharedBoard);
}

void IGEngine::DropBoardRecord()
{
    // The handle is set to Null while its old value is handed over, so a second call does nothing.
    if (_sharedBoardEntity != Entity::Null)
        IGEntityManager::DestroyEntity(std::exchange(_sharedBoardEntity, Entity::Null));
}

// A random type becomes a normal block whose value the spawn controller picks; that value goes
// back through typeValue. For other types typeValue is left alone.
uint8_t IGEngine::PlayedBlockType(uint8_t type, uint8_t& typeValue) const
{
    if (!EBlockObjectType::IsRandom(type))
        return type;
    typeValue = _spawnController->GetRandomBlockTypeValue();
    return EBlockObjectType::NORMAL;
}

void IGEngine::InitalizeTileObjects()
{
    const ViewData* view = IGData::CurrentStageViewData();
    if (!IGData::StageData() || !view)
        return;

    std::vector<Tile> tiles;
    for (int i = 0; i < view->TileCount(); ++i)
        tiles.push_back(MakeTile(*view, i));
    auto layers = std::make_shared<TileObjectLayers>();
    // Pieces are stored by cell index, so each of these layers gets a slot per cell before the
    // first piece is set.
    for (const int layer : {ETileObjectAttr::BLOCK, ETileObjectAttr::BOARD, ETileObjectAttr::OBSTACLE,
                            ETileObjectAttr::TRIGGER, ETileObjectAttr::BOUNDARY})
        layers->Make(layer).resize(view->TileCount());
    ShareBoard(std::make_shared<Board>(std::move(tiles), std::move(layers)));

    for (int i = 0; i < view->TileCount(); ++i)
    {
        InitalizeObstacle(i, {view->GetObstacleType(i), view->GetObstacleTypeValue(i)});
        InitalizeTrigger(i, {view->GetTriggerType(i), view->GetTriggerTypeValue(i)});
        InitalizeBlock(i, {view->GetBlockType(i), view->GetBlockTypeValue(i), view->GetBlockSubType(i),
                           view->GetBlockSubTypeValue(i)});
        InitalizeBoard(i, {view->GetBoardType(i), view->GetBoardTypeValue(i)});
        InitalizeBoundary(i, {view->GetBoundaryType(i), view->GetBoundaryTypeValue(i)});
    }
    LinkTileObjects(*_sharedBoard, *view);
}

// The random kind is settled before the piece is made, so what stands on the board is already a
// normal block with a definite value.
TileObject* IGEngine::InitalizeBlock(int index, PieceKind kind)
{
    kind.type = PlayedBlockType(kind.type, kind.typeValue);
    return Initalize(ETileObjectAttr::BLOCK, index, kind);
}

TileObject* IGEngine::Initalize(int layer, int index, PieceKind kind)
{
    // Type 0 means that nothing stands here, and the caller gets null. The board layer is the
    // exception: type 0 with a subtype still makes a piece.
    if (!kind.type && !(layer == ETileObjectAttr::BOARD && kind.subType))
        return nullptr;
    TileObject& piece = MakeTileObject(ETileObjectAttr::ToInGameResources(layer), index, kind.type,
                                       kind.typeValue, kind.subType, kind.subTypeValue);
    _sharedBoard->SetTileObject(layer, index, &piece);
    return &piece;
}

// Cells beyond the end of TileData count as not allowed: with 70 entries for 81 cells, cells 70 to
// 80 get IsAllowedControl = false.
Tile IGEngine::MakeTile(const ViewData& view, int index)
{
    // A view may name fewer tiles than it has cells.
    const bool allowed =
        index < static_cast<int>(view.TileData.size()) && view.TileData[index].IsAllowedControl;
    return {.Index = index, .IsAllowedControl = allowed, .IsEdge = Coordinate::IsEdgeIndex(index)};
}

// The piece comes from a pool and may have been used before, so Initialize gives it its kind and
// cell anew. Putting it on the board is left to the caller.
TileObject& IGEngine::MakeTileObject(const IGResources& resources, int index, uint8_t type, uint8_t typeValue,
                                     uint8_t subType, uint8_t subTypeValue)
{
    auto* object = IGObjectPoolManager::it().Dequeue<TileObject>(resources, &GetObject());
    object->Initialize(index, type, typeValue, subType, subTypeValue);
    object->SetPosition(Coordinate::WorldIndexToPosition(index));
    return *object;
}

// Both pieces are read before either slot is written; otherwise the first write would overwrite
// what the second needs. One side may be empty: with a piece at 12 and none at 13, cell 12 ends up
// empty and the piece gets index 13.
void IGEngine::SwapTileObjects(int layer, int prevIndex, int currIndex)
{
    TileObject* prev = _sharedBoard->GetTileObject(layer, prevIndex);
    TileObject* curr = _sharedBoard->GetTileObject(layer, currIndex);
    _sharedBoard->SetTileObject(layer, prevIndex, curr);
    _sharedBoard->SetTileObject(layer, currIndex, prev);
    if (prev)
        prev->SetCurrentIndex(currIndex);
    if (curr)
        curr->SetCurrentIndex(prevIndex);
}

// The wall between two cells may be stored on either of them. For a step to the right it is a
// RIGHT side on the first cell or a LEFT side on the second.
bool IGEngine::IntersectBoundary(int from, int to) const
{
    const auto hasWall = [this](int index, uint32_t sides)
    {
        const auto* boundary = _sharedBoard->Get<BoundaryObject>(index);
        return boundary && EBoundaryObjectType::IsWallAttribute(boundary->Type()) &&
               boundary->DirectionValues().Contains(sides);
    };
    const uint32_t direction = IGDirectionManager::GetDirectionBetweenIndexes(from, to);
    return hasWall(from, direction) || hasWall(to, IGDirectionManager::Reverse(direction));
}

bool IGEngine::IsBlockedBoundary(int from, int to) const
{
    const uint32_t direction = IGDirectionManager::GetDirectionBetweenIndexes(from, to);
    const uint32_t sideways = direction & (EDirection::LEFT | EDirection::RIGHT);
    // A straight step, either without a sideways part or with nothing else, crosses a single edge
    // and needs no look at corners.
    if (!sideways || sideways == direction)
        return IntersectBoundary(from, to);

    // The two ways around the corner.
    const auto isClosed = [&](int corner)
    { return IntersectBoundary(from, corner) || IntersectBoundary(to, corner); };
    // A diagonal is blocked only when both ways around are closed, and a way is closed by a wall
    // on either of its two edges. Going down and right, the corners are the cell right of `from`
    // and the cell left of `to`; one wall beside `from` still leaves the other way open.
    return isClosed(Coordinate::GetWorldIndexByDirection(from, sideways)) &&
           isClosed(Coordinate::GetWorldIndexByDirection(to, IGDirectionManager::Reverse(sideways)));
}

// Adds up what is still to be collected over the stage's targets. 0 also comes back when there are
// no targets or the mission is of another mode, so 0 alone doesn't tell that a mission is
// fulfilled.
int IGEngine::GetRemainObjectCount() const
{
    const auto& stage = IGData::StageData();
    const TileObjectMapData* targets = stage ? FindMissionTargets(*stage) : nullptr;
    if (!targets || IGData::MissionMode != EMissionMode::COLLECT_MISSION_OBJECT)
        return 0;
    int count = 0;
    for (const auto& target : targets->Data)
        count += IGData::Result::Get(IGMissionController::GetMissionItemSecurityKey(
            target.Attribute, target.Type, target.TypeValue, 0, 0));
    return count;
}
}
