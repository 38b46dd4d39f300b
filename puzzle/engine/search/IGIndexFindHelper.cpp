// What special blocks make of each other, and the cells that they sweep and paint.
#include "puzzle/engine/search/IGIndexFindHelper.h"

#include "puzzle/model/Board.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/EBoardObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/state/IGDataGame.h"

#include <climits>

namespace game
{
using Coordinate = IGData::Coordinate;
using Special = EBlockObjectTypeValue::Special;

namespace
{
constexpr int ROCKET_ITEM = 1003; // Gives every projectile company.

// A row or a column, named by the cell beside the centre through which it runs.
struct Line
{
    bool isRow;
    int distance;
    uint32_t direction;
};
// Rows are reached by stepping up or down from the centre, columns by stepping left or right. The
// largest distance is 2, so a kind with a longer reach would need more entries. ForEachLine walks
// the table in this order, which also sets the order in which lines are added.
constexpr Line LINES[] = {
    {true, 0, EDirection::TOP},    {true, 1, EDirection::TOP},    {true, 1, EDirection::BOTTOM},
    {false, 0, EDirection::TOP},   {false, 1, EDirection::LEFT},  {false, 1, EDirection::RIGHT},
    {true, 2, EDirection::TOP},    {true, 2, EDirection::BOTTOM}, {false, 2, EDirection::LEFT},
    {false, 2, EDirection::RIGHT},
};

// Both the clearing of lines and the spreading of paint depend on this test. SPECIAL_22_4L is left
// out because it clears a square where it starts, and its lines belong to the place where the
// projectile lands.
constexpr bool SweepsLines(uint8_t typeValue)
{
    return typeValue == Special::SPECIAL_4L || typeValue == Special::SPECIAL_4L_4L ||
           typeValue == Special::SPECIAL_4L_5TL || typeValue == Special::ITEM_HORIZONTAL ||
           typeValue == Special::ITEM_VERTICAL;
}

// Calls `visit` with the cell that each line of the kind runs through, and whether it is a row.
template <class Visit>
void ForEachLine(uint8_t typeValue, int index, Visit visit)
{
    // The reach counts lines on both sides of the centre: 2 gives five rows and five columns for
    // SPECIAL_4L_5TL, 1 gives three of each for SPECIAL_4L_4L, and 0 gives one of each for
    // SPECIAL_4L. The two items have reach 0 and keep only their own orientation.
    const int reach = typeValue == Special::SPECIAL_4L_5TL ? 2 : typeValue == Special::SPECIAL_4L_4L ? 1 : 0;
    const bool hasRows = typeValue != Special::ITEM_VERTICAL;
    const bool hasColumns = typeValue != Special::ITEM_HORIZONTAL;
    for (const Line& line : LINES)
    {
        if (line.distance > reach || !(line.isRow ? hasRows : hasColumns))
            continue;
        // A negative index means there is no such cell, so that line is dropped while the others
        // still run.
        const int through = Coordinate::GetIndexByDirRange(index, line.distance, line.direction);
        if (through >= 0)
            visit(through, line.isRow);
    }
}

void AddLine(CellList& cells, int through, bool isRow)
{
    if (isRow)
        Coordinate::GetIndicesListByHorizontal(cells, through);
    else
        Coordinate::GetIndicesListByVertical(cells, through);
}
}

uint8_t IGIndexFindHelper::GetSpecialCombineType(uint8_t prevTypeValue, uint8_t currTypeValue)
{
    // Rows stand for the previous kind and columns for the current one, both in the order 22, 4L,
    // 5TL, 5L. The table is symmetric, so swapping the arguments changes nothing: 5TL with 4L
    // reads row 2, column 1, and 4L with 5TL reads row 1, column 2, both SPECIAL_4L_5TL.
    constexpr uint8_t COMBINATIONS[][4] = {
        {Special::SPECIAL_22_22, Special::SPECIAL_22_4L, Special::SPECIAL_22_5TL, Special::SPECIAL_22_5L},
        {Special::SPECIAL_22_4L, Special::SPECIAL_4L_4L, Special::SPECIAL_4L_5TL, Special::SPECIAL_4L_5L},
        {Special::SPECIAL_22_5TL, Special::SPECIAL_4L_5TL, Special::SPECIAL_5TL_5TL, Special::SPECIAL_5TL_5L},
        {Special::SPECIAL_22_5L, Special::SPECIAL_4L_5L, Special::SPECIAL_5TL_5L, Special::SPECIAL_5L_5L},
    };
    // Keeps the subtraction below within 0 to 3. It relies on the four kinds having consecutive
    // values in the table's order; a new value between them would shift the lookup.
    const auto combines = [](uint8_t kind)
    { return kind >= Special::SPECIAL_22 && kind <= Special::SPECIAL_5L; };
    return combines(prevTypeValue) && combines(currTypeValue)
               ? COMBINATIONS[prevTypeValue - Special::SPECIAL_22][currTypeValue - Special::SPECIAL_22]
               : Special::NONE;
}

uint8_t IGIndexFindHelper::GetSpecialTypeByCombine(uint8_t combineTypeValue, uint8_t sourceTypeValue)
{
    // When two kinds combine, the source plays the other one.
    const auto other = [&](uint8_t first, uint8_t second)
    { return sourceTypeValue == first ? second : first; };
    switch (combineTypeValue)
    {
    case Special::SPECIAL_22_22:
        return Special::SPECIAL_22;
    case Special::SPECIAL_22_4L:
        // A source of SPECIAL_22 plays SPECIAL_4L, and a source of SPECIAL_4L plays SPECIAL_22. A
        // source that is neither also gets the first kind, so callers should pass one of the pair.
        return other(Special::SPECIAL_22, Special::SPECIAL_4L);
    case Special::SPECIAL_22_5TL:
        return other(Special::SPECIAL_22, Special::SPECIAL_5TL);
    case Special::SPECIAL_4L_4L:
        return Special::SPECIAL_4L;
    case Special::SPECIAL_4L_5TL:
        return other(Special::SPECIAL_4L, Special::SPECIAL_5TL);
    case Special::SPECIAL_5TL_5TL:
        return Special::SPECIAL_5TL;
    case Special::SPECIAL_5L_5L:
        return Special::SPECIAL_5L;
    // Pairs of SPECIAL_5L with another kind end here too; ConvertCombineToChangeTypeValue answers
    // for those.
    default:
        return Special::NONE;
    }
}

uint8_t IGIndexFindHelper::ConvertCombineToChangeTypeValue(uint8_t combineTypeValue)
{
    switch (combineTypeValue)
    {
    case Special::SPECIAL_22_5L:
        return Special::SPECIAL_22;
    case Special::SPECIAL_4L_5L:
        return Special::SPECIAL_4L;
    case Special::SPECIAL_5TL_5L:
        return Special::SPECIAL_5TL;
    default:
        return Special::NONE;
    }
}

uint8_t IGIndexFindHelper::GetProjectileTargetRangeType(uint8_t combineTypeValue)
{
    // Only these two combinations give their projectile a wider effect; for SPECIAL_22_22 the
    // answer is NONE.
    switch (combineTypeValue)
    {
    case Special::SPECIAL_22_4L:
        return Special::SPECIAL_4L;
    case Special::SPECIAL_22_5TL:
        return Special::SPECIAL_5TL;
    default:
        return Special::NONE;
    }
}

int IGIndexFindHelper::GetProjectileCount(int layer, uint8_t type, uint8_t, uint8_t combineTypeValue)
{
    // The type is read according to the layer, so this must come before the block test. The item
    // checked below adds nothing to an obstacle's three.
    if (layer == ETileObjectAttr::OBSTACLE)
        return EObstacleObjectType::IsRocketBox(type) ? 3 : 0;
    if (layer != ETileObjectAttr::BLOCK || !EBlockObjectType::IsSpecial(type))
        return 0;
    const bool hasCompany = IGData::Item::Contains(ROCKET_ITEM);
    if (combineTypeValue == Special::SPECIAL_22_22)
        return hasCompany ? 5 : 3;
    // Any other special block counts as one projectile, or two with the item, whatever its kind;
    // this method doesn't check that the kind launches any.
    return hasCompany ? 2 : 1;
}

void IGIndexFindHelper::GetSpecialRemoveRange(uint8_t typeValue, CellList& cells, int index)
{
    switch (typeValue)
    {
    case Special::SPECIAL_22:
        return Coordinate::GetIndicesListByCircular(cells, index, 1);
    case Special::SPECIAL_5TL:
        return Coordinate::GetIndicesListBySquare(cells, index, 2);
    // This is only the square around the start. What the projectile clears on landing is found
    // separately, through GetProjectileTargetRangeType.
    case Special::SPECIAL_22_22:
    case Special::SPECIAL_22_4L:
    case Special::SPECIAL_22_5TL:
        return Coordinate::GetIndicesListBySquare(cells, index, 1);
    case Special::SPECIAL_5TL_5TL:
        return Coordinate::GetIndicesListBySquare(cells, index, 4);
    case Special::SPECIAL_7T:
        return Coordinate::GetAllIndicesList(cells);
    // These leave the list as it was, so an empty result is normal here.
    case Special::SPECIAL_5L: // Clears by colour.
    case Special::SPECIAL_22_5L:
    case Special::SPECIAL_4L_5L:
    case Special::SPECIAL_5TL_5L:
    case Special::SPECIAL_5L_5L:
        return;
    default:
        // Kinds without a case of their own, NONE included, fall through to a square of size 0
        // unless they sweep lines.
        if (SweepsLines(typeValue))
            ForEachLine(typeValue, index, [&](int through, bool isRow) { AddLine(cells, through, isRow); });
        else
            Coordinate::GetIndicesListBySquare(cells, index, 0);
    }
}

bool IGIndexFindHelper::GivesPaint(const Board& board, int index)
{
    // A cell without a board object gives no paint, and a painted one gives none while something
    // covers it.
    const auto* ground = board.Get<BoardObject>(index);
    return ground && ground->IsPainted() && !IsGroundCovered(board, index);
}

bool IGIndexFindHelper::IsGroundCovered(const Board& board, int index)
{
    // Any obstacle covers the ground, but a block does so only if its components say so; an
    // ordinary block lets paint through.
    const auto* block = board.Get<BlockObject>(index);
    return board.Get<ObstacleObject>(index) ||
           (block && ETileObjectComponent::HasObstacleableIndependentSensor(block->MainComponent(),
                                                                            block->SubComponent()));
}

void IGIndexFindHelper::GetPaintableIndices(const Board& board, int index, uint8_t typeValue, CellList& cells)
{
    constexpr TileObjectMapData::ObjectData PAINT{.Attribute = ETileObjectAttr::BOARD,
                                                  .Type = EBoardObjectType::PAINT,
                                                  .TypeValue = EBoardObjectTypeValue::Paint::PAINT_OFF};
    // Leaves before the scan of the whole board when the range has no lines or the mission needs
    // no more paint.
    if (!SweepsLines(typeValue) || !CheckAvaiableMissionObject(PAINT))
        return;
    // Gathered once for all lines and not extended by the cells found, so one line's new paint
    // never becomes a source for the next.
    CellList paintedCells;
    for (int i = 0; i < board.TileCount(); ++i)
    {
        if (GivesPaint(board, i))
            paintedCells.Add(i);
    }
    ForEachLine(typeValue, index,
                [&](int through, bool isRow)
                {
                    // The whole line is skipped if the cell it runs through is off the screen,
                    // even if other cells of it are visible.
                    if (!Coordinate::ContainsScreen(through))
                        return;
                    CellList line;
                    AddLine(line, through, isRow);
                    GetPaintableIndicesByLine(through, paintedCells, line, cells);
                });
}

void IGIndexFindHelper::GetPaintableIndicesByLine(int index, const CellList& paintedCells,
                                                  const CellList& line, CellList& cells)
{
    // These hold the nearest painted cells on the two sides. The starting values are beyond any
    // cell, so a side without paint adds nothing. Comparing indices works for rows and columns
    // alike, as they grow to the right and downwards.
    int before = -1;
    int after = INT_MAX;
    for (const int cell : line)
    {
        if (!paintedCells.Contains(cell))
            continue;
        if (cell < index)
            before = std::max(before, cell);
        else
            after = std::min(after, cell);
    }
    for (const int cell : line)
    {
        // With a line of cells 0 to 8, index 4 and paint on 2 and 5, before is 2 and after is 5,
        // so 0, 1, 6, 7 and 8 are added, while 3 stays as it is.
        const bool isBeyond = cell != index && (cell < before || cell > after);
        // Crossing lines share cells, and the caller's list may already hold some, so duplicates
        // are kept out here.
        if (isBeyond && Coordinate::ContainsScreen(cell) && !cells.Contains(cell))
            cells.Add(cell);
    }
}
}
