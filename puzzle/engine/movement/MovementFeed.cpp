/*
 * Finds the empty cells of an area and looks for the block that should fall into each, straight
 * down, through a warp or diagonally. FindEmptyTiles scans the columns from the bottom up and lets
 * FeedFromAbove decide both the move and the row where the scan goes on. Cells that can't be fed
 * from above are collected per column in _checkTopSideIndices. CheckTopSideTileIndices works
 * through these lists afterwards, so the scan has to come first. Rows count downwards, so the cell
 * above has the smaller row.
 */
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/movement/IGMovementController.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/kinds/ETriggerObjectType.h"
#include "puzzle/model/state/IGDataCoordinate.h"

namespace game
{
using Coordinate = IGData::Coordinate;

namespace
{
constexpr int END_OF_COLUMN = -1;

int RowOf(int index)
{
    return Coordinate::WorldIndexToCoord(index).y;
}

int Above(int index)
{
    return Coordinate::GetWorldIndexByDirection(index, EDirection::TOP);
}

bool IsGhost(const BlockObject* block)
{
    return block && EBlockObjectType::IsGhost(block->Type());
}
}

bool IGMovementController::IsSolid(int index) const
{
    const auto* obstacle = _board->Get<ObstacleObject>(index);
    return obstacle && !obstacle->MainComponent().Has(TileObjectComponentData::INCLUDE_BLOCK);
}

// Spawners are exempt even when they are solid, because blocks have to come out of them. An
// obstacle that includes a block still interrupts if it has INTERRUPT_MOVE.
bool IGMovementController::InterruptsMove(int index) const
{
    const auto* obstacle = _board->Get<ObstacleObject>(index);
    return obstacle && !EObstacleObjectType::IsSpawnable(obstacle->Type()) &&
           (IsSolid(index) || obstacle->MainComponent().Has(TileObjectComponentData::INTERRUPT_MOVE));
}

bool IGMovementController::IsSpawner(int index) const
{
    const auto* obstacle = _board->Get<ObstacleObject>(index);
    return obstacle && EObstacleObjectType::IsSpawnable(obstacle->Type());
}

// The exit of a closed warp is a cell like any other.
int IGMovementController::FindWarpEntry(int exit) const
{
    const auto* trigger = _board->Get<TriggerObject>(exit);
    const bool isOpen =
        trigger && ETriggerObjectType::IsWarpOut(trigger->Type()) && IsWarpFed(trigger->ExtraId);
    return isOpen ? trigger->ExtraId : -1;
}

// Does a block stand at the entrance, or is one going to fall there?
bool IGMovementController::IsWarpFed(int entry) const
{
    // Only a ghost on the entrance itself closes the warp; ghosts further up are passed over by
    // the loop below.
    if (IsGhost(_board->Get<BlockObject>(entry)))
        return false;
    for (int index = entry; index != -1 && !InterruptsMove(index); index = Above(index))
    {
        const auto* block = _board->Get<BlockObject>(index);
        if ((block && !IsGhost(block)) || IsSpawner(index))
            return true;
        if (!_board->IsUsableTile(index) || Engine().IsBlockedBoundary(Above(index), index))
            break;
    }
    return false;
}

// Gives the exit only while no block stands on it, so a block isn't sent onto an occupied cell.
int IGMovementController::FindWarpExit(int entry) const
{
    const auto* trigger = _board->Get<TriggerObject>(entry);
    const bool isOpen = trigger && ETriggerObjectType::IsWarpIn(trigger->Type()) &&
                        !_board->Get<BlockObject>(trigger->ExtraId);
    return isOpen ? trigger->ExtraId : -1;
}

void IGMovementController::FindEmptyTiles(const Rectangle& area)
{
    for (int x = area.right() - 1; x >= area.left(); --x)
    {
        int row = area.bottom() - 1;
        // FeedFromAbove may answer a row below the current one, and the minimum with row - 1 keeps
        // the scan moving upwards. An empty cell in row 7 fed by a warp entrance in row 9 gets the
        // answer 8, and the scan goes on at 6.
        while (row >= area.top())
        {
            const int index = Coordinate::WorldCoordToIndex(x, row);
            if (_board->Get<BlockObject>(index) || !_board->IsUsableTile(index) || IsSolid(index))
            {
                --row;
                continue;
            }
            // A warp may lead to blocks that stand further down.
            row = std::min(FeedFromAbove(index), row - 1);
        }
    }
}

// Walks up from the empty cell until something decides its fate and returns the next row to scan;
// END_OF_COLUMN lies above every row, so it ends the column.
int IGMovementController::FeedFromAbove(int empty)
{
    int belowGhost = -1;
    int entry = FindWarpEntry(empty);
    int below = empty;
    for (int row = RowOf(empty) - 1; row >= 0; --row)
    {
        const int index = Above(below);
        auto* block = _board->Get<BlockObject>(index);
        if (InterruptsMove(index))
        {
            // The obstacle's own row is skipped. With the empty cell in row 6 and the obstacle in
            // row 3, rows 6, 5 and 4 are left to the sides and the scan resumes at 2.
            ProcessCheckTopSideIndices(empty, row);
            return row - 1;
        }
        if (Engine().IsBlockedBoundary(index, below))
        {
            // Here only the boundary blocks, so the cell beyond it may be empty itself and is
            // scanned next: the answer is row, not row - 1.
            ProcessCheckTopSideIndices(empty, row);
            return row;
        }
        // An open warp exit among the empty cells passed on the way up feeds the column just as
        // one on the starting cell does.
        if (!block && entry == -1)
            entry = FindWarpEntry(index);
        if (entry != -1)
        {
            // Until a block has arrived at the entrance the cell waits, and the rest of its column goes on.
            auto* warping = _board->Get<BlockObject>(entry);
            return warping && !_board->IsBusyTile(entry) ? FeedWith(*warping, empty) : RowOf(empty) - 1;
        }

        if (IsGhost(block))
        {
            // Only the lowest ghost counts: the cell right under it is the one that a block
            // falling past the ghosts has to reach.
            if (belowGhost == -1)
                belowGhost = below;
        }
        else if (block)
            return belowGhost == -1 ? FeedWith(*block, empty) : CheckExceptional(belowGhost);
        else if (!_board->IsValidTile(index) && !IsSpawner(index))
        {
            ProcessCheckTopSideIndices(empty, row);
            return row - 1;
        }
        below = index;
    }
    return END_OF_COLUMN;
}

// Moves a block by one step, or through the warp if it stands at an open entrance. If the block is
// further up, with the empty cell in row 7 and the block in row 3, the answer is 4, and the scan
// then finds that cell directly below the block.
int IGMovementController::FeedWith(BlockObject& found, int empty)
{
    const int row = RowOf(found.Index());
    const int above = Above(empty);
    const int exit = FindWarpExit(found.Index());
    const bool isWarp = exit != -1;
    BlockObject* block = isWarp ? &found : _board->Get<BlockObject>(above);
    if (!block)
        return row + 1; // The cell right under it comes first.
    // A busy cell above counts as dealt with. If the move is refused and no ghost stands above,
    // CheckExceptional ends the column.
    if (_board->IsBusyTile(above) || ProcessToReady(block, isWarp ? exit : empty, above, isWarp))
        return row - 1;
    return CheckExceptional(empty);
}

// A ghost stands right above the empty cell: the next block over it falls past it.
int IGMovementController::CheckExceptional(int empty)
{
    const int ghost = Above(empty);
    if (!IsGhost(_board->Get<BlockObject>(ghost)))
        return END_OF_COLUMN;
    const int ghostRow = RowOf(ghost);
    if (_board->IsBusyTile(ghost))
        return ghostRow - 1;

    int next = ghostRow - 1;
    int below = empty;
    for (int index = Above(ghost); index != -1; index = Above(index))
    {
        if (!_board->IsUsableTileWithEdge(index) && !IsSpawner(index))
        {
            next = RowOf(index) - 1;
            break;
        }
        const bool isBlocked = _board->Get<ObstacleObject>(index) && !IsSpawner(index);
        if (isBlocked || Engine().IsBlockedBoundary(below, index))
            break;
        auto* block = _board->Get<BlockObject>(index);
        // The first block that accepts the move settles it. An ordinary block that refuses ends
        // the search, since nothing may overtake it, while ghosts and empty cells are passed.
        if (ProcessToReady(block, empty))
            return RowOf(index) - 1;
        if (block && !IsGhost(block))
            break;
        below = index;
    }

    // Every row that is passed over gives the sides one more chance to fill the cell.
    std::vector<int>& column = _checkTopSideIndices[Coordinate::WorldIndexToCoord(empty).x];
    // With the ghost in row 5 and an unusable cell in row 3, next is 2 and the empty cell is
    // entered 5 - 2 = 3 times. If nothing lowers next, it is entered once.
    column.insert(column.end(), ghostRow - next, empty);
    return next;
}

// Goes from the empty cell upwards, up to the one below the end row.
void IGMovementController::ProcessCheckTopSideIndices(int empty, int endRow)
{
    const Cell cell = Coordinate::WorldIndexToCoord(empty);
    for (int row = cell.y; row > endRow; --row)
        _checkTopSideIndices[cell.x].push_back(Coordinate::WorldCoordToIndex(cell.x, row));
}

void IGMovementController::CheckTopSideTileIndices()
{
    for (const std::vector<int>& indices : _checkTopSideIndices)
    {
        // The highest comes first. What lies right below one that is filled will get its blocks from there.
        for (int i = static_cast<int>(indices.size()) - 1; i >= 0;)
        {
            const int index = indices[i];
            const bool isEmpty = _board->IsUsableTile(index) && !_board->Get<BlockObject>(index);
            // A block straight above takes precedence over the sides. The cell then counts as
            // filled although no move is started for it here.
            const bool isFilled = isEmpty && (IsFedFromAbove(index) || FillFromSide(index));
            i = isFilled ? SkipChain(indices, i) : i - 1;
        }
    }
}

bool IGMovementController::IsFedFromAbove(int index) const
{
    const int above = Above(index);
    const auto* block = _board->Get<BlockObject>(above);
    return block && !IsGhost(block) && !_board->Get<ObstacleObject>(above) &&
           !Engine().IsBlockedBoundary(index, above);
}

bool IGMovementController::FillFromSide(int index)
{
    if (_board->IsEdgeTile(Above(index)))
        return false;
    // The top left is tried first, and the top right only if nothing could move from there.
    for (const uint32_t direction : {EDirection::TOP_LEFT, EDirection::TOP_RIGHT})
    {
        const int side = Coordinate::GetWorldIndexByDirection(index, direction);
        if (_board->IsUsableTile(side) && !InterruptsMove(side) && !Engine().IsBlockedBoundary(index, side) &&
            ProcessToReady(_board->Get<BlockObject>(side), index))
            return true;
    }
    return false;
}

// The position of the first cell that doesn't hang together with those above it; -1 for none.
int IGMovementController::SkipChain(const std::vector<int>& indices, int position) const
{
    // Lower cells come earlier in the list, so the chain is followed towards the front. If rows 6,
    // 5 and 4 are listed and 4 was filled, 5 and 6 are skipped and the result is -1. A boundary or
    // a repeated entry breaks the chain.
    int next = position - 1;
    while (next >= 0 && Above(indices[next]) == indices[next + 1] &&
           !Engine().IsBlockedBoundary(indices[next], indices[next + 1]))
        --next;
    return next;
}
}
