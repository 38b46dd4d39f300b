#pragma once

#include "puzzle/model/TileObjects.h"
#include "puzzle/model/store/IComponentData.h"

#include <array>
#include <functional>
#include <memory>
#include <optional>
#include <type_traits>
#include <vector>

namespace game
{
struct Tile
{
    int Index = 0;
    bool IsAllowedControl = false; // The cell is part of the play field.
    bool IsBusy = false;           // A running move or effect has reserved the cell.
    bool IsHeld = false;           // The cell stays reserved, whatever other effects say.
    bool IsEdge = false;           // The cell is on the outer ring of the view.
};

using TileObjectList = std::vector<TileObject*>;

// The pieces of each layer, one place a cell. Not every layer has a list.
class TileObjectLayers
{
public:
    static constexpr int COUNT = ETileObjectAttr::BOUNDARY + 1;

    TileObjectList& Make(int layer) { return _lists.at(layer).emplace(); }
    TileObjectList* Find(int layer)
    {
        return layer >= 0 && layer < COUNT && _lists[layer] ? &*_lists[layer] : nullptr;
    }

private:
    std::array<std::optional<TileObjectList>, COUNT> _lists;
};

// The board of the running stage: a tile for each cell and, on each layer, the piece that stands there.
// Cells are world indices; -1 is no cell, on which nothing stands.
//
//     BlockObject* block = board.Get<BlockObject>(cell);
class Board : public IComponentData
{
public:
    // The layers go on with the next board when a view is merged into this one.
    Board(std::vector<Tile> tiles, std::shared_ptr<TileObjectLayers> layers)
        : _tiles(std::move(tiles)), _layers(std::move(layers))
    {
    }

    const std::vector<Tile>& Tiles() const { return _tiles; }
    const std::shared_ptr<TileObjectLayers>& TileObjects() const { return _layers; }
    int TileCount() const { return static_cast<int>(_tiles.size()); }
    bool IsCreated() const { return !_tiles.empty(); }

    // ---- Tiles; all answers are false off the board
    bool IsEmptyTile(int i) const { return GetTile(i).IsAllowedControl; } // True whatever stands there.
    bool IsBusyTile(int i) const { return GetTile(i).IsBusy; }
    bool IsEdgeTile(int i) const { return GetTile(i).IsEdge; }
    bool IsUsableTile(int i) const { return IsUsableTileWithEdge(i) && !GetTile(i).IsEdge; }
    bool IsUsableTileWithEdge(int i) const { return GetTile(i).IsAllowedControl && !GetTile(i).IsBusy; }
    bool IsValidTile(int i) const { return GetTile(i).IsAllowedControl && !GetTile(i).IsEdge; }
    void SetTileAsBusy(int i, bool busy);
    // For those who have to find the cell as they left it. Letting go frees the cell.
    void HoldTile(int i, bool hold);

    // ---- Pieces
    // The one on the layer of its own class.
    template <class T>
    T* Get(int i) const
    {
        return GetTileObject<T>(T::LAYER, i);
    }
    template <class T = TileObject>
    T* GetTileObject(int layer, int i) const
    {
        const TileObjectList* list = _layers->Find(layer);
        if (!list || i == -1)
            return nullptr;
        if (i < 0 || i >= static_cast<int>(list->size()))
        {
            ReportCell("Board.GetTileObject Exceotion : ", i, static_cast<int>(list->size()));
            return nullptr;
        }
        return As<T>((*list)[i]);
    }
    // The first, by cells, that meets the condition.
    template <class T = TileObject>
    T* GetTileObject(int layer, const std::function<bool(T&)>& predicate) const
    {
        if (const TileObjectList* list = _layers->Find(layer))
        {
            for (TileObject* object : *list)
            {
                if (T* found = As<T>(object); found && predicate(*found))
                    return found;
            }
        }
        return nullptr;
    }
    template <class T = TileObject>
    std::vector<T*> GetTileObjectsListInLayer(int layer,
                                              const std::function<bool(T&)>& predicate = nullptr) const
    {
        std::vector<T*> found;
        if (const TileObjectList* list = _layers->Find(layer))
        {
            for (TileObject* object : *list)
            {
                if (T* match = As<T>(object); match && (!predicate || predicate(*match)))
                    found.push_back(match);
            }
        }
        return found;
    }
    const TileObjectList* GetTileObjectsByLayer(int layer) const { return _layers->Find(layer); }

    // Nothing happens for -1 and on a layer without a list; other cells off the board throw.
    void SetTileObject(int layer, int i, TileObject* object);
    // Takes the piece off the board and back to its pool.
    void ClearTileObject(int layer, int i);
    void EnqueueTileObject(TileObject& object); // Takes one that is off the board already.
    // Called at the end of a game: the lists hold no cells any more.
    void ClearTileObjects();

    // ---- Given by the interface, not used by the game
    bool IsValidTileWithEdge(int i) const { return GetTile(i).IsAllowedControl || GetTile(i).IsEdge; }
    bool IsWalkableTile(int i) const { return IsUsableTile(i); }
    void RemoveTileObject(int layer, int i) { ClearTileObject(layer, i); }
    void RmoveTileObjectIfValid(int layer, int i); // Removes it only on a usable tile.

private:
    const Tile& GetTile(int i) const
    {
        static constexpr Tile NONE;
        if (i >= 0 && i < TileCount())
            return _tiles[i];
        if (i != -1)
            ReportCell("", i, TileCount());
        return NONE;
    }
    static void ReportCell(const char* prefix, int i, int count);

    template <class T>
    static T* As(TileObject* object)
    {
        if constexpr (std::is_same_v<T, TileObject>)
            return object;
        else
            return object && object->Attribute() == T::LAYER ? static_cast<T*>(object) : nullptr;
    }

    std::vector<Tile> _tiles;
    std::shared_ptr<TileObjectLayers> _layers;
};
}
