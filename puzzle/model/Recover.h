#pragma once

namespace game
{
class TileObject;

// The piece has survived a hit, or was turned into something else. If that met it in mid-air, it falls on.
void Recover(TileObject& piece);
}
