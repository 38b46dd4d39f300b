/*
 * Writes the tile flags and piece lists that the queries in the header read. A piece taken off by
 * ClearTileObject goes through EnqueueTileObject, which clears its renderers before the pool gets
 * it; ClearTileObjects empties the lists without returning anything to the pool.
 */
#include "puzzle/model/Board.h"

#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "puzzle/view/TileDisplayObject.h"
#include "puzzle/view/pools/IGObjectPoolManager.h"

namespace game
{
void Board::ReportCell(const char* prefix, int i, int count)
{
    platform::Log::Error(
        platform::Format("{0}지정한 인덱스({1})는 범위(0 ~ {2})를 초과합니다.", prefix, i, count - 1));
}

void Board::SetTileAsBusy(int i, bool busy)
{
    // A held tile ignores this call, so an effect that ends can't free a cell that HoldTile keeps
    // reserved.
    if (i >= 0 && i < TileCount() && !_tiles[i].IsHeld)
        _tiles[i].IsBusy = busy;
}

void Board::HoldTile(int i, bool hold)
{
    if (i >= 0 && i < TileCount())
        _tiles[i].IsHeld = _tiles[i].IsBusy = hold;
}

void Board::SetTileObject(int layer, int i, TileObject* object)
{
    if (object && layer == ETileObjectAttr::ROAD && !_layers->Find(layer))
        _layers->Make(layer).resize(_tiles.size()); // Few boards have roads.
    if (TileObjectList* list = _layers->Find(layer); list && i != -1)
        list->at(i) = object;
}

void Board::ClearTileObject(int layer, int i)
{
    TileObjectList* list = _layers->Find(layer);
    if (!list || i == -1)
        return;
    // The place is emptied first, so the list no longer points at the piece when the pool receives
    // it.
    if (TileObject* object = std::exchange(list->at(i), nullptr))
        EnqueueTileObject(*object);
}

void Board::RmoveTileObjectIfValid(int layer, int i)
{
    if (IsUsableTile(i))
        ClearTileObject(layer, i);
}

void Board::EnqueueTileObject(TileObject& object)
{
    object.Look().ClearRenderers();
    IGObjectPoolManager::it().Enqueue(&object);
}

void Board::ClearTileObjects()
{
    for (int layer = 0; layer < TileObjectLayers::COUNT; ++layer)
    {
        // The list stays but its size is 0, so SetTileObject throws on it for any cell but -1
        // until it is resized.
        if (TileObjectList* list = _layers->Find(layer))
            list->clear();
    }
}
}
