/*
 * Turns the gestures of a frame into requests for the rest of the game. AdvanceTime first drops
 * touches that no longer count, then lets Detect fill the results and passes each on as a swap or
 * a tap. A tap goes to the chosen item or skill if there is one, and otherwise may set off a
 * special block at the cost of a turn. Requests go out as entity data, while turn count, busy tile
 * and stable flag are changed on the spot. A timer beside all this points out the last ice.
 */
#include "puzzle/engine/touch/IGTouchController.h"

#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/PopupNoticeText.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/engine/touch/ItemTargets.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/EBoardObjectType.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/records/Hud.h"
#include "puzzle/model/records/Mission.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/records/Skill.h"
#include "puzzle/model/records/Swap.h"
#include "puzzle/model/records/Turn.h"
#include "puzzle/model/stage/TileObjectSubData.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using Component = TileObjectComponentData;

namespace
{
// A notice alone doesn't keep the player from playing, but a covered screen does: an item is being paid for,
// and must find the board as he left it.
bool TakesTouches()
{
    const PopupManager& popups = PopupManager::Instance();
    const int notices = popups.Has(typeid(PopupNoticeText)) ? 1 : 0;
    // The popups on display must be no more than the notice: a notice alone gives 1 == 1 and
    // passes, a notice with another popup gives 2 against 1 and doesn't.
    return IGData::Result::RemainTurn > 0 && !IGData::State::HasState(IGData::State::CLEAR_GAME) &&
           popups.displayedPopupCount() == notices && !SimpleLoading::IsAbovePopups() &&
           !IGEntityManager::HasData<ItemOnItsWay>();
}

bool IsAiming()
{
    return IGData::State::HasState(IGData::State::SELECT_IG_ITEM) ||
           IGData::State::HasState(IGData::State::SELECT_SKILL);
}

// The obstacle that answers for the whole group.
const ObstacleObject& HeadOf(const Board& board, const ObstacleObject& obstacle)
{
    const TileObjectSubData* data = obstacle.Look().SubData();
    // Falls back to the obstacle itself when it has no group or no obstacle stands at the parent's
    // index, so callers need no null check.
    if (!data || !obstacle.MainComponent().Has(Component::HAS_PARENT_GROUP))
        return obstacle;
    const auto* head = board.Get<ObstacleObject>(data->GroupData.ParentIndex);
    return head ? *head : obstacle;
}
}

// ---- Frame

void IGTouchController::AdvanceTime(float deltaTime)
{
    if (!TakesTouches())
        return _touches.clear(); // A thumb that still rests there afterwards means nothing.
    // Nor does one aim an item that he has chosen since.
    if (std::exchange(_wasAiming, IsAiming()) != IsAiming())
        _touches.clear();
    Detect();
    for (const TouchResultData& result : _results)
    {
        // A drag while aiming is no swap, and it drops the rest of the frame's results with it.
        // Clear() empties the list that this loop walks, so the loop must be left at once.
        if (result.Result == ETouchResult::TOUCH)
            ProcessToTouch(result);
        else if (IsAiming())
            return Clear();
        else
            ProcessToSwap(result.StartTouchIndex, result.EndTouchIndex);
        StopMissionNotify();
    }
    Clear();
    CheckIdleTimer(deltaTime);
}

void IGTouchController::ClearController()
{
    IGRuleController::ClearController();
    _touches.clear();
    _results.clear();
    _idleTimer = IDLE_TIME;
}

void IGTouchController::TakeTouchesAgain()
{
    SetActiveController(IGData::Result::RemainTurn > 0);
}

// ---- Gestures

void IGTouchController::ProcessToSwap(int from, int to)
{
    if (IGData::Coordinate::ContainsScreen(from) && IGData::Coordinate::ContainsScreen(to))
        EngineExtension::CreateEntityData(Swap{.LeftIndex = from, .RightIndex = to});
}

void IGTouchController::ProcessToTouch(const TouchResultData& touch)
{
    const Board* board = CreatedBoard();
    const int index = touch.EndTouchIndex;
    if (!board || !IGIndexFindHelper::IsInPlay(index))
        return;
    const auto* block = board->Get<BlockObject>(index);
    const auto* obstacle = board->Get<ObstacleObject>(index);
    // Comes before the item and the skill, so a tap on such a block leaves the player aiming and
    // uses nothing up.
    if (block && !obstacle && !block->MainComponent().Has(Component::DAMAGE))
    {
        block->Look().Draw(ETileDrawType::TOUCH);
        return;
    }
    const bool usesItem = IGData::State::HasState(IGData::State::SELECT_IG_ITEM);
    // A refused cell leaves the state as it is, and the player can tap another. An obstacle spent
    // for this turn refuses skills and plain taps as well.
    if ((obstacle && IsSpentForThisTurn(*obstacle)) || (usesItem && !TakesItem(*board, index)))
        return;

    if (usesItem)
    {
        // Removed before the next result is read: a second finger's tap in the same frame must not
        // ask for the item again. The skill's state stays, since its target takes two touches.
        IGData::State::RemoveState(IGData::State::SELECT_IG_ITEM);
        EngineExtension::CreateEntityData(RequestUseItem{.Index = index});
    }
    else if (IGData::State::HasState(IGData::State::SELECT_SKILL))
        EngineExtension::CreateEntityData(ResponseNeedTouchSkill(index));
    else
        CheckSpecialBlock(index);
}

void IGTouchController::CheckSpecialBlock(int index)
{
    // Needs a board; ProcessToTouch has checked for one.
    Board& board = *CreatedBoard();
    if (const auto* obstacle = board.Get<ObstacleObject>(index))
    {
        // In a group the head shows the touch and decides whether the tap goes on to the block,
        // whichever member was hit.
        const ObstacleObject& head = HeadOf(board, *obstacle);
        head.Look().Draw(ETileDrawType::TOUCH);
        if (head.MainComponent().Has(Component::INCLUDE_BLOCK | Component::SHIELD))
            return;
    }
    const auto* block = board.Get<BlockObject>(index);
    if (IGData::Result::PrivateTurn < 1 || !block || !ETileObjectState::IsIdle(block->State()))
        return;
    // A mirror ball needs a colour to go off, and so a swap.
    if (!EBlockObjectType::IsSpecial(block->Type()) ||
        block->TypeValue() == EBlockObjectTypeValue::Special::SPECIAL_5L)
    {
        block->Look().Draw(ETileDrawType::TOUCH);
        return;
    }
    // Lowered at once, apart from the CostTurn record. With PrivateTurn at 1, a second tap in the
    // same frame finds 0 and sets nothing off.
    IGData::Result::PrivateTurn -= 1;
    board.SetTileAsBusy(index, true);
    EngineExtension::CreateEntityData(RequestSingleRemove{.Index = index, .Attribute = BlockObject::LAYER});
    // Holds until IGMain::UpdateState works the flag out anew.
    Engine().SetStabled(false);
    EngineExtension::CreateEntityData(CostTurn(-1));
}

// ---- Pointing out the last ice

// Only time at rest counts, and moves don't set it back.
void IGTouchController::CheckIdleTimer(float deltaTime)
{
    const Board* board = CreatedBoard();
    if (!board || !Engine().IsStabled())
        return;
    _idleTimer -= deltaTime;
    if (_idleTimer >= 0)
        return;
    // Starts again from the full time, so the notice can come back after each further 5 seconds of
    // rest.
    _idleTimer = IDLE_TIME;
    ShowMissionNotify(*board);
}

void IGTouchController::ShowMissionNotify(const Board& board)
{
    constexpr size_t MOST_CELLS = 5;
    RequestShowMissionNotifyEffect notice;
    for (const auto* floor : board.GetTileObjectsListInLayer<BoardObject>(BoardObject::LAYER))
    {
        if (EBoardObjectType::IsIce(floor->Type()))
            notice.NotiIndices.push_back(floor->Index());
    }
    // Five ice cells are pointed out, six are not yet, and with none left there is nothing to
    // show.
    if (!notice.NotiIndices.empty() && notice.NotiIndices.size() <= MOST_CELLS)
        EngineExtension::CreateEntityData(std::move(notice));
}

void IGTouchController::StopMissionNotify()
{
    EngineExtension::CreateEntityData(RequestHideMissionNotifyEffect{});
    EngineExtension::CreateEntityData(RequestHideHintEdgeEffect{});
    EngineExtension::CreateEntityData(StopHint{});
}
}
