/*
 * Gives fixed byte values to the main events and, in a nested set, to the kinds of sub-controller.
 * The two sets are numbered separately, so a value has meaning only within its set: 2 is
 * READY_TO_PLAY_GAME as an event but MISSION as a controller type.
 */
#pragma once

#include <cstdint>

namespace game
{
// Numbers of what the game root tells its controllers.
// Given by the interface, not used by the game.
struct EMainEvent
{
    static constexpr uint8_t NONE = 0;
    // The value 1 is left out; from here the numbers run without a gap up to 13.
    static constexpr uint8_t READY_TO_PLAY_GAME = 2;
    static constexpr uint8_t PLAY_INTRO = 3;
    static constexpr uint8_t START = 4;
    static constexpr uint8_t USED_TURN = 5;
    static constexpr uint8_t ACTIVE_STAGE_CLEAR = 6;
    static constexpr uint8_t STAGE_FAIL = 7;
    static constexpr uint8_t PAUSE = 8;
    static constexpr uint8_t PLAY_BONUS_TIME = 9;
    static constexpr uint8_t START_MOVE_CAMERA = 10;
    static constexpr uint8_t ACTIVE_VIEW_TRANSITION = 11;
    static constexpr uint8_t START_VIEW_TRANSITION = 12;
    static constexpr uint8_t ADD_SCORE = 13;
    // These two take the top of the uint8_t range, so new events can go on from 14.
    static constexpr uint8_t SEND_SUB_CONTROLLER = 254;
    static constexpr uint8_t DISPOSE = 255;

    struct SubControllerType
    {
        static constexpr uint8_t NONE = 0;
        static constexpr uint8_t CHARACTER = 1;
        static constexpr uint8_t MISSION = 2;
        static constexpr uint8_t MOVEMENT = 3;
        static constexpr uint8_t REMOVE = 4;
        static constexpr uint8_t RESULT = 5;
        static constexpr uint8_t SPAWN = 6;
        static constexpr uint8_t SWAP = 7;
        static constexpr uint8_t TOUCH = 8;
        static constexpr uint8_t EFFECT = 9;
        static constexpr uint8_t TILE_BG = 10;
        static constexpr uint8_t UI = 11;
        static constexpr uint8_t TRIGGER = 12;
        static constexpr uint8_t MATCH = 13;
    };
};
}
