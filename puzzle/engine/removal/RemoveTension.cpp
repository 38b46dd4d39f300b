// Blocks beside a removal lean away from it. Nothing of this changes the game.
#include "puzzle/engine/removal/IGRemoveController.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/IGDirectionManager.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using Coordinate = IGData::Coordinate;

namespace
{
// Takes one whole direction, not a set of them: a diagonal is matched only as a value such as
// TOP_LEFT. CheckTensionSpecialAroundBlocks builds its diagonals by joining two sides with |, so
// this switch relies on TOP | LEFT being equal to TOP_LEFT. Anything else, EDirection::NONE
// included, draws no tension.
uint8_t TensionTo(uint32_t direction)
{
    switch (direction)
    {
    case EDirection::TOP:
        return ETileDrawType::TENSION_TOP;
    case EDirection::TOP_LEFT:
        return ETileDrawType::TENSION_TOP_LEFT;
    case EDirection::TOP_RIGHT:
        return ETileDrawType::TENSION_TOP_RIGHT;
    case EDirection::BOTTOM:
        return ETileDrawType::TENSION_BOTTOM;
    case EDirection::BOTTOM_LEFT:
        return ETileDrawType::TENSION_BOTTOM_LEFT;
    case EDirection::BOTTOM_RIGHT:
        return ETileDrawType::TENSION_BOTTOM_RIGHT;
    case EDirection::LEFT:
        return ETileDrawType::TENSION_LEFT;
    case EDirection::RIGHT:
        return ETileDrawType::TENSION_RIGHT;
    default:
        return ETileDrawType::NONE;
    }
}

// Removals by colour hit cells here and there, and the big bang leaves nobody to lean.
bool MakesNeighboursLean(uint8_t removeType)
{
    using Special = EBlockObjectTypeValue::Special;
    // A kind that is not listed falls to the default and leaves its neighbours still, so a new
    // special block or item must be added here before it can make them lean.
    switch (removeType)
    {
    case Special::SPECIAL_22:
    case Special::SPECIAL_4L:
    case Special::SPECIAL_5TL:
    case Special::SPECIAL_22_22:
    case Special::SPECIAL_22_4L:
    case Special::SPECIAL_22_5TL:
    case Special::SPECIAL_4L_4L:
    case Special::SPECIAL_4L_5TL:
    case Special::SPECIAL_5TL_5TL:
    case Special::ITEM_HORIZONTAL:
    case Special::ITEM_VERTICAL:
        return true;
    default:
        return false;
    }
}

// Tells where the removal is, seen from a cell: up to one side of each axis.
uint32_t DirectionToRemoval(int index, const FixedArray<int>& cells)
{
    // Looks at one axis. `first` wins when the removal lies on both sides, so a cell between
    // removed cells above and below reports only TOP. Opposite sides therefore never meet in one
    // result.
    const auto oneOf = [&](uint32_t first, uint32_t second)
    {
        if (cells.Contains(Coordinate::GetWorldIndexByDirection(index, first)))
            return first;
        return cells.Contains(Coordinate::GetWorldIndexByDirection(index, second)) ? second
                                                                                   : EDirection::NONE;
    };
    // With removed cells above and to the left the result is TOP | LEFT, which the caller
    // reverses, so that the block leans to the bottom right.
    return oneOf(EDirection::TOP, EDirection::BOTTOM) | oneOf(EDirection::LEFT, EDirection::RIGHT);
}

// Only idle normal and special blocks lean.
BlockObject* FindLeaningBlock(const Board& board, int index)
{
    // The index may lie outside the board's playing cells, as the callers step over its edge
    // without a check. Asking IsInPlay first keeps such an index away from the board.
    auto* block = IGIndexFindHelper::IsInPlay(index) ? board.Get<BlockObject>(index) : nullptr;
    const bool leans =
        block && ETileObjectState::IsIdle(block->State()) &&
        (EBlockObjectType::IsNormal(block->Type()) || EBlockObjectType::IsSpecial(block->Type()));
    return leans ? block : nullptr;
}
}

// RemoveAtCell calls this for each cell of a special range that it doesn't spare. Only neighbours
// outside `cells` are drawn, since those inside are part of the removal themselves.
void IGRemoveController::CheckTensionSpecialAroundBlocks(const FixedArray<int>& cells, int index,
                                                         uint8_t removeType) const
{
    if (!MakesNeighboursLean(removeType))
        return;
    for (const uint32_t direction : IGIndexFindHelper::WAY_4_DIRECTIONS)
    {
        const int neighbour = Coordinate::GetWorldIndexByDirection(index, direction);
        const BlockObject* block =
            cells.Contains(neighbour) ? nullptr : FindLeaningBlock(*CreatedBoard(), neighbour);
        // The direction comes from the whole range and not from the loop. A block in an inner
        // corner, with removed cells to its left and below, leans to the top right whichever of
        // the two cells reaches it, so the second visit draws the same as the first.
        if (block)
            block->Look().Draw(TensionTo(IGDirectionManager::Reverse(DirectionToRemoval(neighbour, cells))));
    }
}

// Works from a single cell without a list of the others, so the step from that cell to the
// neighbour already points away from the removal and needs no reversing. Diagonal neighbours lean
// as well.
void IGRemoveController::CheckTensionAroundBlocks(int index) const
{
    for (const uint32_t direction : IGIndexFindHelper::WAY_8_DIRECTIONS)
    {
        const int neighbour = Coordinate::GetWorldIndexByDirection(index, direction);
        if (const auto* block = FindLeaningBlock(*CreatedBoard(), neighbour))
            block->Look().Draw(TensionTo(direction));
    }
}
}
