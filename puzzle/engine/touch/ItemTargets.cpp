/*
 * Tells whether an item or a tap would achieve something on a cell, by reading the board without
 * changing it. An obstacle that takes damage decides alone, and otherwise the block does.
 */
#include "puzzle/engine/touch/ItemTargets.h"

#include "puzzle/model/Board.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"

namespace game
{
using Component = TileObjectComponentData;

namespace
{
// Numbered boxes are opened in their order.
bool WaitsForLowerNumber(const Board& board, const ObstacleObject& obstacle)
{
    const auto isLower = [&](const ObstacleObject& other)
    { return EObstacleObjectType::IsNumberBox(other.Type()) && other.TypeValue() < obstacle.TypeValue(); };
    // A box with 3 waits while one with 1 or 2 is on the board; equal numbers don't wait for each
    // other.
    return obstacle.MainComponent().Has(Component::DESTROY_BY_STEP) &&
           board.GetTileObject<ObstacleObject>(ObstacleObject::LAYER, isLower);
}

// A candle that is out waits for the others of its group.
bool IsCandleOut(const ObstacleObject& obstacle)
{
    return EObstacleObjectType::IsCandle(obstacle.Type()) &&
           EObstacleObjectTypeValue::Candle::IsLightOff(obstacle.TypeValue());
}

// Obstacles that stay behind when they are emptied keep their last state.
bool IsEmptied(const ObstacleObject& obstacle)
{
    return ETileObjectState::IsDestroyingState(obstacle.State());
}
}

bool TakesItem(const Board& board, int cell)
{
    const auto* obstacle = board.Get<ObstacleObject>(cell);
    // If such an obstacle refuses, the block under it isn't asked. One without DAMAGE leaves the
    // answer to the block.
    if (obstacle && obstacle->MainComponent().Has(Component::DAMAGE))
        return !WaitsForLowerNumber(board, *obstacle) && !IsSpentForThisTurn(*obstacle) &&
               !IsCandleOut(*obstacle) && !IsEmptied(*obstacle);
    const auto* block = board.Get<BlockObject>(cell);
    return block && block->MainComponent().Has(Component::DAMAGE);
}

bool IsSpentForThisTurn(const ObstacleObject& obstacle)
{
    // The value 0 means spent only together with TURN_OVER_ACTION.
    return obstacle.MainComponent().Has(Component::TURN_OVER_ACTION) && obstacle.TypeValue() == 0;
}
}
