#pragma once

namespace game
{
// The board's geometry in pixels of the 720 x 1280 reference screen, y growing upwards.
// The grid is the 9 x 9 window that players see with a ring of one cell around it.
struct EConfig
{
    struct TileObject
    {
        static constexpr int WIDTH = 76;
        static constexpr int HEIGHT = 76;
        static constexpr int HALF_WIDTH = 38;
        static constexpr int HALF_HEIGHT = 38;
        static constexpr int MARGIN_WIDTH = 0;
        static constexpr int MARGIN_HEIGHT = -21;
    };

    struct Screen
    {
        static constexpr float RESOLUTION_WIDTH = 720;
        static constexpr float RESOLUTION_HEIGHT = 1280;
        static constexpr int COL_COUNT = 11;
        static constexpr int ROW_COUNT = 11;
        static constexpr int SCREEN_COL_COUNT = 9;
        static constexpr int SCREEN_ROW_COUNT = 9;
        static constexpr int TILE_COUNT = COL_COUNT * ROW_COUNT;

        static constexpr int TILE_RANGE_X =
            static_cast<int>((RESOLUTION_WIDTH - COL_COUNT * TileObject::WIDTH) * 0.5f);
        static constexpr int TILE_RANGE_Y =
            TileObject::MARGIN_HEIGHT +
            static_cast<int>((RESOLUTION_HEIGHT - ROW_COUNT * TileObject::HEIGHT) * 0.5f);

        static constexpr int LEFT_EDGE_POS_X = TILE_RANGE_X;
        static constexpr int RIGHT_EDGE_POS_X = TILE_RANGE_X + COL_COUNT * TileObject::WIDTH;
        static constexpr int TOP_EDGE_POS_Y = TILE_RANGE_Y + ROW_COUNT * TileObject::HEIGHT;
        static constexpr int BOTTOM_EDGE_POS_Y = TILE_RANGE_Y;

        // The centre of the grid's top left cell.
        static constexpr int START_POS_X = TILE_RANGE_X + TileObject::HALF_WIDTH;
        static constexpr int START_POS_Y =
            TILE_RANGE_Y + TileObject::HALF_HEIGHT + (ROW_COUNT - 1) * TileObject::HEIGHT;
        static constexpr int SCREEN_START_POS_X = START_POS_X;
        static constexpr int SCREEN_START_POS_Y = START_POS_Y;
    };

    struct Config
    {
        static constexpr float SWAPPING_TIME = 0.19f;
        static constexpr float SWAPPABLE_LENGTH = 26.5f;
    };

    struct Balance
    {
        static constexpr int RESPAWN_NORMAL_BLOCK_MAX_COUNT = 6;
    };

    // Moves the whole board. It comes with the installed stage, where IGData keeps it.
    struct BoardView
    {
        static int& OFFSET_POS_X;
        static int& OFFSET_POS_Y;
    };
};

static_assert(EConfig::Screen::TILE_RANGE_X == -58 && EConfig::Screen::TILE_RANGE_Y == 201);
static_assert(EConfig::Screen::START_POS_X == -20 && EConfig::Screen::START_POS_Y == 999);
}
