#pragma once

#include <span>

namespace game
{
// Has the view outline the cells of a match or of a hint: each on the sides where the next cell doesn't
// belong to them.
void ShowMatchEdges(std::span<const int> cells, bool isHint = false);
}
