/*
 * Numbers the kinds of the trigger layer and tests them, with both ends of a warp also under one
 * question.
 */
#pragma once

#include <cstdint>
#include <string_view>

namespace game
{
struct ETriggerObjectType
{
    static constexpr uint8_t NONE = 0;
#define TRIGGER(constant, number, ...) static constexpr uint8_t constant = number;
#include "puzzle/model/kinds/Kinds.def"

    static constexpr bool IsGoalPoint(uint8_t type) { return type == GOAL_POINT; }
    static constexpr bool IsWarpIn(uint8_t type) { return type == WARP_IN; }
    static constexpr bool IsWarpOut(uint8_t type) { return type == WARP_OUT; }
    /* True for the way in and the way out alike; ask IsWarpIn or IsWarpOut where the direction
       matters. */
    static constexpr bool IsWarpPoint(uint8_t type) { return type == WARP_IN || type == WARP_OUT; }

    static std::string_view ToString(uint8_t type);
};

struct ETriggerObjectSubType
{
    static constexpr uint8_t NONE = 0;

    static constexpr std::string_view ToString(uint8_t) { return "NONE"; }
};
}
