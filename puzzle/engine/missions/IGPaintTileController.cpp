/*
 * Keeps a list of painted cells and draws each with a shape worked out from that list.
 * ReadyToStartGame fills it from the board; after that each PaintChangeInfo passes through
 * ChangePaintTile. A cell has to be in the list before anything near it is drawn, or the shapes
 * would not join.
 */
#include "puzzle/engine/missions/IGPaintTileController.h"

#include "puzzle/engine/IGEngine.h"
#include "puzzle/model/containers/InlineFixedArray.h"
#include "puzzle/model/records/Turn.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/store/ConsumeRecords.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/TileDisplayObject.h"
#include "puzzle/view/background/PaintTileShapePainter.h"

#include <algorithm>

namespace game
{
void IGPaintTileController::ReadyToStartGame(const ControllerData&)
{
    _painted.clear();
    Draw();
    SetActiveController(true);
}

void IGPaintTileController::ClearController()
{
    IGRuleController::ClearController();
    _painted.clear();
}

void IGPaintTileController::AdvanceTime(float)
{
    ConsumeRecords<PaintChangeInfo>([this](const PaintChangeInfo& change) { ChangePaintTile(change.Index); });
}

bool IGPaintTileController::IsPainted(int index) const
{
    const Board* board = CreatedBoard();
    const auto* ground = board && board->IsValidTile(index) ? board->Get<BoardObject>(index) : nullptr;
    return ground && ground->IsPainted();
}

void IGPaintTileController::Draw()
{
    const Board* board = CreatedBoard();
    for (int i = 0; board && i < board->TileCount(); ++i)
    {
        if (IsPainted(i))
            _painted.push_back(i);
    }
    // Drawing waits until all cells are gathered: a shape drawn during the search would not know
    // of painted cells with a higher index.
    for (const int cell : _painted)
        SetPaintTileShape(cell, false);
}

void IGPaintTileController::ChangePaintTile(int index)
{
    const Board* board = CreatedBoard();
    const auto isKnown = [this](int cell) { return std::ranges::find(_painted, cell) != _painted.end(); };
    // Known cells are turned away, which keeps the list free of duplicates.
    if (!board || !board->IsValidTile(index) || isKnown(index))
        return;
    // A cell that shows no paint yet is not recorded, so a later change of it is handled in full.
    if (IsPainted(index))
    {
        _painted.push_back(index);
        SetPaintTileShape(index, true);
    }

    // Neighbours were drawn when this cell was not yet in the list, so their shapes are worked out
    // again.
    FixedArray128<int> around;
    IGData::Coordinate::GetIndicesListBySquare(around, index, 1);
    for (const int cell : around)
    {
        if (cell != index && isKnown(cell) && IsPainted(cell))
            SetPaintTileShape(cell, true);
    }
}

// The cell must hold a BoardObject. Both callers have made sure of that through IsPainted.
void IGPaintTileController::SetPaintTileShape(int index, bool animated)
{
    const StaticWayShapeResult shape = PaintTileShapePainter::DrawStaticWay(index, _painted);
    CreatedBoard()->Get<BoardObject>(index)->Look().Draw(ETileDrawType::CREATED, {shape, animated});
}
}
