#pragma once

#include "Ogg.h"

#include <string>

namespace sound
{
// Renders a recipe: one voice a line, described in tools/README.md.
// Throws with the line's number when a line cannot be read.
Samples Render(std::istream& recipe);
}
