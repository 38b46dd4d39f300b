/*
 * Turns touches on the board into records for the engine, or into a touch drawing on the tile.
 * ProcessToSwap makes a Swap record from two cells. ProcessToTouch first turns away taps that the
 * tile's components forbid, then picks one way by the shared state flags: a selected item comes
 * first, then a selected skill, and only without either does CheckSpecialBlock spend a private
 * turn to set off a special block.
 */
#include "puzzle/hud/IGTouchController.h"

#include "puzzle/engine/IGEngine.h"
#include "puzzle/model/IGDataCoordinate.h"
#include "puzzle/model/IGDataGame.h"
#include "puzzle/model/IGDataResult.h"
#include "puzzle/model/IGEntityManager.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/records/Hud.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/records/Skill.h"
#include "puzzle/model/records/Swap.h"
#include "puzzle/model/records/Turn.h"
#include "puzzle/model/stage/TileObjectSubData.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using Component = TileObjectComponentData;

namespace
{
// Numbered boxes are opened in their order.
bool IsLowestNumber(const Board& board, const ObstacleObject& box)
{
    // The comparison is strict, so a box does not rule itself out and equal boxes pass together:
    // of boxes 2, 2 and 3, both 2s are lowest and the 3 is not.
    return !board.GetTileObject<ObstacleObject>(
        ObstacleObject::LAYER, [&](const ObstacleObject& other)
        { return EObstacleObjectType::IsNumberBox(other.Type()) && other.TypeValue() < box.TypeValue(); });
}

// The obstacle that answers for the whole group.
const ObstacleObject& HeadOf(const Board& board, const ObstacleObject& obstacle)
{
    const TileObjectSubData* data = obstacle.Look().SubData();
    if (!data || !obstacle.MainComponent().Has(Component::HAS_PARENT_GROUP))
        return obstacle;
    // The parent's cell may hold no obstacle; the obstacle then answers for itself, so callers get
    // a valid reference either way.
    const auto* head = board.Get<ObstacleObject>(data->GroupData.ParentIndex);
    return head ? *head : obstacle;
}
}

void IGTouchController::Detect() {}

void IGTouchController::ProcessToSwap(int from, int to)
{
    // With either end off the screen the swap is dropped without a record.
    if (IGData::Coordinate::ContainsScreen(from) && IGData::Coordinate::ContainsScreen(to))
        EngineExtension::CreateEntityData(Swap{.LeftIndex = from, .RightIndex = to});
}

void IGTouchController::ProcessToTouch(const TouchResultData& touch)
{
    const Board* board = CreatedBoard();
    const int index = touch.EndTouchIndex;
    // EndTouchIndex is -1 by default, so a touch that ended on no cell stops here.
    if (!board || index < 0 || !IGData::Coordinate::ContainsScreen(index))
        return;
    const auto* block = board->Get<BlockObject>(index);
    const auto* obstacle = board->Get<ObstacleObject>(index);
    // Returning here leaves SELECT_IG_ITEM and SELECT_SKILL set, so after a tap on such a block
    // the player can still aim at another cell.
    if (block && !obstacle && !block->MainComponent().Has(Component::DAMAGE))
    {
        block->Look().Draw(ETileDrawType::TOUCH);
        return;
    }
    const bool usesItem = IGData::State::HasState(IGData::State::SELECT_IG_ITEM);
    if (obstacle)
    {
        const BitFlags can = obstacle->MainComponent();
        // With an item in hand, box 3 is refused while box 2 stands. The item stays selected,
        // because its state is only removed further down.
        if (usesItem && can.Has(Component::DESTROY_BY_STEP) && !IsLowestNumber(*board, *obstacle))
            return;
        if (can.Has(Component::TURN_OVER_ACTION) && obstacle->TypeValue() == 0)
            return;
    }

    if (usesItem)
    {
        // The state goes as the request is made, so one selection yields one request and the next
        // tap is read without the item.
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
    // ProcessToTouch has already returned if there is no board; another caller would have to test
    // for it too.
    Board& board = *CreatedBoard();
    if (const auto* obstacle = board.Get<ObstacleObject>(index))
    {
        const ObstacleObject& head = HeadOf(board, *obstacle);
        head.Look().Draw(ETileDrawType::TOUCH);
        if (head.MainComponent().Has(Component::INCLUDE_BLOCK | Component::SHIELD))
            return;
    }
    const auto* block = board.Get<BlockObject>(index);
    // This test stands before the touch drawing, so a block that is not idle, or a tap without
    // turns left, gives no drawing of the block.
    if (IGData::Result::PrivateTurn < 1 || !block || !ETileObjectState::IsIdle(block->State()))
        return;
    // A mirror ball needs a colour to go off, and so a swap.
    if (!EBlockObjectType::IsSpecial(block->Type()) ||
        block->TypeValue() == EBlockObjectTypeValue::Special::SPECIAL_5L)
    {
        block->Look().Draw(ETileDrawType::TOUCH);
        return;
    }
    // The turn is paid at once, not when the removal is handled: with 1 left it drops to 0, and a
    // second tap already fails the test above.
    IGData::Result::PrivateTurn -= 1;
    board.SetTileAsBusy(index, true);
    EngineExtension::CreateEntityData(RequestSingleRemove{.Index = index, .Attribute = BlockObject::LAYER});
    Engine().SetStabled(false);
    EngineExtension::CreateEntityData(CostTurn(-1));
}
}
