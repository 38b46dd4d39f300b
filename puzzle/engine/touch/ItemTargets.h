#pragma once

namespace game
{
class Board;
class ObstacleObject;

// Has the cell something for an item to hit? Anywhere else it would be spent for nothing. The guide and the
// tap both ask.
bool TakesItem(const Board& board, int cell);
// It acts between the turns, and has nothing to give until then.
bool IsSpentForThisTurn(const ObstacleObject& obstacle);
}
