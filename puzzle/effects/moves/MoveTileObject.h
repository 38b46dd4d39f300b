#pragma once

#include "platform/scene/Vec.h"

namespace game
{
class TileObject;

struct TileMove
{
    platform::Vec2 position; // on the board
    float scale = 1;         // halfway there
    float duration = 0;
    bool isRecovery = false; // there and back again
};

// Slides a piece of the board, if there is one.
void MoveTileObject(TileObject* tileObject, const TileMove& move);
}
