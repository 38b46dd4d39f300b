/*
 * Pops the machine, posts its item at the clip's trigger and asks for a hit on usable machines
 * next to it in the four straight directions; its own trigger follows when the clip is over.
 */
#include "puzzle/effects/containers/IGChainPopupBoxEffect.h"

#include "puzzle/model/Board.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/state/IGDataCoordinate.h"

namespace game
{
using platform::Routine;
using platform::Seconds;
using platform::Vec2;

Routine IGChainPopupBoxEffect::Co_Remove()
{
    constexpr Vec2 SPOUT{0, 90};
    const ClipTimes hit = DrawHit();
    co_await Seconds(hit.trigger);
    PostItem(CellPosition(Target().Index()) + SPOUT, Target().SubTypeValue());
    for (const uint32_t direction :
         {EDirection::TOP, EDirection::BOTTOM, EDirection::LEFT, EDirection::RIGHT})
        PassOn(IGData::Coordinate::GetWorldIndexByDirection(Target().Index(), direction));
    co_await Seconds(hit.AfterTrigger());
    PostTrigger(Target());
}

// Boxes that are popping are busy, which keeps a hit from running round in a ring.
void IGChainPopupBoxEffect::PassOn(int cell) const
{
    const Board& board = SharedBoard();
    const auto* next = board.Get<ObstacleObject>(cell);
    // The machine that passed the hit on is left out, as are cells off the screen or not usable.
    if (!next || !EObstacleObjectType::IsChainPopBox(next->Type()) || cell == Info().CombineIndex ||
        !IGData::Coordinate::ContainsScreen(cell) || !board.IsUsableTile(cell))
        return;
    auto info = IGEntityManager::MakeRecord<RemoveInfo>();
    // Lets the neighbour skip this cell: a hit passed from 12 to 13 carries 12, so 13 does not
    // send it back.
    info->CombineIndex = Target().Index();
    EngineExtension::CreateEntityData(RequestSingleRemove{
        .Index = cell, .Attribute = ObstacleObject::LAYER, .RemoveInfo = std::move(info)});
}
}
