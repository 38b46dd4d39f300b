/*
 * Sets the drawing order as plain numbers in bands: the board and its background from -10 to 40,
 * effects from 49 to 58, the interface from 100 and the front from 200. A new value has to fit
 * between its neighbours.
 */
#pragma once

namespace game
{
// Sorts all that one camera shows of the board. The higher is drawn over the lower.
struct ESortingOrder
{
    // Far below the rest, so it can't be mistaken for a place in the order.
    static constexpr int NONE = -999;
    static constexpr int BG_INSIDE = -10;
    static constexpr int DEFAULT = 0;
    static constexpr int OB_ROAD_1 = 1;
    static constexpr int OB_BOARD_SUB_1 = 2;
    static constexpr int OB_BOARD_1 = 3;
    static constexpr int OB_UNDER_BLOCK_1 = 4;
    static constexpr int OB_BLOCK_1 = 6;
    static constexpr int OB_BLOCK_SUB_1 = 7;
    static constexpr int OB_OBSTACLE_1 = 8;
    static constexpr int OB_OBSTACLE_2 = 9;
    // Covers the first two obstacle orders, but leaves boundaries and the third above it.
    static constexpr int BG_OUTSIDE = 10;
    static constexpr int OB_BOUNDARY_1 = 11;
    static constexpr int OB_OBSTACLE_3 = 12;
    static constexpr int OB_CHARACTER_1 = 13;
    static constexpr int OB_TRIGGER_1 = 14;
    static constexpr int OB_SPECIAL_BLOCK = 40;
    static constexpr int FX_CHARACTER = 49;
    static constexpr int FX_BOARD_SUB_1 = 51;
    static constexpr int FX_BOARD_1 = 52;
    static constexpr int FX_BOUNDARY_1 = 53;
    static constexpr int FX_BLOCK = 54;
    static constexpr int FX_BLOCK_SUB_1 = 55;
    static constexpr int FX_OBSTACLE_1 = 56;
    static constexpr int FX_OBSTACLE_2 = 57;
    static constexpr int FX_SPECIAL_BLOCK = 58;
    static constexpr int UI = 100;
    // Unlike the other effects, this one is drawn over the interface.
    static constexpr int FX_COLLECT_MISSION_OBJECT_UI = 101;
    static constexpr int FRONT = 200;
    static constexpr int FRONT_USER = 201;
    static constexpr int FRONT_JOY = 202;
};
}
