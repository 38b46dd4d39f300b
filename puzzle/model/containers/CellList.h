#pragma once

#include "puzzle/model/containers/InlineFixedArray.h"

namespace game
{
// A list of cells with room for every cell of a view: stages with larger views are refused. It lies in its
// owner's frame.
using CellList = InlineFixedArray<int, 512 * static_cast<int>(sizeof(int))>;
}
