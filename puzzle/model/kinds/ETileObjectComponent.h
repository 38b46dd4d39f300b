#pragma once

#include "puzzle/model/containers/BitFlags.h"

namespace game
{
// What a tile object can do or can suffer, a bit each.
struct TileObjectComponentData
{
    static constexpr uint64_t NONE = 0;
    static constexpr uint64_t MOVEMENT = 1 << 0;
    static constexpr uint64_t MATCHABLE = 1 << 1;
    static constexpr uint64_t TOUCHABLE = 1 << 2;
    static constexpr uint64_t DAMAGE = 1 << 3;
    static constexpr uint64_t TARGETABLE = 1 << 4;
    static constexpr uint64_t DESTROYABLE = 1 << 5;
    static constexpr uint64_t SHIELD = 1 << 6;
    static constexpr uint64_t LOCAL_SENSOR = 1 << 7;
    static constexpr uint64_t WIDE_SENSOR = 1 << 8;
    static constexpr uint64_t SPAWNABLE = 1 << 9;
    static constexpr uint64_t INCLUDE_BLOCK = 1 << 10;
    static constexpr uint64_t INTERRUPT_MATCH = 1 << 11;
    static constexpr uint64_t INTERRUPT_MOVE = 1 << 12;
    static constexpr uint64_t INFLUENCEABLE = 1 << 13;
    static constexpr uint64_t GROUP = 1 << 14;
    static constexpr uint64_t PROJECTILE = 1 << 15;
    static constexpr uint64_t SHUFFLEABLE = 1 << 16;
    static constexpr uint64_t DESTROY_BY_COLOR = 1 << 17;
    static constexpr uint64_t INTERRUPT_SWAP = 1 << 18;
    static constexpr uint64_t DESTROY_AT_GOAL = 1 << 19;
    static constexpr uint64_t DAMAGE_ONLY_RANGE = 1 << 20;
    static constexpr uint64_t HAS_PARENT_GROUP = 1 << 21;
    static constexpr uint64_t TURN_OVER_ACTION = 1 << 22;
    static constexpr uint64_t INDEPENDENT_SENSOR = 1 << 23;
    static constexpr uint64_t IGNORE_SENSOR = 1 << 24;
    static constexpr uint64_t COMMUNITY = 1 << 25;
    static constexpr uint64_t DESTROY_BY_STEP = 1 << 26;
    static constexpr uint64_t DAMAGE_WITH_RANGE = 1 << 27;
};

// What each kind of tile object can do.
struct ETileObjectComponent
{
private:
    using Data = TileObjectComponentData;

public:
    static constexpr uint64_t UNKNOWN = 0;
    static constexpr uint64_t NORMAL = Data::MATCHABLE | Data::TOUCHABLE | Data::DAMAGE | Data::TARGETABLE |
                                       Data::DESTROYABLE | Data::SHUFFLEABLE;
    static constexpr uint64_t SPECIAL_22 =
        Data::TOUCHABLE | Data::DAMAGE | Data::TARGETABLE | Data::DESTROYABLE | Data::PROJECTILE;
    static constexpr uint64_t SPECIAL_4L =
        Data::TOUCHABLE | Data::DAMAGE | Data::TARGETABLE | Data::DESTROYABLE;
    static constexpr uint64_t SPECIAL_5TL =
        Data::TOUCHABLE | Data::DAMAGE | Data::TARGETABLE | Data::DESTROYABLE;
    static constexpr uint64_t SPECIAL_5L =
        Data::TOUCHABLE | Data::DAMAGE | Data::TARGETABLE | Data::DESTROYABLE | Data::PROJECTILE;
    static constexpr uint64_t SPECIAL_7T =
        Data::TOUCHABLE | Data::DAMAGE | Data::TARGETABLE | Data::DESTROYABLE;
    static constexpr uint64_t PUDDING = Data::TOUCHABLE | Data::DAMAGE | Data::TARGETABLE |
                                        Data::DESTROYABLE | Data::SHIELD | Data::WIDE_SENSOR |
                                        Data::DAMAGE_WITH_RANGE;
    static constexpr uint64_t MACARON = Data::TOUCHABLE | Data::DAMAGE | Data::TARGETABLE |
                                        Data::DESTROYABLE | Data::SHIELD | Data::WIDE_SENSOR |
                                        Data::DESTROY_BY_COLOR;
    static constexpr uint64_t CAN = Data::TOUCHABLE | Data::DAMAGE | Data::TARGETABLE | Data::DESTROYABLE |
                                    Data::SHIELD | Data::WIDE_SENSOR | Data::DAMAGE_ONLY_RANGE;
    static constexpr uint64_t BOMB = Data::TOUCHABLE | Data::DAMAGE | Data::TARGETABLE | Data::DESTROYABLE |
                                     Data::SHIELD | Data::WIDE_SENSOR;
    static constexpr uint64_t GHOST = Data::DAMAGE | Data::DESTROYABLE;
    static constexpr uint64_t SPAWN_BLOCK = Data::SPAWNABLE;
    static constexpr uint64_t BOX = Data::DAMAGE | Data::TARGETABLE | Data::DESTROYABLE | Data::SHIELD |
                                    Data::WIDE_SENSOR | Data::INTERRUPT_MOVE;
    static constexpr uint64_t NUMBER_BOX = Data::DAMAGE | Data::TARGETABLE | Data::DESTROYABLE |
                                           Data::SHIELD | Data::WIDE_SENSOR | Data::INTERRUPT_MOVE |
                                           Data::DESTROY_BY_STEP;
    static constexpr uint64_t FIRE_CRACKER = Data::DAMAGE | Data::TARGETABLE | Data::DESTROYABLE |
                                             Data::SHIELD | Data::WIDE_SENSOR | Data::INTERRUPT_MOVE;
    static constexpr uint64_t INSTRUMENT = Data::DAMAGE | Data::TARGETABLE | Data::SHIELD |
                                           Data::WIDE_SENSOR | Data::SPAWNABLE | Data::INTERRUPT_MOVE;
    static constexpr uint64_t KEY = Data::INTERRUPT_MOVE;
    static constexpr uint64_t KEY_BOX = Data::INTERRUPT_MOVE;
    static constexpr uint64_t CANDLE = Data::DAMAGE | Data::TARGETABLE | Data::DESTROYABLE | Data::SHIELD |
                                       Data::WIDE_SENSOR | Data::INTERRUPT_MOVE | Data::GROUP;
    static constexpr uint64_t JAIL = Data::DAMAGE | Data::TARGETABLE | Data::DESTROYABLE | Data::SHIELD |
                                     Data::INCLUDE_BLOCK | Data::INTERRUPT_MOVE;
    static constexpr uint64_t BUBBLE = Data::SHUFFLEABLE | Data::IGNORE_SENSOR;
    static constexpr uint64_t PRISON = Data::DAMAGE | Data::TARGETABLE | Data::DESTROYABLE | Data::SHIELD |
                                       Data::WIDE_SENSOR | Data::INCLUDE_BLOCK | Data::INTERRUPT_MATCH |
                                       Data::INTERRUPT_MOVE;
    static constexpr uint64_t ROCKET_BOX = Data::DAMAGE | Data::TARGETABLE | Data::DESTROYABLE |
                                           Data::SHIELD | Data::INTERRUPT_MOVE | Data::PROJECTILE;
    static constexpr uint64_t ICE = Data::DAMAGE | Data::DESTROYABLE | Data::SHIELD | Data::LOCAL_SENSOR;
    static constexpr uint64_t WOOD_WALL = Data::DAMAGE | Data::DESTROYABLE | Data::INTERRUPT_MOVE;
    static constexpr uint64_t STEEL_WALL = Data::INTERRUPT_MOVE;
    static constexpr uint64_t STAR = Data::LOCAL_SENSOR | Data::INFLUENCEABLE;
    static constexpr uint64_t NOTE = Data::LOCAL_SENSOR | Data::INFLUENCEABLE | Data::SHUFFLEABLE;
    static constexpr uint64_t CLOUD =
        Data::DAMAGE | Data::DESTROYABLE | Data::LOCAL_SENSOR | Data::INFLUENCEABLE;
    static constexpr uint64_t GOTO_GOAL = Data::TOUCHABLE | Data::TARGETABLE | Data::DESTROY_AT_GOAL;
    static constexpr uint64_t GOAL_POINT = Data::INCLUDE_BLOCK;
    static constexpr uint64_t CHAIN_POP_BOX =
        Data::DAMAGE | Data::TARGETABLE | Data::SHIELD | Data::WIDE_SENSOR | Data::INTERRUPT_MOVE;
    static constexpr uint64_t LUNCH_BOX =
        Data::DAMAGE | Data::TARGETABLE | Data::SHIELD | Data::WIDE_SENSOR | Data::INTERRUPT_MOVE;
    static constexpr uint64_t FRUIT_BASKET = Data::DAMAGE | Data::TARGETABLE | Data::DESTROYABLE |
                                             Data::SHIELD | Data::WIDE_SENSOR | Data::INTERRUPT_MOVE |
                                             Data::HAS_PARENT_GROUP;
    static constexpr uint64_t PAINT = Data::DAMAGE | Data::SHIELD | Data::INDEPENDENT_SENSOR;
    static constexpr uint64_t WASHING_MACHINE = Data::DAMAGE | Data::TARGETABLE | Data::SHIELD |
                                                Data::WIDE_SENSOR | Data::SPAWNABLE | Data::INTERRUPT_MOVE |
                                                Data::HAS_PARENT_GROUP;
    static constexpr uint64_t COLOR_BOX = Data::DAMAGE | Data::TARGETABLE | Data::DESTROYABLE | Data::SHIELD |
                                          Data::WIDE_SENSOR | Data::INTERRUPT_MOVE | Data::DESTROY_BY_COLOR |
                                          Data::HAS_PARENT_GROUP;
    static constexpr uint64_t GRASS =
        Data::DAMAGE | Data::DESTROYABLE | Data::SHIELD | Data::LOCAL_SENSOR | Data::TURN_OVER_ACTION;
    static constexpr uint64_t FISH_BOWL = Data::DAMAGE | Data::TARGETABLE | Data::SHIELD | Data::WIDE_SENSOR |
                                          Data::INTERRUPT_MOVE | Data::HAS_PARENT_GROUP |
                                          Data::TURN_OVER_ACTION;
    static constexpr uint64_t TEMP = Data::DAMAGE | Data::TARGETABLE | Data::DESTROYABLE | Data::SHIELD |
                                     Data::WIDE_SENSOR | Data::INTERRUPT_MOVE | Data::DAMAGE_ONLY_RANGE;
    static constexpr uint64_t ACCORDION = Data::DAMAGE | Data::TARGETABLE | Data::DESTROYABLE |
                                          Data::WIDE_SENSOR | Data::INTERRUPT_MOVE | Data::COMMUNITY;

    // The sets that a new object starts with.
    static uint64_t ToMainComponent(int layer, uint8_t type, uint8_t typeValue);
    static uint64_t GetSpecialTypeComponent(uint8_t typeValue);
    static uint64_t ToSubComponent(int layer, uint8_t subType, uint8_t subTypeValue);

    // Takes the sets of the block on a cell: does it keep a removal from what lies under it?
    static constexpr bool HasObstacleableIndependentSensor(BitFlags main, BitFlags sub)
    {
        return main.Contains(Data::SHIELD | Data::WIDE_SENSOR | Data::DESTROY_AT_GOAL) ||
               sub.Has(Data::IGNORE_SENSOR);
    }
};
}
