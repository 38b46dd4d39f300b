/*
 * Moves the blocks of each area by one step per frame. MoveBlocks runs a fixed chain: it notes
 * what is in motion, looks for empty cells, starts the blocks that were made ready, moves them and
 * settles those that have arrived. The state of a block carries it from step to step:
 * READY_TO_UPDATE_TRANSFORM, UPDATE_TRANSFORM, COMPLETE_UPDATE_TRANSFORM, then IDLE or
 * WAIT_FOR_IDLE. The board lists a moving block at its destination from the start, and the busy
 * mark keeps others out. The index lists of a pass also tell whether the board has come to rest.
 */
#include "puzzle/engine/movement/IGMovementController.h"

#include "assets/sound/SoundManager.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/model/IGDirectionManager.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/ETriggerObjectType.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/stage/ViewData.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using Coordinate = IGData::Coordinate;

namespace
{
// The initial speed is put back because KeepUpWithLast may have raised it; the next fall would
// otherwise start too fast.
void Land(BlockObject& block)
{
    block.ClearVelocity();
    block.SetInitialSpeed(MovableTileObject::Config::SLIDING_INITIAL_SPEED);
    block.ChangeStateTo(ETileObjectState::IDLE);
}

bool HasArrived(const BlockObject* block)
{
    return block && ETileObjectState::IsCompleteToUpdateTransformState(block->State());
}

void DrawActive(const TriggerObject* warp)
{
    if (warp)
        warp->Look().Draw(ETileDrawType::ACTIVE);
}
}

void IGMovementController::ReadyToStartGame(const ControllerData&)
{
    // All views share these lists, so there is one for each column of the widest: views of 7 and 9
    // columns give 9.
    int columns = 0;
    for (const auto& view : IGData::TotalViewData())
        columns = std::max(columns, view->Col);
    _checkTopSideIndices.assign(columns, {});
    ApplySpawnBalanceData();
    SetActiveController(true);
}

void IGMovementController::ClearController()
{
    IGRuleController::ClearController();
    ClearState();
    // A new game has to be quiet for its own number of frames before it counts as stable.
    _emptyChangeStateFrameCount = _emptyBusyTileFrameCount = 0;
    _spawnBalance = {};
    _spawnBalanceCount = _spawnBlockFixCount = 0;
    _isSpawnBalanceActive = false;
}

void IGMovementController::AdvanceTime(float)
{
    // The helpers below use this pointer without a check of their own, so it is fetched anew and
    // tested first.
    _board = CreatedBoard();
    if (!IsActivated() || !_board)
        return;

    // The index moves on only at the end, since after a removal the next area has taken place 0.
    // With two areas and the first at rest, the second is moved in the same frame and, now alone,
    // updates the stable state. While two remain, that state is left as it was.
    for (int i = 0; i < IGData::Area::Count();)
    {
        MoveBlocks(IGData::Area::Get(i));
        // The lists hold only the area that was just moved; the next MoveBlocks empties them.
        const bool hasSettled = _changedStateIndices.empty() && _busyTileIndices.empty();
        if (IGData::Area::Count() < 2)
            UpdateStabled();
        else if (i == 0 && hasSettled)
        {
            // The window has moved on from here.
            IGData::Area::Remove(0);
            continue;
        }
        ++i;
    }
    UpdateSpawnBalance();
}

void IGMovementController::MoveBlocks(const Rectangle& area)
{
    // The lists describe a single area, so nothing of the area before may stay in them.
    _busyTileIndices.clear();
    _changedStateIndices.clear();
    _updateTransformIndices.clear();
    for (std::vector<int>& column : _checkTopSideIndices)
        column.clear();

    // The order lets a block that CheckReadyTileObjects starts take its first step in the same
    // frame, since it is added to the list that UpdateMovingTileObjects walks next. Arrivals come
    // last, when all positions are up to date.
    AddUpdateTransformTileObjects(area);
    FindEmptyTiles(area);
    CheckTopSideTileIndices();
    CheckReadyTileObjects();
    UpdateMovingTileObjects();
    UpdateMoveCompleteTileObjects(area);
}

void IGMovementController::UpdateStabled()
{
    // One entry sets the counter back to 0. The upper limit stops it from growing for as long as
    // the board rests.
    const auto count = [](int& frames, const std::vector<int>& indices)
    { frames = indices.empty() ? std::min(frames + 1, QUIET_FRAMES + 1) : 0; };
    count(_emptyChangeStateFrameCount, _changedStateIndices);
    count(_emptyBusyTileFrameCount, _busyTileIndices);
    SetStabled(IsEmptyChangeStateIndices() && IsEmptyBusyTileIndices());
}

void IGMovementController::AddUpdateTransformTileObjects(const Rectangle& area)
{
    for (int x = area.right() - 1; x >= area.left(); --x)
    {
        // Each column is read from the bottom up, so a lower block is listed, and later moved,
        // before the one above it.
        for (int y = area.bottom() - 1; y >= area.top(); --y)
        {
            const int index = Coordinate::WorldCoordToIndex(x, y);
            if (_board->IsBusyTile(index))
                _busyTileIndices.push_back(index);
            auto* block = _board->Get<BlockObject>(index);
            if (!block || ETileObjectState::IsIdle(block->State()))
                continue;

            const BitFlags state = block->State();
            // What is destroyed in mid-air still comes down.
            const bool isDestroyedMoving = ETileObjectState::IsDestroyingState(state) &&
                                           !ETileObjectState::IsIdle(block->PrevState()) &&
                                           !block->CheckMoveComplete(Coordinate::WorldIndexToPosition(index));
            // A swapping block is only listed as changed: that keeps the board from counting as
            // quiet, but its movement is not made here.
            if (state.Has(ETileObjectState::UPDATE_TRANSFORM) || isDestroyedMoving)
            {
                _updateTransformIndices.push_back(index);
                _changedStateIndices.push_back(index);
            }
            else if (ETileObjectState::IsSwaping(state))
                _changedStateIndices.push_back(index);
        }
    }
}

// Only prepares the move: the block stays in its cell, with its destination set, until
// CheckReadyTileObjects takes it from _readyIndices. Returns false and changes nothing if there is
// no block, if it is not in a stable state or if it is a ghost.
bool IGMovementController::ProcessToReady(BlockObject* block, int dstWorldIndex, int srcWorldIndex,
                                          bool isWarp)
{
    if (!block || !ETileObjectState::IsStableState(block->State()) ||
        EBlockObjectType::IsGhost(block->Type()))
        return false;

    BalanceSpawnedBlock(*block, srcWorldIndex);
    const int index = block->Index();
    block->ChangeStateTo(ETileObjectState::READY_TO_UPDATE_TRANSFORM);
    block->SetDestIndex(dstWorldIndex);
    // The two ends of a warp need not be neighbours, so no direction can be read from them. The
    // block falls into the entrance.
    block->ChangeDirectionTo(isWarp ? EDirection::BOTTOM
                                    : IGDirectionManager::GetDirectionBetweenIndexes(index, dstWorldIndex));
    block->SetThroughWarp(isWarp);
    _readyIndices.push_back(index);
    _changedStateIndices.push_back(index);
    return true;
}

void IGMovementController::CheckReadyTileObjects()
{
    // Blocks go in the order in which they were made ready. If two want the same cell, the first
    // marks it as busy and the second stays.
    for (const int index : _readyIndices)
    {
        BlockObject& block = *_board->Get<BlockObject>(index);
        // A block on its way through a warp already points to the bottom, so its far destination
        // is not replaced.
        const int below = Coordinate::GetWorldIndexByDirection(index, EDirection::BOTTOM);
        // The way down may have become free meanwhile. It goes before a slide.
        if (block.Direction() != EDirection::BOTTOM && _board->IsUsableTileWithEdge(below) &&
            !_board->Get<BlockObject>(below) && !IsSolid(below) && !Engine().IsBlockedBoundary(index, below))
        {
            block.SetDestIndex(below);
            block.ChangeDirectionTo(EDirection::BOTTOM);
        }
        ProcessToMoving(block);
    }
    _readyIndices.clear();
}

// A block that comes too late is settled by UpdateMoveCompleteTileObjects later in the same pass.
void IGMovementController::ProcessToMoving(BlockObject& block)
{
    const int destination = block.DstIndex();
    if (_board->IsBusyTile(destination))
    {
        // Another one was faster. It lands where it stands.
        block.ChangeStateTo(ETileObjectState::COMPLETE_UPDATE_TRANSFORM);
        return;
    }
    // Claimed before the move starts, so that the next ready block already finds the cell taken.
    _board->SetTileAsBusy(destination, true);
    if (block.ThroughWarp())
        EnterWarp(block);
    else
        MoveTo(block, destination);
}

// A new block takes over the speed of the one that it follows out of the spawner, so that new rows come down
// as one closed stack.
void IGMovementController::KeepUpWithLast(BlockObject& block) const
{
    using Config = MovableTileObject::Config;
    // The block that came out before has moved on by one cell, so it is looked for under the
    // destination.
    const int ahead = Coordinate::GetWorldIndexByDirection(block.DstIndex(), EDirection::BOTTOM);
    const auto* last = _board->Get<BlockObject>(ahead);
    // Without a block there that falls straight down the speed is 0, which the clamp lifts to
    // SLIDING_INITIAL_SPEED.
    const float speed = last && last->Direction() == EDirection::BOTTOM ? last->CurrentVelocity() : 0;
    block.SetInitialSpeed(
        std::clamp(speed, Config::SLIDING_INITIAL_SPEED, Config::SLIDING_MAX_DISTANCE_PER_FRAME));
}

void IGMovementController::MoveTo(BlockObject& block, int index)
{
    // Must come before SetCurrentIndex, as the question is whether the block starts from a
    // spawner.
    if (IsSpawner(block.Index()))
        KeepUpWithLast(block);
    // The board changes at once, while the picture follows step by step in
    // UpdateMovingTileObjects. The old cell is thus free for another block before this one has
    // arrived.
    _board->SetTileObject(BlockObject::LAYER, block.Index(), nullptr);
    _board->SetTileObject(BlockObject::LAYER, index, &block);
    block.SetCurrentIndex(index);
    StartMoving(block);
}

// Lists the block under its current index, so the board and the block must already agree on the
// new cell.
void IGMovementController::StartMoving(BlockObject& block)
{
    block.ChangeStateTo(ETileObjectState::UPDATE_TRANSFORM);
    _updateTransformIndices.push_back(block.Index());
    _changedStateIndices.push_back(block.Index());
}

// The block falls out of sight into the hole under the entrance, while its double comes down from
// above the exit.
void IGMovementController::EnterWarp(BlockObject& block)
{
    // Both are read first, because MoveTo changes the index of the block and ClearTileObject takes
    // it off the board.
    const int entry = block.Index();
    const int exit = block.DstIndex();
    DrawActive(_board->Get<TriggerObject>(entry));
    DrawActive(_board->Get<TriggerObject>(exit));
    SoundManager::Instance().Play("sfx_action_warp");

    auto& twin = Engine().CreateTileObject<BlockObject>(
        IGResources::BLOCK, exit, block.Type(), block.TypeValue(), block.SubType(), block.SubTypeValue());
    const int hole = Coordinate::GetWorldIndexByDirection(entry, EDirection::BOTTOM);
    // With no cell under the entrance, or one that is empty tile or holds a block, there is
    // nowhere to fall and the block goes at once. Otherwise it falls there and
    // UpdateMovingTileObjects removes it on arrival, as it is still marked as going through a
    // warp.
    if (hole == -1 || _board->IsEmptyTile(hole) || _board->Get<BlockObject>(hole))
        _board->ClearTileObject(BlockObject::LAYER, entry);
    else
        MoveTo(block, hole);

    const Cell cell = Coordinate::WorldIndexToCoord(exit);
    _board->SetTileObject(BlockObject::LAYER, exit, &twin);
    // The double belongs to the exit cell but starts one row higher: for an exit at (4, 6) it is
    // placed at (4, 5) and falls one cell.
    twin.SetPosition(Coordinate::WorldCoordToPosition(cell.x, cell.y - 1));
    twin.Look().Draw(ETileDrawType::SPAWNED);
    if (!EBlockObjectType::IsSpecial(twin.Type()))
        twin.Look().Draw(ETileDrawType::IDLE);
    twin.ChangeDirectionTo(EDirection::BOTTOM);
    StartMoving(twin);
}

void IGMovementController::UpdateMovingTileObjects()
{
    for (const int index : _updateTransformIndices)
    {
        auto* block = _board->Get<BlockObject>(index);
        if (!block)
            continue;
        block->UpdateVelocity();
        block->UpdateTransform();
        // A block that is being destroyed keeps moving but is never marked as arrived, which would
        // overwrite its state.
        if (!block->CheckMoveComplete(Coordinate::WorldIndexToPosition(index)) ||
            ETileObjectState::IsDestroyingState(block->State()))
            continue;

        block->ChangeStateTo(ETileObjectState::COMPLETE_UPDATE_TRANSFORM);
        const auto* trigger = _board->Get<TriggerObject>(index);
        // The warp comes first, since its block has a double at the exit. A goal block on a goal
        // point is not removed here, it only asks for it.
        if (block->ThroughWarp())
            _board->ClearTileObject(BlockObject::LAYER, index);
        else if (EBlockObjectType::IsGotoGoal(block->Type()) && trigger &&
                 ETriggerObjectType::IsGoalPoint(trigger->Type()))
            EngineExtension::CreateEntityData(
                RequestSingleRemove{.Index = index, .Attribute = ETileObjectAttr::BLOCK});
    }
}

void IGMovementController::UpdateMoveCompleteTileObjects(const Rectangle& area)
{
    for (int x = area.right() - 1; x >= area.left(); --x)
    {
        const int bottom = Coordinate::WorldCoordToIndex(x, area.bottom() - 1);
        _board->SetTileAsBusy(bottom, false);
        if (auto* block = _board->Get<BlockObject>(bottom); HasArrived(block))
            Land(*block);

        // Going upwards, a lower block has landed before the one above asks CanMoveOn, which then
        // finds it idle and says no.
        int below = bottom;
        for (int y = area.bottom() - 2; y >= area.top(); --y)
        {
            const int index = Coordinate::WorldCoordToIndex(x, y);
            if (auto* block = _board->Get<BlockObject>(index); HasArrived(block))
            {
                // The cell is given free on arrival, whether the block stays or goes on.
                _board->SetTileAsBusy(index, false);
                block->GetObject().SetRotation(0);
                // One that goes on keeps its speed.
                if (below != bottom && CanMoveOn(index, below))
                    block->ChangeStateTo(ETileObjectState::WAIT_FOR_IDLE);
                else
                    Land(*block);
            }
            below = index;
        }
    }
}

bool IGMovementController::CanMoveOn(int index, int below) const
{
    const auto* next = _board->Get<BlockObject>(below);
    // A block below that is itself still moving does not stand in the way; only an idle one does.
    if (_board->IsUsableTile(below) && !(next && ETileObjectState::IsIdle(next->State())) &&
        !IsSolid(below) && !Engine().IsBlockedBoundary(index, below))
        return true;

    for (const uint32_t side : {EDirection::LEFT, EDirection::RIGHT})
    {
        // The slide leads diagonally: from (4, 5), with (4, 6) below it, the cells (3, 6) and (5,
        // 6) are tried. They must hold neither a block, moving or not, nor an obstacle.
        const int beside = Coordinate::GetWorldIndexByDirection(below, side);
        if (_board->IsUsableTile(beside) && !_board->Get<BlockObject>(beside) &&
            !_board->Get<ObstacleObject>(beside) && !Engine().IsBlockedBoundary(index, beside))
            return true;
    }
    return false;
}
}
