#pragma once

namespace game
{
class Board;

// A block behind bars or glass is drawn smaller, so that its whole outline fits in; once free it grows back.
// Called each frame. A second is enough for all to have their size.
void ResizeHeldBlocks(const Board& board, float deltaTime);
}
