// The special blocks that a hint shows and the automatic player uses.
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/state/IGDataCoordinate.h"

namespace game
{
using Special = EBlockObjectTypeValue::Special;

namespace
{
// Calls `visit` with each neighbour, and its block, that the cell's one can be swapped with.
template <class Visit>
void ForEachPartner(const IGEngine& engine, int index, Visit visit)
{
    // The board is dereferenced without a test, so callers must know that it exists.
    // CheckAvaiableSpecialBlock returns early without one.
    const Board& board = *engine.SharedBoard();
    for (const uint32_t direction : IGIndexFindHelper::WAY_4_DIRECTIONS)
    {
        const int near = IGData::Coordinate::GetIndexByDirRange(index, 1, direction);
        const auto* block = board.Get<BlockObject>(near);
        // A neighbour under an obstacle or behind a blocked boundary can't take part in a swap and
        // is not visited.
        if (block && !board.Get<ObstacleObject>(near) && !engine.IsBlockedBoundary(index, near))
            visit(near, *block);
    }
}

// A SPECIAL_5L counts only if a normal or special block stands beside it to be swapped with; the
// other kinds are usable without a partner. The cell must hold a block.
bool IsUsableAlone(const IGEngine& engine, int index)
{
    if (engine.SharedBoard()->Get<BlockObject>(index)->TypeValue() != Special::SPECIAL_5L)
        return true;
    bool hasPartner = false;
    ForEachPartner(engine, index,
                   [&](int, const BlockObject& block)
                   {
                       hasPartner |= EBlockObjectType::IsNormal(block.Type()) ||
                                     EBlockObjectType::IsSpecial(block.Type());
                   });
    return hasPartner;
}
}

// Has two modes. With `onlySingleSpecial` it returns the first usable cell and leaves `nearIndex`
// at -1. Otherwise it looks for a pair and returns one cell with the other in `nearIndex`; without
// a pair it returns -1, though `specialCells` may still hold blocks to use alone.
int IGIndexFindHelper::CheckAvaiableSpecialBlock(const IGEngine& engine, CellList& specialCells,
                                                 int& nearIndex, bool onlySingleSpecial)
{
    constexpr int MOST = EConfig::Screen::SCREEN_COL_COUNT * EConfig::Screen::SCREEN_ROW_COUNT;
    nearIndex = -1;
    const Board* board = engine.CreatedBoard();
    if (!board)
        return -1;
    CellList found, sorted;
    GetSpecialBlockIndex(*board, found, MOST);
    SortSpecialBlockTypeValue(*board, found, sorted);
    AvailableSpecialBlockSingle(engine, sorted, specialCells, onlySingleSpecial);
    if (onlySingleSpecial)
        return specialCells.Length() > 0 ? specialCells[0] : -1;
    // The cells are sorted from the highest kind down, so the first one with a special neighbour
    // belongs to the highest kind that can be combined.
    for (const int cell : sorted)
    {
        AvailableSpecialBlockCombine(engine, cell, nearIndex);
        if (nearIndex >= 0)
            return cell;
    }
    return -1;
}

void IGIndexFindHelper::SortSpecialBlockTypeValue(const Board& board, const CellList& cells, CellList& sorted)
{
    // The copy is shuffled so that blocks of one kind come in random order, while the kinds
    // themselves stay in order.
    CellList mixed = cells;
    mixed.RandomShuffle();
    // Goes down one kind at a time and drops blocks outside these two bounds. SPECIAL_22 must be
    // above 0, because `kind` is unsigned and would wrap round instead of ending the loop.
    for (uint8_t kind = Special::SPECIAL_7T; kind >= Special::SPECIAL_22; --kind)
    {
        for (const int cell : mixed)
        {
            if (board.Get<BlockObject>(cell)->TypeValue() == kind)
                sorted.Add(cell);
        }
    }
}

void IGIndexFindHelper::AvailableSpecialBlockSingle(const IGEngine& engine, const CellList& sorted,
                                                    CellList& usable, bool fastFind)
{
    for (const int cell : sorted)
    {
        if (!IsUsableAlone(engine, cell))
            continue;
        usable.Add(cell);
        // `sorted` starts with the highest kind, so the first usable cell is also one of the
        // highest usable kind.
        if (fastFind)
            return;
    }
}

void IGIndexFindHelper::AvailableSpecialBlockCombine(const IGEngine& engine, int index, int& nearIndex)
{
    nearIndex = -1;
    int strongest = 0;
    ForEachPartner(engine, index,
                   [&](int near, const BlockObject& block)
                   {
                       // Only a higher value replaces the choice. Of partners with values 3, 5 and
                       // 5, in the order of the directions, the second is kept.
                       if (!EBlockObjectType::IsSpecial(block.Type()) || block.TypeValue() <= strongest)
                           return;
                       strongest = block.TypeValue();
                       nearIndex = near;
                   });
}
}
