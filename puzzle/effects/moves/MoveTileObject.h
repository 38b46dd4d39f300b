#pragma once

#include "platform/scene/Vec.h"

namespace game
{
class TileObject;

struct TileMove
{
    platform::Vec2 position; // The goal on the board.
    float scale = 1;         // The size halfway there.
    float duration = 0;
    bool isRecovery = false; // Goes there and back again.
};

// Slides a piece of the board, if there is one.
void MoveTileObject(TileObject* tileObject, const TileMove& move);
}
