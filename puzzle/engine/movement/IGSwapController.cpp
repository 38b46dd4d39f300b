/*
 * Carries a swap through several frames, up to a spent turn or the return of the blocks. A Swap
 * record reserves both cells and asks the view for an effect; once that has ended, the blocks
 * change places on the board. A special block is then set off at once where it can be, while other
 * pairs wait a frame in _idle to see whether a block is being destroyed. If none is, a second
 * effect is shown and the blocks change back. PrivateTurn is lowered at the start and raised again
 * when the move is undone.
 */
#include "puzzle/engine/movement/IGSwapController.h"

#include "framework/core/settings/EScene.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/touch/IGTouchController.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/kinds/ETriggerObjectType.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/records/Turn.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/state/PlayedGame.h"
#include "puzzle/model/store/ConsumeRecords.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/TileDisplayObject.h"
#include "puzzle/view/looks/blocks/BlockBombTypeAnimation.h"

namespace game
{
using Clip = ETileObjectAnimation;
using Component = TileObjectComponentData;
using Special = EBlockObjectTypeValue::Special;

namespace
{
bool IsSpecial(const BlockObject* block)
{
    return block && EBlockObjectType::IsSpecial(block->Type());
}

bool IsMirrorBall(const BlockObject* block)
{
    return IsSpecial(block) && block->TypeValue() == Special::SPECIAL_5L;
}

// No block counts as gone too, so CheckSwapReturnObjects has to treat a move into an empty cell
// separately.
bool IsGone(const BlockObject* block)
{
    return !block || ETileObjectState::IsDestroyingState(block->State());
}

void SetIdle(BlockObject* block)
{
    if (block)
        block->ChangeStateTo(ETileObjectState::IDLE);
}

void ShowWallBetween(const BlockObject* block)
{
    if (block && EBlockObjectType::IsNormal(block->Type()))
        block->Look().PlayTypeAnimation({Clip::FX1_NORMAL_BLOCK_TENSION_CENTER, Clip::FX1_NORMAL_BLOCK_IDLE});
}

void PrepareSwap(BlockObject& block, float depth)
{
    const platform::Vec2 place = IGData::Coordinate::WorldIndexToPosition(block.Index());
    // The block may be off its place when the swap begins, so it is put exactly on its cell.
    block.SetPosition({place.x, place.y, depth});
    // The view hasn't drawn the landing of one that has come down in this very frame.
    const bool hasJustLanded =
        ETileObjectState::IsMoving(block.PrevState(), ETileObjectState::COMPLETE_UPDATE_TRANSFORM);
    block.ChangeStateTo(ETileObjectState::SWAP_START);
    if (hasJustLanded)
        block.ChangePrevStateTo(ETileObjectState::COMPLETE_UPDATE_TRANSFORM);
}

void RequestRemoval(int index, RemoveInfo info)
{
    EngineExtension::CreateEntityData(
        RequestSingleRemove{.Index = index,
                            .Attribute = ETileObjectAttr::BLOCK,
                            .RemoveInfo = std::make_shared<RemoveInfo>(std::move(info))});
}
}

void IGSwapController::ReadyToStartGame(const ControllerData&)
{
    // The lists may still point to blocks of an earlier game.
    _started.clear();
    _idle.clear();
    _awaitingBall.clear();
    SetActiveController(true);
}

// Effects that have ended come before the checks, so blocks exchanged in this frame are also
// looked at by CheckSwapIdleObjects in this frame.
void IGSwapController::AdvanceTime(float)
{
    ConsumeRecords<Swap>([this](const Swap& swap) { SwapBlockObjects(swap.LeftIndex, swap.RightIndex); });
    ConsumeRecords<FinishedSwapStartEffect>([this](const SwapInfo& info)
                                            { UpdateSwapStartTileObjects(info); });
    ConsumeRecords<FinishedSwapReturnEffect>([this](const SwapInfo& info)
                                             { UpdateSwapReturnTileObjects(info); });
    // Has to run before CheckSwapIdleObjects, which fills _awaitingBall. Otherwise a block would
    // be freed before the ball had a frame to strike it.
    FreeSparedByBall();
    // The order matters: what is exchanged now is judged in the next frame, after the match finder.
    CheckSwapReturnObjects();
    CheckSwapIdleObjects();
}

void IGSwapController::SwapBlockObjects(int prevIndex, int currIndex)
{
    const Board* board = CreatedBoard();
    // While the record of two combined mirror balls is in the store, no other swap begins.
    if (!board || IGEntityManager::HasData<CombineDoubleMirrorBall>() || !board->IsUsableTile(prevIndex) ||
        !board->IsUsableTile(currIndex))
        return;
    auto* prev = board->Get<BlockObject>(prevIndex);
    auto* curr = board->Get<BlockObject>(currIndex);
    // The second cell may be empty: then the block simply moves there.
    if (!prev)
        return;
    // Comes before IsSwappable, so the blocks show the wall even if they couldn't be swapped at
    // the moment. No turn is taken.
    if (Engine().IsBlockedBoundary(prevIndex, currIndex))
    {
        ShowWallBetween(prev);
        ShowWallBetween(curr);
        return;
    }
    if (!IsSwappable(prevIndex, prev) || !IsSwappable(currIndex, curr) || IGData::Result::PrivateTurn < 1)
        return;
    // Taken at once, so that two moves can't share the last turn: with 1 left it falls to 0, and a
    // swap begun meanwhile is refused. ReturnBlocks gives it back.
    IGData::Result::PrivateTurn -= 1;
    StartSwap(prevIndex, currIndex);
}

// Expects what SwapBlockObjects has checked: there is a board, and a block in the first cell.
void IGSwapController::StartSwap(int prevIndex, int currIndex)
{
    constexpr float IN_FRONT = -0.5f;
    Board& board = *CreatedBoard();
    auto* prev = board.Get<BlockObject>(prevIndex);
    auto* curr = board.Get<BlockObject>(currIndex);
    PrepareSwap(*prev, IN_FRONT);
    if (curr)
        PrepareSwap(*curr, 0);

    RequestSwapStartEffect request;
    request.PrevIndex = prevIndex;
    request.CurrIndex = currIndex;
    request.PrevBlockObject = prev;
    request.CurrBlockObject = curr;
    request.SingleSwap = !curr;
    // IsSpecial is false for null, so the type value of `curr` is read only if there is a block.
    request.CombineBlock = IsSpecial(prev) && IsSpecial(curr) && prev->TypeValue() != Special::SPECIAL_7T &&
                           curr->TypeValue() != Special::SPECIAL_7T;
    if (IsMirrorBall(prev) && IsMirrorBall(curr))
    {
        // Touches wait until the removal rules handle the combination.
        Engine().TouchController()->SetActiveController(false);
        // These are the cells before the exchange.
        EngineExtension::CreateEntityData(
            CombineDoubleMirrorBall{.PrevIndex = prevIndex, .CurrIndex = currIndex});
    }
    EngineExtension::CreateEntityData(request);
    board.SetTileAsBusy(prevIndex, true);
    board.SetTileAsBusy(currIndex, true);
    // Effects on the ground may end meanwhile, and nothing must fall into a cell that is empty.
    if (!curr)
        board.HoldTile(currIndex, true);
}

// Are the cell's block, if there is one, and its obstacle ready for a swap?
bool IGSwapController::IsSwappable(int index, const BlockObject* block) const
{
    // A cell without a block passes this test, which is what allows a move into an empty cell.
    if (block &&
        (!block->MainComponent().Has(Component::TOUCHABLE) || !ETileObjectState::IsIdle(block->State())))
        return false;
    const auto* obstacle = CreatedBoard()->Get<ObstacleObject>(index);
    return !obstacle ||
           (obstacle->MainComponent().Has(Component::INCLUDE_BLOCK) &&
            !obstacle->MainComponent().Contains(Component::INTERRUPT_MOVE | Component::INTERRUPT_SWAP));
}

// Takes a copy, as the indices change along with the blocks. For a block dragged from 12 to 13,
// PrevIndex becomes 13 and CurrIndex 12, so PrevIndex still goes with PrevBlockObject.
void IGSwapController::UpdateSwapStartTileObjects(SwapInfo info)
{
    if (!CreatedBoard())
        return;
    Engine().SwapTileObjects(ETileObjectAttr::BLOCK, info.PrevIndex, info.CurrIndex);
    if (info.SingleSwap)
    {
        // The hold follows the empty cell. After a move from 12 to 13 it is 12 that nothing may
        // fall into until the move is decided, while 13 now has the block and stays busy.
        CreatedBoard()->HoldTile(info.CurrIndex, false);
        CreatedBoard()->SetTileAsBusy(info.CurrIndex, true);
        CreatedBoard()->HoldTile(info.PrevIndex, true);
    }
    std::swap(info.PrevIndex, info.CurrIndex);
    _started.push_back(info);
}

void IGSwapController::CheckSwapIdleObjects()
{
    // The list is emptied before the loop, so each move passes through here once.
    for (const SwapInfo& info : std::exchange(_started, {}))
    {
        for (BlockObject* block : {info.PrevBlockObject, info.CurrBlockObject})
        {
            if (!block)
                continue;
            block->ChangeStateTo(ETileObjectState::SWAP_IDLE);
            block->SwapFrameCount = -1;
        }
        if (!CheckSpecialBlockSwap(info))
        {
            // Nothing was set off, so a match has to justify the move. CheckSwapReturnObjects
            // decides in the next frame.
            _idle.push_back(info);
            continue;
        }
        // The move stands, so it may have brought a block to its goal.
        CheckGoToGoalBlockAtGoal(info.PrevBlockObject);
        CheckGoToGoalBlockAtGoal(info.CurrBlockObject);
        EngineExtension::CreateEntityData(CostTurn(-1));
    }
}

// True means that the move has had its effect and costs a turn. False leaves it to the match
// finder.
bool IGSwapController::CheckSpecialBlockSwap(const SwapInfo& info)
{
    BlockObject* prev = info.PrevBlockObject;
    BlockObject* curr = info.CurrBlockObject;
    if (!CreatedBoard())
        return false;
    if (IsSpecial(prev) && IsSpecial(curr))
    {
        EngineExtension::CreateEntityData(
            RequestSpecialBlockCombine{.PrevIndex = prev->Index(), .CurrIndex = curr->Index()});
        return true;
    }
    // At most one of the two is special from here on. The index passed along is where its partner
    // lies now, or the cell that a single block has left.
    if (IsSpecial(curr))
        return SetOff(*curr, prev, info.PrevIndex);
    return IsSpecial(prev) && SetOff(*prev, curr, info.CurrIndex);
}

// `other` is what it was swapped with, if anything. A mirror ball needs a colour to go off.
bool IGSwapController::SetOff(const BlockObject& special, BlockObject* other, int otherIndex)
{
    RemoveInfo info;
    // The paint that counts is that under the partner, not that under the special block.
    info.IncludePaint = IsPainted(otherIndex);
    if (IsMirrorBall(&special))
    {
        // A ball that was moved into an empty cell, or swapped with a block that isn't normal,
        // stays as it is. The move is then taken back unless one of the two is being destroyed by
        // the next frame.
        if (!other || !EBlockObjectType::IsNormal(other->Type()))
            return false;
        // Marks the partner as waiting for the ball. FreeSparedByBall looks in the next frame
        // whether the mark is still there.
        other->ChangeStateTo(ETileObjectState::IGNORE_RAINBOW);
        _awaitingBall.push_back(other);
        info.CombineTypeValue = Special::SPECIAL_5L;
        info.DstTypeValue = other->TypeValue();
    }
    else
    {
        // Other special blocks don't need their partner, so it can go on at once. Without a
        // partner this releases the cell that was left empty.
        Free(other, otherIndex);
        if (other)
            other->SwapFrameCount = -1;
    }
    RequestRemoval(special.Index(), std::move(info));
    return true;
}

bool IGSwapController::IsPainted(int index) const
{
    const auto* ground = CreatedBoard()->Get<BoardObject>(index);
    return ground && ground->IsPainted();
}

// The cell is given separately because `block` may be null: after a move into an empty cell there
// is still a hold to release.
void IGSwapController::Free(BlockObject* block, int index)
{
    SetIdle(block);
    CreatedBoard()->HoldTile(index, false);
}

// Something else may have set the ball off in the frame of the swap, and then it strikes any colour.
void IGSwapController::FreeSparedByBall()
{
    for (BlockObject* block : std::exchange(_awaitingBall, {}))
    {
        // Another state means that something has happened to the block since, and setting it to
        // idle would undo that.
        if (block->State() == ETileObjectState::IGNORE_RAINBOW)
            Free(block, block->Index());
    }
}

void IGSwapController::CheckSwapReturnObjects()
{
    for (const SwapInfo& info : std::exchange(_idle, {}))
    {
        const bool prevGone = IsGone(info.PrevBlockObject);
        // In a single swap the second block is null and would count as gone, so each move into an
        // empty cell would pass as a match.
        const bool currGone = !info.SingleSwap && IsGone(info.CurrBlockObject);
        if (!prevGone && !currGone)
        {
            ReturnBlocks(info);
            continue;
        }
        // A match: what is left of the two stays where it is.
        if (!prevGone)
        {
            Free(info.PrevBlockObject, info.PrevIndex);
            CheckGoToGoalBlockAtGoal(info.PrevBlockObject);
        }
        else if (!currGone)
        {
            // After a single swap the block is null here, and the call releases the cell that was
            // left empty.
            Free(info.CurrBlockObject, info.CurrIndex);
            CheckGoToGoalBlockAtGoal(info.CurrBlockObject);
        }
        // PrivateTurn was already lowered when the move began, so it isn't touched again here.
        EngineExtension::CreateEntityData(CostTurn(-1));
    }
}

void IGSwapController::ReturnBlocks(const SwapInfo& info)
{
    IGData::Result::PrivateTurn += 1;
    // The blocks keep their new places and are free at once. As the turn has been given back and
    // no CostTurn is made, the move costs nothing.
    if (IGData::Result::TestMode)
    {
        // Testers may move blocks as they like.
        Free(info.PrevBlockObject, info.PrevIndex);
        Free(info.CurrBlockObject, info.CurrIndex);
        return;
    }
    // The blocks leave the idle state but aren't exchanged yet. Their cells stay reserved until
    // the effect has ended and UpdateSwapReturnTileObjects runs.
    for (BlockObject* block : {info.PrevBlockObject, info.CurrBlockObject})
    {
        if (block)
            block->ChangeStateTo(ETileObjectState::SWAP_RETURN);
    }
    EngineExtension::CreateEntityData(RequestSwapReturnEffect(&info));
}

void IGSwapController::UpdateSwapReturnTileObjects(const SwapInfo& info)
{
    if (!CreatedBoard())
        return;
    Engine().SwapTileObjects(ETileObjectAttr::BLOCK, info.PrevIndex, info.CurrIndex);
    // The indices are crossed because they still name the cells from before this second exchange.
    // In a move from 12 to 13, PrevIndex is 13 and CurrIndex 12, and the first block is now back
    // in 12.
    Free(info.PrevBlockObject, info.CurrIndex);
    Free(info.CurrBlockObject, info.PrevIndex);
    // Comes after the exchange, as the removal is requested for the cell in which the bomb lies by
    // then.
    if (!EScene::IsTestIGScene() && PlayedGame::Current().IsVersus())
    {
        CheckBombExplosion(info.PrevBlockObject);
        CheckBombExplosion(info.CurrBlockObject);
    }
}

// A bomb that ran out in the very frame in which its swap began goes off now.
void IGSwapController::CheckBombExplosion(const BlockObject* block)
{
    if (!block || !EBlockObjectType::IsBomb(block->Type()))
        return;
    // Whether the bomb has run out is known to its look, so a bomb without this component is left
    // alone.
    const auto* bomb =
        block->Look().GetRendererComponent<BlockBombTypeAnimation>(IGResources::BLOCK_TYPE_BOMB);
    if (bomb && bomb->IsBombExplosion())
        EngineExtension::CreateEntityData(
            RequestSingleRemove{.Index = block->Index(), .Attribute = ETileObjectAttr::BLOCK});
}

// Called for moves that stand, not for those taken back, as their blocks are again where they
// were. It needs the blocks to be exchanged already, since it looks for the goal in the block's
// current cell. Null is ignored, so callers can pass both blocks of a single swap.
void IGSwapController::CheckGoToGoalBlockAtGoal(const BlockObject* block)
{
    if (!block || !EBlockObjectType::IsGotoGoal(block->Type()))
        return;
    const auto* trigger = CreatedBoard()->Get<TriggerObject>(block->Index());
    if (trigger && ETriggerObjectType::IsGoalPoint(trigger->Type()))
        EngineExtension::CreateEntityData(
            RequestSingleRemove{.Index = block->Index(), .Attribute = ETileObjectAttr::BLOCK});
}
}
