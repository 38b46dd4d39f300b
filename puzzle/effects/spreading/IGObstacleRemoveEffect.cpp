/*
 * Empties all obstacles of one type at once and, for the types that leave, clears their cells on
 * the board. The effect remembers its type so that IsPlaying can find it among the running ones.
 * The board is searched again after the waits, and between them only cell numbers are kept.
 */
#include "puzzle/effects/spreading/IGObstacleRemoveEffect.h"

#include "puzzle/effects/IGEffectController.h"
#include "puzzle/effects/containers/IGLunchBoxEffect.h"
#include "puzzle/effects/spreading/LargeObstacle.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/TileDisplayObject.h"
#include "puzzle/view/looks/collecting/IsDeactivated.h"

namespace game
{
using platform::Routine;
using platform::Seconds;
using platform::Vec2;
using Clip = ETileObjectAnimation;

bool IGObstacleRemoveEffect::IsPlaying(const IGEffectController& effects, uint8_t type)
{
    const auto isIt = [type](IGBaseEffect& effect)
    {
        const auto* removal = dynamic_cast<IGObstacleRemoveEffect*>(&effect);
        return removal && removal->_type == type;
    };
    return !effects.FindEffect(isIt).empty();
}

Routine IGObstacleRemoveEffect::Co_PlayEffect(uint8_t type)
{
    _type = type;
    std::vector<int> parents;
    ClipTimes emptying;
    for (TileObject* obstacle : Obstacles())
    {
        // Deactivated obstacles get the state too, but they play no clip and do not count as
        // parents.
        obstacle->ChangeStateTo(ETileObjectState::DESTROYING);
        if (IsDeactivated(obstacle->Look()))
            continue;
        obstacle->Look().DrawType(ETileDrawType::TO_EMPTY);
        // The times of the first obstacle stand for all of them, as they start together.
        if (parents.empty())
            emptying = obstacle->Look().TypeTimes();
        parents.push_back(obstacle->Index());
    }
    // With nothing to show the effect ends here, and no cell is cleared.
    if (parents.empty())
        co_return;
    if (EObstacleObjectType::IsDestroyableMissionCompleted(type))
        co_await Co_Leave(std::move(parents), emptying);
    else
        co_await Seconds(emptying.length);
}

std::vector<TileObject*> IGObstacleRemoveEffect::Obstacles() const
{
    return SharedBoard().GetTileObjectsListInLayer<TileObject>(
        ObstacleObject::LAYER, [this](TileObject& obstacle)
        { return obstacle.Type() == _type && !IGLunchBoxEffect::IsEmptied(obstacle); });
}

// Obstacles whose clip has a trigger go with a splash.
Routine IGObstacleRemoveEffect::Co_Leave(std::vector<int> parents, ClipTimes emptying)
{
    float splash = 0;
    if (emptying.trigger > 0)
    {
        co_await Seconds(emptying.trigger);
        for (const int cell : parents)
        {
            const Vec2 center = CellPosition(cell) + LargeObstacle::CENTER;
            splash = DequeueAt(IGResources::FX_OBSTACLE_TYPE_FISH_BOWL_EFFECT, center)
                         .Play(Clip::OB_FISHBOWL_EFFECT)
                         .length;
        }
    }
    // Without a trigger the wait above is skipped, and this one lasts for the whole clip.
    co_await Seconds(emptying.AfterTrigger());
    for (const TileObject* obstacle : Obstacles())
    {
        // The cell number is read before the clear, so the obstacle is not touched after it.
        const int cell = obstacle->Index();
        SharedBoard().ClearTileObject(ObstacleObject::LAYER, cell);
        SharedBoard().SetTileAsBusy(cell, false);
    }
    // The splash began at the trigger, so the time already waited is taken off. A splash of 1.2 s
    // with 0.5 s of clip after the trigger leaves 0.7 s.
    if (splash > 0)
        co_await Seconds(splash - emptying.AfterTrigger());
}
}
