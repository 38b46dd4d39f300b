#pragma once

#include "puzzle/view/TileDisplayObject.h"

namespace game
{
// The walls of a cell, each side with a look of its own. A draw that names a side (an EDirection) is for
// that wall alone; each look is told its side.
class BoundaryDisplayObject : public TileDisplayObject
{
public:
    void DrawType(uint8_t drawType, const DrawData& data = {}) override;
};
}
