#pragma once

#include "puzzle/model/Board.h"

#include <cstdint>

namespace game
{
class IGEngine;
struct ViewData;

// Brings the pieces of another view of the same size onto the board that is played, cell by cell.
// What the new view doesn't name stays.
class ViewMerge
{
public:
    ViewMerge(IGEngine& engine, Board& board, const ViewData& view)
        : _engine(engine), _board(board), _view(view)
    {
    }

    // `tile` is the cell in the new view.
    void Run(const Tile& tile);

private:
    struct Kind
    {
        uint8_t type = 0;
        uint8_t typeValue = 0;
        uint8_t subType = 0;
        uint8_t subTypeValue = 0;
    };

    void MergeBlockObject(int index, Kind kind);
    void MergeBoardObject(int index, Kind kind);
    void MergeBoundaryObject(int index, Kind kind);
    void MergeObstacleObject(const Tile& tile, Kind kind);
    // A new piece, or the one that stands there made anew.
    void Put(int layer, int index, Kind kind);
    void ClearBlockUnderObstacle(int index);

    IGEngine& _engine;
    Board& _board;
    const ViewData& _view;
};
}
