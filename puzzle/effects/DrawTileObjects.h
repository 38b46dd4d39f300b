#pragma once

namespace game
{
class Board;
struct ViewData;

// Gives every piece of a new board its look, with what the view says about groups, chains and spawners.
void DrawTileObjects(const Board& board, const ViewData& view);
}
