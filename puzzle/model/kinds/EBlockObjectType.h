/*
 * Gives block types, special blocks and sub types their numbers, along with small tests on them.
 * Kinds.def is included inside the structs with one macro defined at a time, so a new row in the
 * table becomes a constant here. The structs hold no data. What a type value means depends on the
 * type beside it: for NORMAL it picks a colour, for SPECIAL it is one of the numbers in Special.
 */
#pragma once

#include "platform/draw/Color.h"

#include <cstdint>
#include <string_view>

namespace game
{
struct EBlockObjectType
{
    static constexpr uint8_t NONE = 0;
// Only the name and the number of a row matter here; the dots swallow the rest.
#define BLOCK(constant, number, ...) static constexpr uint8_t constant = number;
#include "puzzle/model/kinds/Kinds.def"

    static constexpr bool IsNormal(uint8_t type) { return type == NORMAL; }
    static constexpr bool IsPudding(uint8_t type) { return type == PUDDING; }
    static constexpr bool IsMacaron(uint8_t type) { return type == MACARON; }
    static constexpr bool IsGotoGoal(uint8_t type) { return type == GOTO_GOAL; }
    static constexpr bool IsCan(uint8_t type) { return type == CAN; }
    // Two types count as bombs, so comparing with BOMB alone misses COUNTER_BOMB.
    static constexpr bool IsBomb(uint8_t type) { return type == BOMB || type == COUNTER_BOMB; }
    static constexpr bool IsSpecial(uint8_t type) { return type == SPECIAL; }
    static constexpr bool IsGhost(uint8_t type) { return type == GHOST; }
    static constexpr bool IsRandom(uint8_t type) { return type == RANDOM; }

    static std::string_view ToString(uint8_t type);
    static platform::Color ToColor(uint8_t type, uint8_t typeValue);
};

struct EBlockObjectTypeValue
{
    struct Special
    {
        static constexpr uint8_t NONE = 0;
        // What a match leaves behind.
#define SPECIAL_BLOCK(constant, number, ...) static constexpr uint8_t constant = number;
#include "puzzle/model/kinds/Kinds.def"
        // Two of them swapped with each other.
        static constexpr uint8_t SPECIAL_22_22 = 101;
        static constexpr uint8_t SPECIAL_22_4L = 102;
        // 103 is skipped. EScore::ToCombineScore finds its scores by the distance from 101, so
        // these numbers and its list have to change together.
        static constexpr uint8_t SPECIAL_22_5TL = 104;
        static constexpr uint8_t SPECIAL_22_5L = 105;
        static constexpr uint8_t SPECIAL_4L_4L = 106;
        static constexpr uint8_t SPECIAL_4L_5TL = 107;
        static constexpr uint8_t SPECIAL_4L_5L = 108;
        static constexpr uint8_t SPECIAL_5TL_5TL = 109;
        static constexpr uint8_t SPECIAL_5TL_5L = 110;
        static constexpr uint8_t SPECIAL_5L_5L = 111;
        // Items that clear a line.
        static constexpr uint8_t ITEM_HORIZONTAL = 201;
        static constexpr uint8_t ITEM_VERTICAL = 202;
        // This is a type value; IsRandom tests the block type of the same name.
        static constexpr uint8_t RANDOM = 254;

        // The special block that a match of this pattern leaves behind.
        static uint8_t ConvertBlockType(int patternId);
    };
};

struct EBlockObjectSubType
{
    static constexpr uint8_t NONE = 0;
#define BLOCK_SUB(constant, number, ...) static constexpr uint8_t constant = number;
#include "puzzle/model/kinds/Kinds.def"

    static constexpr bool IsNote(uint8_t subType) { return subType == NOTE; }
    static constexpr bool IsBee(uint8_t subType) { return subType == BEE; }
    static constexpr bool IsBubble(uint8_t subType) { return subType == BUBBLE; }
    static constexpr bool IsLocalSensorAttribute(uint8_t subType) { return subType == NOTE; }
    // Has to name exactly the sub types whose table rows have abilities, which Catalogue.cpp
    // checks at compile time. Giving BEE abilities, for example, means adding it here.
    static constexpr bool IsLocateOnBlock(uint8_t subType) { return subType == NOTE || subType == BUBBLE; }

    static std::string_view ToString(uint8_t subType);
};
}
