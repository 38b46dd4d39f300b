/*
 * Numbers what can stand on the sides of a cell and tests those numbers, which have a meaning on
 * this layer only.
 */
#pragma once

#include <cstdint>
#include <string_view>

namespace game
{
struct EBoundaryObjectType
{
    static constexpr uint8_t NONE = 0;
#define BOUNDARY(constant, number, ...) static constexpr uint8_t constant = number;
#include "puzzle/model/kinds/Kinds.def"

    static constexpr bool IsWoodWall(uint8_t type) { return type == WOOD_WALL; }
    static constexpr bool IsSteelWall(uint8_t type) { return type == STEEL_WALL; }
    /* Names its walls one by one: a new wall in the list doesn't count here until it is added. */
    static constexpr bool IsWallAttribute(uint8_t type) { return type == WOOD_WALL || type == STEEL_WALL; }

    static std::string_view ToString(uint8_t type);
};

struct EBoundaryObjectSubType
{
    static constexpr uint8_t NONE = 0;

    static constexpr std::string_view ToString(uint8_t) { return "NONE"; }
};
}
