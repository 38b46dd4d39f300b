#include "puzzle/engine/touch/ItemTargets.h"

#include "puzzle/model/Board.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"

namespace game
{
bool WaitsForLowerNumber(const Board& board, const ObstacleObject& obstacle)
{
    const auto isLower = [&](const ObstacleObject& other)
    { return EObstacleObjectType::IsNumberBox(other.Type()) && other.TypeValue() < obstacle.TypeValue(); };
    return obstacle.MainComponent().Has(TileObjectComponentData::DESTROY_BY_STEP) &&
           board.GetTileObject<ObstacleObject>(ObstacleObject::LAYER, isLower);
}

bool IsSpentForThisTurn(const ObstacleObject& obstacle)
{
    return obstacle.MainComponent().Has(TileObjectComponentData::TURN_OVER_ACTION) &&
           obstacle.TypeValue() == 0;
}
}
