/*
 * Settles for each cell and layer whether the old piece stays, takes on the new kind or is
 * cleared. Cells that allow control have their block, board, road and boundary merged; in the
 * others these layers are emptied. The obstacle comes last in both cases, because it may in turn
 * remove the block that was just settled. New pieces are made through the engine, while standing
 * ones are changed in place.
 */
#include "puzzle/engine/board/ViewMerge.h"

#include "puzzle/engine/IGEngine.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/stage/ViewData.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
void ViewMerge::Run(const Tile& tile)
{
    const int i = tile.Index;
    if (tile.IsAllowedControl)
    {
        MergeBlockObject(i, {_view.GetBlockType(i), _view.GetBlockTypeValue(i), _view.GetBlockSubType(i),
                             _view.GetBlockSubTypeValue(i)});
        MergeBoardObject(i, {_view.GetBoardType(i), _view.GetBoardTypeValue(i), _view.GetBoardSubType(i),
                             _view.GetBoardSubTypeValue(i)});
        MergeRoadObject(i, {_view.GetRoadType(i), _view.GetRoadTypeValue(i)});
        MergeBoundaryObject(i, {_view.GetBoundaryType(i), _view.GetBoundaryTypeValue(i)});
    }
    else
    {
        // CHARACTER is in this list although it has no merge of its own: a character stays where
        // control is allowed and goes where it isn't.
        for (const int layer : {ETileObjectAttr::BLOCK, ETileObjectAttr::CHARACTER, ETileObjectAttr::BOARD,
                                ETileObjectAttr::ROAD, ETileObjectAttr::BOUNDARY})
            _board.ClearTileObject(layer, i);
    }
    MergeObstacleObject(tile, {_view.GetObstacleType(i), _view.GetObstacleTypeValue(i)});
}

void ViewMerge::Put(int layer, int index, PieceKind kind)
{
    if (TileObject* object = _board.GetTileObject(layer, index))
    {
        // The old kind's renderers and state have to go before Initialize sets the piece up anew.
        // The same object stays in its slot, so the board needs no new entry.
        object->Look().ClearRenderers();
        object->Clear();
        object->Initialize(index, kind.type, kind.typeValue, kind.subType, kind.subTypeValue);
        return;
    }
    _engine.Initalize(layer, index, kind);
}

void ViewMerge::MergeBlockObject(int index, PieceKind kind)
{
    if (!kind.type)
        return;
    if (const auto* old = _board.Get<BlockObject>(index))
    {
        // Blocks that came about in play outlast the change: ghost and special blocks stay
        // whatever the new view names, and a normal block stays when the view asks for a normal or
        // random one, even if the colours differ.
        const bool isPlain = EBlockObjectType::IsRandom(kind.type) || EBlockObjectType::IsNormal(kind.type);
        if ((isPlain && EBlockObjectType::IsNormal(old->Type())) || EBlockObjectType::IsGhost(old->Type()) ||
            EBlockObjectType::IsSpecial(old->Type()))
            return;
        // A kind that takes the place of an older block loses its subtype; only in a cell without
        // a block does the view's subtype count.
        kind.subType = kind.subTypeValue = 0;
    }
    kind.type = _engine.PlayedBlockType(kind.type, kind.typeValue);
    Put(ETileObjectAttr::BLOCK, index, kind);
    ClearBlockUnderObstacle(index);
}

void ViewMerge::MergeBoardObject(int index, PieceKind kind)
{
    const auto* old = _board.Get<BoardObject>(index);
    // The subtype is compared too, since a board piece may consist of a subtype alone. Values are
    // not compared: a piece that differs only in its type value stays as it is.
    const bool isSame = old && old->Type() == kind.type && old->SubType() == kind.subType;
    if ((kind.type || kind.subType) && !isSame)
        Put(ETileObjectAttr::BOARD, index, kind);
}

void ViewMerge::MergeByType(int layer, int index, PieceKind kind)
{
    const TileObject* old = _board.GetTileObject(layer, index);
    if (kind.type && !(old && old->Type() == kind.type))
        Put(layer, index, kind);
}

void ViewMerge::MergeObstacleObject(const Tile& tile, PieceKind kind)
{
    const int index = tile.Index;
    const auto* old = _board.Get<ObstacleObject>(index);
    // In a cell without control, a spawnable obstacle stays even when the new view names a
    // different one.
    const bool keepsSpawner = !tile.IsAllowedControl && old && EObstacleObjectType::IsSpawnable(old->Type());
    if (!keepsSpawner)
    {
        // Here type 0 can remove something: without control it clears the old obstacle. With
        // control the old one goes when the tile isn't empty, whether or not the view names a new
        // one.
        const bool opens = tile.IsAllowedControl && !_board.IsEmptyTile(index);
        if (opens || (!tile.IsAllowedControl && !kind.type))
            _board.ClearTileObject(ETileObjectAttr::OBSTACLE, index);
        if (kind.type)
            Put(ETileObjectAttr::OBSTACLE, index, kind);
    }

    // Looked up again, because the steps above may have cleared, made or changed the obstacle. A
    // spawnable one doesn't cost the cell its block.
    const auto* obstacle = _board.Get<ObstacleObject>(index);
    if (obstacle && !EObstacleObjectType::IsSpawnable(obstacle->Type()))
        ClearBlockUnderObstacle(index);
}

// An obstacle without INCLUDE_BLOCK can't share its cell with a block. This is asked twice: when a
// new block has been put down and when the obstacle has been settled, since either may bring the
// two together.
void ViewMerge::ClearBlockUnderObstacle(int index)
{
    const auto* obstacle = _board.Get<ObstacleObject>(index);
    if (obstacle && !obstacle->MainComponent().Contains(TileObjectComponentData::INCLUDE_BLOCK))
        _board.ClearTileObject(ETileObjectAttr::BLOCK, index);
}
}
