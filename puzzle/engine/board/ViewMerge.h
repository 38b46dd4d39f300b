#pragma once

#include "puzzle/model/Board.h"
#include "puzzle/model/kinds/ETileObjectAttr.h"
#include "puzzle/model/kinds/PieceKind.h"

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
    void MergeBlockObject(int index, PieceKind kind);
    void MergeBoardObject(int index, PieceKind kind);
    void MergeRoadObject(int index, PieceKind kind) { MergeByType(ETileObjectAttr::ROAD, index, kind); }
    void MergeBoundaryObject(int index, PieceKind kind)
    {
        MergeByType(ETileObjectAttr::BOUNDARY, index, kind);
    }
    void MergeByType(int layer, int index, PieceKind kind); // What is of the same type stays.
    void MergeObstacleObject(const Tile& tile, PieceKind kind);
    // Makes a new piece, or the one that stands there anew.
    void Put(int layer, int index, PieceKind kind);
    void ClearBlockUnderObstacle(int index);

    IGEngine& _engine;
    Board& _board;
    const ViewData& _view;
};
}
