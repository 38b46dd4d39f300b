#pragma once

namespace game
{
class Board;
struct ViewData;

// Gives the pieces of a new board what the stage says of them besides their kind: warps know the
// other end (ExtraId), obstacles their group and their colours (the look's SubData).
void LinkTileObjects(Board& board, const ViewData& view);
}
