#pragma once

#include <cstdint>
#include <string_view>

namespace game
{
// Questions about directions and about two cells of the current view.
struct IGDirectionManager
{
    // NONE for what is no direction.
    static uint32_t Reverse(uint32_t direction);
    // The cells may lie apart. RIGHT for a cell and itself.
    static uint32_t GetDirectionBetweenIndexes(int from, int to);
    // Are they neighbours side by side, not corner to corner?
    static bool IsNearIndex(int a, int b);
    // "top_left"; empty for what is no direction.
    static std::string_view ToString(uint32_t direction);
};
}
