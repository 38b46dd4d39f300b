/*
 * Numbers the coverings of the board layer and their sub-types, and tests those numbers and the
 * values that go with them.
 */
#pragma once

#include <cstdint>
#include <string_view>

namespace game
{
struct EBoardObjectType
{
    static constexpr uint8_t NONE = 0;
/* Has to be defined before the include, which turns each BOARD line of the list into a constant.
   The list is read again below for the sub-types, so it can't carry an include guard. */
#define BOARD(constant, number, ...) static constexpr uint8_t constant = number;
#include "puzzle/model/kinds/Kinds.def"

    static constexpr bool IsIce(uint8_t type) { return type == ICE; }
    static constexpr bool IsGrass(uint8_t type) { return type == GRASS; }
    static constexpr bool IsPaint(uint8_t type) { return type == PAINT; }

    static std::string_view ToString(uint8_t type);
};

struct EBoardObjectTypeValue
{
    struct Paint
    {
        /* Zero is the painted state, so a type value left at 0 reads as painted. */
        static constexpr uint8_t PAINT_ON = 0;
        static constexpr uint8_t PAINT_OFF = 1;

        static constexpr bool IsPainted(uint8_t typeValue) { return typeValue == PAINT_ON; }
    };
};

struct EBoardObjectSubType
{
    static constexpr uint8_t NONE = 0;
#define BOARD_SUB(constant, number, ...) static constexpr uint8_t constant = number;
#include "puzzle/model/kinds/Kinds.def"

    static constexpr bool IsCloud(uint8_t subType) { return subType == CLOUD; }

    static std::string_view ToString(uint8_t subType);
};

struct EBoardObjectSubTypeValue
{
    struct Cloud
    {
        /* Starts at 1, so a value of 0 is neither active nor waiting. */
        static constexpr uint8_t ACTIVE = 1;
        static constexpr uint8_t WAIT_FOR_ACTIVE = 2;

        static constexpr bool IsActive(uint8_t subTypeValue) { return subTypeValue == ACTIVE; }
        static constexpr bool IsWaitForActive(uint8_t subTypeValue)
        {
            return subTypeValue == WAIT_FOR_ACTIVE;
        }
    };
};
}
