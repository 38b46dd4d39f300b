/*
 * One-byte codes that tell a look what to show, handed on as the drawType of calls such as
 * HeadlessDisplayObject::DrawType. They are plain uint8_t constants in a struct, not an enum, so
 * they pass and compare without a cast, and the compiler accepts a number that has no name here.
 */
#pragma once

#include <cstdint>

namespace game
{
// What a look is asked to show. Each kind of object decides what it plays for a code.
struct ETileDrawType
{
    static constexpr uint8_t NONE = 0; // Hides the look.
    static constexpr uint8_t IDLE = 1;
    static constexpr uint8_t SPAWNED = 2;
    static constexpr uint8_t CREATED = 3;
    static constexpr uint8_t UPDATE_TRANSFORM = 4;
    static constexpr uint8_t COMPLETE_TO_UPDATE_TRANSFORM = 5;
    static constexpr uint8_t REMOVE = 6;
    static constexpr uint8_t CHANGED_TO_UPDATE_TRANSFORM = 7;
    static constexpr uint8_t HINT_CENTER = 8;
    static constexpr uint8_t HINT_TOP = 9;
    static constexpr uint8_t HINT_BOTTOM = 10;
    static constexpr uint8_t HINT_LEFT = 11;
    static constexpr uint8_t HINT_RIGHT = 12;
    static constexpr uint8_t TENSION_CENTER = 13;
    static constexpr uint8_t TENSION_TOP = 14;
    static constexpr uint8_t TENSION_TOP_LEFT = 15;
    static constexpr uint8_t TENSION_TOP_RIGHT = 16;
    static constexpr uint8_t TENSION_BOTTOM = 17;
    static constexpr uint8_t TENSION_BOTTOM_LEFT = 18;
    static constexpr uint8_t TENSION_BOTTOM_RIGHT = 19;
    static constexpr uint8_t TENSION_LEFT = 20;
    static constexpr uint8_t TENSION_RIGHT = 21;
    static constexpr uint8_t THROUGH_WARP = 22;
    // The codes run without a gap from 0 to 22 and again from here to 255, the largest value a
    // uint8_t holds. A new code therefore fits only from 23 to 243.
    static constexpr uint8_t SHUFFLE = 244;
    static constexpr uint8_t SHAKE = 245;
    static constexpr uint8_t TOUCH = 246;
    static constexpr uint8_t TO_EMPTY = 247;
    static constexpr uint8_t EMPTY = 248;
    // After this code or TO_EMPTY, HeadlessDisplayObject returns its tile object to the IDLE state
    // one frame later.
    static constexpr uint8_t CHANGED_TO_STAUS = 249;
    static constexpr uint8_t ACTIVE = 250;
    static constexpr uint8_t DEACTIVE = 251;
    static constexpr uint8_t SET_RENDERER = 252;
    static constexpr uint8_t INTRO = 253;
    static constexpr uint8_t ALPHA = 254; // Comes with the alpha, a float.
    static constexpr uint8_t REVERSE = 255;
};
}
