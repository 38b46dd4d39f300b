/*
 * Raises the pieces that an item can hit to the front layer and puts them back when the effect is
 * disposed of. Co_PlayEffect ends the hints, lifts the targets and then stays. The lifted pieces
 * are kept in a list, which Dispose uses to lower them and PlayObjectAnimation uses to find a
 * piece. Pieces made for the guide alone have their own list and go back to the pool.
 */
#include "puzzle/effects/items/IGGuideDestroyableBlockObjectEffect.h"

#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/engine/touch/ItemTargets.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/records/Hud.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/ports/TutorialPort.h"
#include "puzzle/view/ESortingLayer.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/TileDisplayObject.h"
#include "puzzle/view/pools/IGObjectPoolManager.h"

namespace game
{
using Component = TileObjectComponentData;

namespace
{
// The tutorials of the items leave the player one obstacle, or at some steps no cell at all.
std::optional<int> TutorialCell()
{
    // An empty result means that no item tutorial is playing and the choice is free; a value
    // limits the guide to that cell.
    const TutorialPort& tutorial = TutorialPort::Current();
    const bool isTaught =
        tutorial.IsPlaying(TutorialPort::FIRST_ITEM) || tutorial.IsPlaying(TutorialPort::SECOND_ITEM);
    return isTaught ? std::optional(tutorial.ItemCell()) : std::nullopt;
}
}

platform::Routine IGGuideDestroyableBlockObjectEffect::Co_PlayEffect()
{
    EngineExtension::CreateEntityData(RequestHideHintEdgeEffect{});
    EngineExtension::CreateEntityData(StopHint{});
    LiftTargets();
    co_await Co_Stay();
}

void IGGuideDestroyableBlockObjectEffect::LiftTargets()
{
    // A cell without an obstacle still ends the search here: Lift gets null and nothing is raised.
    if (const auto cell = TutorialCell())
        return Lift(SharedBoard().Get<ObstacleObject>(*cell));
    for (int index = 0; index < SharedBoard().TileCount(); ++index)
    {
        if (IGIndexFindHelper::IsInPlay(index))
            LiftCell(index);
    }
}

void IGGuideDestroyableBlockObjectEffect::LiftCell(int index)
{
    const Board& board = SharedBoard();
    if (!TakesItem(board, index))
        return;
    auto* floor = board.Get<BoardObject>(index);
    // The floor needs no DAMAGE component, unlike the block and the obstacle below; it is left out
    // only if it has an INDEPENDENT_SENSOR.
    if (floor && !floor->MainComponent().Has(Component::INDEPENDENT_SENSOR))
        Lift(floor);
    // The casts give both pointers one type, which the list needs. A cell can lift its block, its
    // obstacle, both or neither.
    for (TileObject* object : {static_cast<TileObject*>(board.Get<BlockObject>(index)),
                               static_cast<TileObject*>(board.Get<ObstacleObject>(index))})
    {
        if (object && object->MainComponent().Has(Component::DAMAGE))
            Lift(object);
    }
}

void IGGuideDestroyableBlockObjectEffect::Lift(TileObject* object)
{
    // Callers pass what the board gives them unchecked, so an empty place ends here.
    if (!object)
        return;
    object->SetLayer(ESortingLayer::L_INGAME_FRONT);
    _liftedObjects.emplace_back(object);
}

void IGGuideDestroyableBlockObjectEffect::Dispose()
{
    // The exchange empties the list first, so a second call finds nothing to lower. A piece may
    // have gone while the guide stood, hence the test.
    for (const auto& object : std::exchange(_liftedObjects, {}))
    {
        if (object)
            object->SetLayer(ESortingLayer::L_INGAME);
    }
    // Dropped without redrawing; to return the pieces to their idle picture,
    // ClearPrevAnimationObject has to be called earlier.
    _playAnimationObjects.clear();
    // References given out by CreateTileObject end here, because the pool may hand the pieces out
    // again.
    for (TileObject* object : std::exchange(_createdObjects, {}))
        IGObjectPoolManager::it().Enqueue(object);
    IGBaseEffect::Dispose();
}

TileObject& IGGuideDestroyableBlockObjectEffect::MakeTileObject(const IGResources& resources, int index,
                                                                uint8_t type, uint8_t typeValue,
                                                                uint8_t subType, uint8_t subTypeValue)
{
    // Made under this effect's own object and never entered on the board; only this list remembers
    // it for the pool.
    auto* object = IGObjectPoolManager::it().Dequeue<TileObject>(resources, &GetObject());
    object->Initialize(index, type, typeValue, subType, subTypeValue);
    object->SetPosition(IGData::Coordinate::WorldIndexToPosition(index));
    _createdObjects.push_back(object);
    return *object;
}

void IGGuideDestroyableBlockObjectEffect::PlayObjectAnimation(int layer, uint8_t type, int index,
                                                              std::string_view clip)
{
    for (const auto& object : _liftedObjects)
    {
        // All three must match, since one cell can have a floor, a block and an obstacle lifted at
        // once.
        if (object->Attribute() != layer || object->Type() != type || object->Index() != index)
            continue;
        if (auto* look = object->GetObject().GetInChildren<IGBaseAnimationObject>())
            look->PlayAnimation(clip);
        // Remembered even if no animated child was found. A piece that is played twice is listed
        // twice and merely redrawn twice.
        _playAnimationObjects.push_back(object.Get());
    }
}

void IGGuideDestroyableBlockObjectEffect::ClearPrevAnimationObject()
{
    for (TileObject* object : std::exchange(_playAnimationObjects, {}))
        object->Look().Draw(ETileDrawType::IDLE);
}
}
