/*
 * Numbers the obstacles and holds the questions that are asked of them. A caller starts with the
 * type, through the tests of the first struct. Only then does the type value mean something, read
 * through the struct nested for that type. The types come from the shared list, while the meanings
 * of the type values are written here by hand.
 */
#pragma once

#include <cstdint>
#include <string_view>

namespace game
{
struct EObstacleObjectType
{
    static constexpr uint8_t NONE = 0;
// A type has 8 bits, so the list's numbers have to stay between 1 and 255: 256 would wrap to 0 and
// pass for NONE.
#define OBSTACLE(constant, number, ...) static constexpr uint8_t constant = number;
#include "puzzle/model/kinds/Kinds.def"

    // Compares with one kind. It doesn't ask for the SPAWNABLE ability, which is a separate bit in
    // the kind's abilities.
    static constexpr bool IsSpawnable(uint8_t type) { return type == SPAWN_BLOCK; }
    static constexpr bool IsBox(uint8_t type) { return type == BOX; }
    static constexpr bool IsNumberBox(uint8_t type) { return type == NUMBER_BOX; }
    static constexpr bool IsFireCracker(uint8_t type) { return type == FIRE_CRACKER; }
    static constexpr bool IsInstrument(uint8_t type) { return type == INSTRUMENT; }
    static constexpr bool IsKey(uint8_t type) { return type == KEY; }
    static constexpr bool IsKeyBox(uint8_t type) { return type == KEY_BOX; }
    static constexpr bool IsCandle(uint8_t type) { return type == CANDLE; }
    static constexpr bool IsJail(uint8_t type) { return type == JAIL; }
    static constexpr bool IsPrison(uint8_t type) { return type == PRISON; }
    static constexpr bool IsRocketBox(uint8_t type) { return type == ROCKET_BOX; }
    static constexpr bool IsBubble(uint8_t type) { return type == BUBBLE; }
    static constexpr bool IsChainPopBox(uint8_t type) { return type == CHAIN_POP_BOX; }
    static constexpr bool IsLunchBox(uint8_t type) { return type == LUNCH_BOX; }
    static constexpr bool IsFruitBasket(uint8_t type) { return type == FRUIT_BASKET; }
    static constexpr bool IsWashingMachine(uint8_t type) { return type == WASHING_MACHINE; }
    static constexpr bool IsColorBox(uint8_t type) { return type == COLOR_BOX; }
    static constexpr bool IsFishBowl(uint8_t type) { return type == FISH_BOWL; }
    static constexpr bool IsTemp(uint8_t type) { return type == TEMP; }
    static constexpr bool IsAccordion(uint8_t type) { return type == ACCORDION; }

    // What it gives for a mission flies to the counter.
    static bool IsShowMissionIcon(uint8_t type);
    // Stands there emptied once its mission is done, or leaves the board.
    static bool IsToEmptyMissionCompleted(uint8_t type);
    static bool IsDestroyableMissionCompleted(uint8_t type);

    static std::string_view ToString(uint8_t type);

    // ---- Given by the interface, not used by the game
    static constexpr bool IsWalkableAttribute(uint8_t type) { return type == KEY; }
};

struct EObstacleObjectTypeValue
{
    // Check the type before using these: a value of 1 is CHANGE_ROAD here, but LIGHT_OFF for a
    // candle.
    struct Switch
    {
        static constexpr uint8_t CHANGE_ROAD = 1;
        static constexpr uint8_t CREATE_TILE_OBJECT = 2;

        static constexpr bool IsChangeRoad(uint8_t typeValue) { return typeValue == CHANGE_ROAD; }
        static constexpr bool IsCreateTileObject(uint8_t typeValue)
        {
            return typeValue == CREATE_TILE_OBJECT;
        }
    };

    struct Candle
    {
        static constexpr uint8_t LIGHT_OFF = 1;
        static constexpr uint8_t LIGHT_ON = 2;

        // False doesn't prove that the candle is lit: a value of 0 is neither LIGHT_OFF nor
        // LIGHT_ON.
        static constexpr bool IsLightOff(uint8_t typeValue) { return typeValue == LIGHT_OFF; }
    };
};

struct EObstacleObjectSubType
{
    // The only sub-type on this layer, so ToString below needs no look at its argument.
    static constexpr uint8_t NONE = 0;

    static constexpr std::string_view ToString(uint8_t) { return "NONE"; }
};
}
