/*
 * Numbers the kinds of road and, for stars, the states kept in the type value.
 */
#pragma once

#include <cstdint>
#include <string_view>

namespace game
{
struct ERoadObjectType
{
    static constexpr uint8_t NONE = 0;
#define ROAD(constant, number, ...) static constexpr uint8_t constant = number;
#include "puzzle/model/kinds/Kinds.def"

    static constexpr bool IsNormal(uint8_t type) { return type == NORMAL; }
    static constexpr bool IsStar(uint8_t type) { return type == STAR; }
    /* Asks for a type of road. The board layer has a CLOUD too, but as a sub-type with a number of
       its own. */
    static constexpr bool IsCloud(uint8_t type) { return type == CLOUD; }

    static std::string_view ToString(uint8_t type);
};

struct ERoadObjectTypeValue
{
    struct Star
    {
        /* The numbers differ from those of the board's clouds: 2 is active for a star, but waiting
           for a cloud. */
        static constexpr uint8_t DEACTIVE = 1;
        static constexpr uint8_t ACTIVE = 2;
        static constexpr uint8_t WAIT_FOR_ACTIVE = 3;

        static constexpr bool IsActive(uint8_t typeValue) { return typeValue == ACTIVE; }
        static constexpr bool IsWaitForActive(uint8_t typeValue) { return typeValue == WAIT_FOR_ACTIVE; }
    };
};

struct ERoadObjectSubType
{
    static constexpr uint8_t NONE = 0;

    static constexpr std::string_view ToString(uint8_t) { return "NONE"; }
};
}
