#pragma once

#include "puzzle/model/text/BoardText.h"

#include <vector>

namespace game
{
// Adds what belongs to objects of several cells: the squares of baskets, machines and bowls, the
// candles that stand together, the paths of accordions, and the warps, which pair in reading order.
void AddCellGroups(ViewData& view, const std::vector<PlacedThing>& things);
}
