#pragma once

#include "platform/draw/Color.h"

#include <cstdint>

namespace game
{
struct IGResources;

// The layers of the board, bottom-up in meaning and not in number.
struct ETileObjectAttr
{
    static constexpr int NONE = 0;
    static constexpr int BLOCK = 1;    // What is matched, and what falls like it.
    static constexpr int BOARD = 2;    // Coverings under the blocks: ice, grass, paint.
    static constexpr int OBSTACLE = 3; // What stands on a cell.
    static constexpr int TRIGGER = 4;  // Goal points and warps.
    static constexpr int ROAD = 5;
    static constexpr int BOUNDARY = 6; // Walls on the sides of a cell.
    static constexpr int CHARACTER = 199;

    static constexpr int BLOCK_SUB = 101;
    static constexpr int BOARD_SUB = 102;
    static constexpr int OBSTACLE_SUB = 103;
    static constexpr int CHARACTER_SUB = 104;
    static constexpr int ROAD_SUB = 105;
    static constexpr int BOUNDARY_SUB = 16;

    static constexpr bool IsBlock(int layer) { return layer == BLOCK; }
    static constexpr bool IsBoard(int layer) { return layer == BOARD; }
    static constexpr bool IsObstacle(int layer) { return layer == OBSTACLE; }
    // What leaves the others counts for no mission.
    static constexpr bool IsCounted(int layer)
    {
        return IsBlock(layer) || IsBoard(layer) || IsObstacle(layer) || layer == CHARACTER;
    }

    // The pool that the layer's objects come from; unknown layers use the blocks' one.
    static const IGResources& ToInGameResources(int layer);

    // Colours of the stage maps that tools and test scenes draw.
    static platform::Color ToDefaultColor();
    static platform::Color ToColor(int layer, uint8_t typeValue);
};
}
