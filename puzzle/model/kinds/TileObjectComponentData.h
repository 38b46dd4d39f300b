#pragma once

#include <cstdint>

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
}
