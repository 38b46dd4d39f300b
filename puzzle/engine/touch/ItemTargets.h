#pragma once

namespace game
{
class Board;
class ObstacleObject;

// Tells on which obstacles an item can't be used, for the guide and for the tap alike.

// Numbered boxes are opened in their order.
bool WaitsForLowerNumber(const Board& board, const ObstacleObject& obstacle);
// It acts between the turns, and has nothing to give until then.
bool IsSpentForThisTurn(const ObstacleObject& obstacle);
}
