// What becomes of an object when its removal triggers, and when it completes.
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/missions/IGMissionController.h"
#include "puzzle/engine/removal/IGRemoveController.h"
#include "puzzle/model/EMissionMode.h"
#include "puzzle/model/Recover.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/records/Influence.h"
#include "puzzle/model/records/Mission.h"
#include "puzzle/model/records/Score.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/TileDisplayObject.h"
#include "puzzle/view/pools/IGObjectPoolManager.h"

namespace game
{
using Component = TileObjectComponentData;

namespace
{
// The block that an obstacle held back is free to play again.
void ReleaseHeldBlock(const Board& board, int index)
{
    auto* block = board.Get<BlockObject>(index);
    if (!block || !ETileObjectState::IsDestroyingState(block->State(), ETileObjectState::WAIT_DESTROYING))
        return;
    // The state has to go back to idle, or the block would still count as being destroyed after
    // its obstacle has let go of it.
    block->ChangeStateTo(ETileObjectState::IDLE);
    block->Look().Draw(ETileDrawType::IDLE);
}
}

bool IGRemoveController::CheckDestroyByStepComponent(const TileObject& object)
{
    return object.MainComponent().Has(Component::DESTROY_BY_STEP);
}

bool IGRemoveController::CheckShieldComponent(const TileObject& object)
{
    const BitFlags main = object.MainComponent();
    // A destroyable shield wears down with its type value: 3 becomes 2, 2 becomes 1, and at 1 the
    // next hit destroys the object. A shield that isn't destroyable holds at every value.
    return main.Has(Component::SHIELD) && (object.TypeValue() >= 2 || !main.Has(Component::DESTROYABLE));
}

bool IGRemoveController::CheckGroupComponent(const TileObject& object)
{
    return object.MainComponent().Has(Component::GROUP);
}

bool IGRemoveController::CheckSubTypeDamageComponent(const TileObject& object)
{
    return object.SubComponent().Has(Component::DAMAGE);
}

void IGRemoveController::ProcessToRemoveIndex(const TriggerRemoveEffect& effect)
{
    Board* board = CreatedBoard();
    if (!board || !effect.TargetObject)
        return;
    TileObject& object = *effect.TargetObject;
    // Read before the hit, because TakeHit may take the object off the board, and the cell has to
    // be freed afterwards.
    const int index = object.Index();
    // Several hits may be under way to a group that the first of them destroys.
    if (board->GetTileObject(object.Attribute(), index) == &object)
    {
        TakeHit(object);
        // When the effect is to create a block here, the cell stays busy, so nothing else should
        // count on it being free yet.
        if (!effect.CreateBlock)
            board->SetTileAsBusy(index, false);
    }
    // Released even if the object had already left its cell. Otherwise the other cell of a
    // combination would stay busy.
    board->SetTileAsBusy(effect.CombineIndex, false);
}

void IGRemoveController::TakeHit(TileObject& object)
{
    // A copy from before the hit. The test for INFLUENCEABLE at the end uses it, although
    // ChangeTypeTo may have changed the object by then.
    const BitFlags main = object.MainComponent();
    if (object.Attribute() == ObstacleObject::LAYER && main.Has(Component::INCLUDE_BLOCK))
        ReleaseHeldBlock(*CreatedBoard(), object.Index());

    // The order of these cases decides for objects with several flags. A numbered box goes
    // straight to DestroyObject, even if it has a shield as well.
    if (CheckDestroyByStepComponent(object))
    {
        DestroyObject(object);
    }
    else if (CheckShieldComponent(object))
    {
        if (main.Has(Component::DESTROYABLE))
            object.ChangeTypeTo(object.Type(), object.TypeValue() - 1, ETileDrawType::NONE);
        Recover(object);
        // Leaves before the mission check below, so a hit that only costs a shield collects
        // nothing.
        return;
    }
    else if (CheckGroupComponent(object))
    {
        // A candle isn't destroyed by the hit. It waits in its cell until the effect completes and
        // ProcessToRemoveObject passes it on.
        object.ChangeStateTo(ETileObjectState::IDLE);
    }
    else if (CheckSubTypeDamageComponent(object))
    {
        // The object gives up its main type and lives on as its sub type. The pictures of the old
        // type are cleared only when the effect completes.
        object.ChangeTypeTo(TileObject::NONE_TYPE, TileObject::NONE_TYPE_VALUE, ETileDrawType::NONE);
        object.ChangeStateTo(ETileObjectState::IDLE);
    }
    else
    {
        DestroyObject(object);
    }
    if (main.Has(Component::INFLUENCEABLE))
        CheckToRemovedMissionTileObject(object);
}

void IGRemoveController::DestroyObject(TileObject& object)
{
    // An object whose main type is already gone is judged by its sub type instead. What can't
    // leave stays in its cell, and neither missions nor numbered boxes hear of it.
    const bool canLeave =
        object.MainComponent().Contains(Component::DESTROYABLE | Component::DESTROY_AT_GOAL) ||
        (object.Type() == TileObject::NONE_TYPE && object.SubComponent().Has(Component::DESTROYABLE));
    if (!canLeave)
        return;
    // Has to come before the cells are cleared, since the check skips a group part whose cell no
    // longer holds an obstacle.
    if (IGData::MissionMode == EMissionMode::COLLECT_MISSION_OBJECT)
        CheckToRemovedMissionTileObject(object);
    ProcessToInfluenceHasParentGroup(object);
    // Counts the boxes on the board, this one included, so it must run before the cell is emptied.
    // With two boxes of number 3, the first finds 2 and opens nothing. Were it cleared earlier, it
    // would find 1 and open the boxes with number 4 too soon.
    ProcessToActivateNextStepTileObject(object);
    CreatedBoard()->SetTileObject(object.Attribute(), object.Index(), nullptr);
}

void IGRemoveController::ProcessToRemoveObject(const CompleteRemoveEffect& effect)
{
    Board* board = CreatedBoard();
    if (!board || !effect.TargetObject || !effect.AvailableRemove)
        return;
    TileObject& object = *effect.TargetObject;
    if (CheckGroupComponent(object))
        ProcessToInfluenceGroup(object);
    else if (CheckSubTypeDamageComponent(object))
        object.Look().ClearTypeRenderers();
    else if (board->GetTileObject(object.Attribute(), object.Index()) != &object)
        board->EnqueueTileObject(object);
}

void IGRemoveController::CheckToRemovedMissionTileObject(const TileObject& object) const
{
    const Board* board = CreatedBoard();
    if (!board)
        return;
    // A group part isn't counted at type value 1, nor once its cell has lost its obstacle.
    if (object.MainComponent().Has(Component::HAS_PARENT_GROUP) &&
        (object.TypeValue() == 1 || !board->Get<ObstacleObject>(object.Index())))
        return;
    const bool isAccordion =
        object.Attribute() == ObstacleObject::LAYER && EObstacleObjectType::IsAccordion(object.Type());
    if (isAccordion ||
        !Engine().MissionController()->HasMissionItem(object.Attribute(), object.Type(), object.TypeValue(),
                                                      object.SubType(), object.SubTypeValue()))
        return;
    // The record carries the object's values rather than the object, which may have left the board
    // by the time the record is read.
    EngineExtension::CreateEntityData(CheckCollectMissionObject{.Index = object.Index(),
                                                                .Attribute = object.Attribute(),
                                                                .Type = object.Type(),
                                                                .TypeValue = object.TypeValue(),
                                                                .SubType = object.SubType(),
                                                                .SubTypeValue = object.SubTypeValue()});
}

// ---- Candles

void IGRemoveController::ProcessToInfluenceGroup(TileObject& object) const
{
    // Hands over the object itself, so it must stay alive until the request is handled.
    EngineExtension::CreateEntityData(RequestInfluenceToCandle{.ToObject = &object});
}

void IGRemoveController::ProcessFinishedInfluenceToCandleEffect(FinishedInfluenceToCandleEffect& effect)
{
    constexpr int SCORE = 500; // Given for each candle after the first.
    Board* board = CreatedBoard();
    if (!board || effect.TileObjects.empty())
        return;
    int count = 0;
    for (const TileObject* candle : effect.TileObjects)
    {
        const int index = candle->Index();
        // Counted before the cell is cleared. A candle that is already gone, or listed twice,
        // makes the count fall short of the list.
        count += board->Get<ObstacleObject>(index) != nullptr;
        board->SetTileAsBusy(index, false);
        board->ClearTileObject(ObstacleObject::LAYER, index);
    }
    // Score and mission are given only if each candle was still in place. The cells are freed
    // either way.
    if (count == static_cast<int>(effect.TileObjects.size()))
    {
        // Five candles give (5 - 1) * 500 = 2000, a single one gives 0.
        EngineExtension::CreateEntityData(Score((count - 1) * SCORE));
        // For five candles this is the third, at 5 / 2 = 2, and for four it is the third as well.
        const TileObject& middle = *effect.TileObjects[count / 2];
        // One record stands for all the candles. It names no cell, and its effect starts from the
        // middle one.
        EngineExtension::CreateEntityData(CheckCollectMissionObject{
            .Index = -1,
            .Count = count,
            .Attribute = ObstacleObject::LAYER,
            .Type = EObstacleObjectType::CANDLE,
            .TypeValue = 1,
            .EffectPosition = IGData::Coordinate::WorldIndexToScreenPosition(middle.Index())});
    }
    // Comes last, because the middle candle is still read above and the list is given away here.
    IGObjectPoolManager::it().EnqueueTileList(std::move(effect.TileObjects));
}
}
