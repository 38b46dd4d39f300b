/*
 * Numbers the kinds of the character layer from the shared list and tells USER and JOY apart.
 */
#pragma once

#include <cstdint>
#include <string_view>

namespace game
{
struct ECharacterObjectType
{
    static constexpr uint8_t NONE = 0;
#define CHARACTER(constant, number, ...) static constexpr uint8_t constant = number;
#include "puzzle/model/kinds/Kinds.def"

    static constexpr bool IsUser(uint8_t type) { return type == USER; }
    static constexpr bool IsJoy(uint8_t type) { return type == JOY; }

    static std::string_view ToString(uint8_t type);
};

struct ECharacterObjectSubType
{
    static constexpr uint8_t NONE = 0;

    /* Ignores the number, as characters have no sub-type besides NONE. */
    static constexpr std::string_view ToString(uint8_t) { return "NONE"; }
};
}
