#pragma once

namespace game
{
// What a stage's trigger does when it goes off.
// Given by the interface, not used by the game.
struct ETriggerType
{
    static constexpr int NONE = 0;
    static constexpr int WARP_CHARACTER = 2;
    static constexpr int HIDE_CHARACTER = 3;
    static constexpr int SHOW_CHARACTER = 4;
    static constexpr int REMOVE_OBSTACLE = 5;
    static constexpr int MOVE_CAMERA_BY_USER = 6;
    static constexpr int CHANGE_ROAD = 7;
    static constexpr int MOVE_CAMERA_ALL_CHARACTERS_AT_DEST = 8;
    static constexpr int REMOVE_KEY_BOXES = 9;
    static constexpr int HIDE_ROAD = 10;
    static constexpr int PLAY_RED_SWITCH_ANIMATION = 11;
    static constexpr int PLAY_BLUE_SWITCH_ANIMATION = 13;
    static constexpr int CREATE_OBSTACLE = 14;
    static constexpr int CREATE_BOARD = 15;
    static constexpr int CHANGE_VIEW = 16;
    static constexpr int WAIT_ONSTABLED = 17;
    static constexpr int MOVE_CAMERA_EMPTY_TARGET_TILE_OBJECT = 18;
};
}
