#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace game
{
// Blocks lean towards the move that a hint shows, and away from a blast beside them. The clips for that
// are named after their side: "{stem}_hint_top", "{stem}_tension_left_bottom".
// Empty for all other draw codes.
std::string LeaningClip(std::string_view stem, uint8_t drawType);
}
